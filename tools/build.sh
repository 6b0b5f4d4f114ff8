# For ./play, ./test and the tools: installs the packages of packages.txt that this machine lacks, and builds.

missing_packages() {
    comm -23 \
        <(grep -o '^[^# ]*' "$(dirname "${BASH_SOURCE[0]}")/packages.txt" | sort) \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort) |
        xargs
}

as_root() {
    if [ "$(id -u)" = 0 ]; then "$@"; else sudo "$@"; fi
}

# Asked once, before anything else: whoever may not use sudo would be asked by each command below.
may_install() {
    [ "$(id -u)" = 0 ] || { command -v sudo >/dev/null && sudo true; }
}

# apt only listens to ^C between two calls of dpkg. Short calls let it end within some seconds.
run_apt() {
    as_root dpkg --configure -a  # finishes an installation that was interrupted
    as_root apt-get update -q
    as_root env DEBIAN_FRONTEND=noninteractive apt-get install -q -y --no-install-recommends \
        -o DPkg::Lock::Timeout=120 -o DPkg::Install::Recursive::Minimum=9999 -o DPkg::MaxArgBytes=600 "$@"
}

# Leaves long lists out. It outlives ^C, since apt goes on writing for a moment.
shorten() {
    trap '' INT
    grep --line-buffered -v 'packages.*:$\|^  \|^Ign\|^Err\|Failed to fetch'
}

install_packages() {
    local missing problem
    missing=$(missing_packages)
    [ -n "$missing" ] || return 0

    echo "The game needs these Debian packages, which are missing here: $missing" >&2
    if may_install; then
        # The terminal has written ^C into the line.
        trap 'printf "\nStopped. Start %s again to go on.\n" "$0" >&2; exit 130' INT
        {
            run_apt $missing |& shorten
        } >&2 || true
        trap - INT
        # Only what is there now tells whether it worked.
        missing=$(missing_packages)
        [ -n "$missing" ] || return 0
        problem="Installing them failed, as told above. Is there a network?"
    else
        problem="Installing them takes root, or the right to use sudo."
    fi

    cat >&2 <<END

$0: Debian packages that the game needs are missing here.
$problem
With a network, run this as root, and then $0 again:
    apt-get update && apt-get install $missing
END
    exit 1
}

# build PRESET [TARGET]: builds it, or everything, in build/PRESET of the current folder.
build() {
    local preset=$1 target=${2:-all} fresh=""
    check_owner
    # CMake refuses what was configured before the project's folder was moved.
    grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "build/$preset/CMakeCache.txt" || fresh=--fresh
    cmake --preset "$preset" $fresh >/dev/null
    cmake --build --preset "$preset" --target "$target"
}

# Whoever has started the game with sudo once can't write what was built then.
check_owner() {
    local closed=""
    if [ -d build ]; then
        closed=$(find build -name temporary -prune -o ! -writable -print -quit)
    elif [ ! -w . ]; then
        closed=$PWD
    fi
    [ -n "$closed" ] || return 0
    cat >&2 <<END

$0: $closed can't be written: it belongs to $(stat -c %U "$closed"), mostly after a start with sudo.
Type this, and then start $0 again without sudo:
    sudo chown -R $(id -un): "$PWD"
END
    exit 1
}
