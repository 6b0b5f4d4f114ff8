// Where a display is set but no session bus runs, SDL has D-Bus look for one, and that library
// never frees what it has noted about it. The leak check of the sanitizers asks for this name.

extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus-1.so\n"; }
