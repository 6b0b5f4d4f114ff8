// How the address sanitizer is to work in a build that has it.

#ifdef __SANITIZE_ADDRESS__

// GCC 12's leak sanitizer may misread where the thread-local memory of OpenGL's threads begins, and
// then crashes at the program's end, unless it is told to leave that memory alone.
extern "C" const char* __asan_default_options();
extern "C" const char* __asan_default_options() {
    return "handle_abort=1:intercept_tls_get_addr=0";
}

#endif
