// Linked into the tests that run under a sanitizer: what the graphics driver does is not ours to judge.
#if __has_feature(thread_sanitizer)
// The driver hands frames over in ways that the sanitizer does not see.
extern "C" const char* __tsan_default_suppressions() { return "race:swrast_dri.so\n"; }
#else
// What the driver keeps to the end would count as lost once its library has been unloaded.
extern "C" int dlclose(void*) { return 0; }
#endif
