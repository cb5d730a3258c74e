// Linked into every program of the sanitize preset, so that the leak checker reports our leaks and no others.

extern "C" {

/// The OpenGL driver keeps its caches in globals; once it was unloaded they would all look lost.
int dlclose(void*) {
    return 0;
}

/// Fontconfig holds its blocks by offsets, which the checker cannot follow. SDL never shuts down its D-Bus.
const char* __lsan_default_suppressions() {
    return "leak:libfontconfig.so\nleak:libdbus-1.so";
}

const char* __lsan_default_options() {
    return "print_suppressions=0";
}

/// Undefined behaviour ends in an illegal instruction, which is to be reported with its stack. The leak checker
/// of g++ 12 guesses the bounds of the driver's thread-local blocks, and crashes where it guesses wrong.
const char* __asan_default_options() {
    return "handle_sigill=1:handle_abort=1:intercept_tls_get_addr=0";
}
}
