// What the tests' process sets in its environment before anything else runs.

#include <cstdlib>
#include <filesystem>

namespace {

// SDL takes ^C for a wish to close the window, and most tests would go on.
[[maybe_unused]] const int leavesSignalsAlone = setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);

// testing::TempDir(), unless somebody has chosen one: two work trees may run the same test at once.
struct TemporaryFolder {
    TemporaryFolder() {
        if (std::getenv("TEST_TMPDIR")) return;
        path = std::filesystem::temp_directory_path() / "game-testsXXXXXX";
        if (mkdtemp(path.data())) setenv("TEST_TMPDIR", path.c_str(), 1);
    }
    ~TemporaryFolder() {
        if (!path.empty()) std::filesystem::remove_all(path);
    }
    std::string path;
} const temporaryFolder;

}  // namespace
