# For ./play and ./test: installs the packages of packages.txt that this machine lacks.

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

install_packages() {
    local missing problem
    missing=$(missing_packages)
    [ -n "$missing" ] || return 0

    echo "The game needs these Debian packages, which are missing here: $missing" >&2
    if may_install; then
        {
            as_root dpkg --configure -a  # finishes an installation that was interrupted
            as_root apt-get update -q
            as_root env DEBIAN_FRONTEND=noninteractive apt-get install -q -y \
                --no-install-recommends -o DPkg::Lock::Timeout=120 $missing |&
                grep --line-buffered -v 'packages.*:$\|^  \|^Ign\|^Err\|Failed to fetch'  # long lists
        } >&2 || true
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
