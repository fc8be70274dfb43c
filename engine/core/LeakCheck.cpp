// The leak checker of test builds asks here which leaks it shall not report: those of the software renderer, and of a library that the film
// reader loads.
extern "C" const char *__lsan_default_suppressions() { return "leak:swrast_dri.so\nleak:libsrt"; }
