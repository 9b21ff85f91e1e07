// Linked into the tests that run under a sanitizer: what the graphics driver does is not ours to judge.
#if __has_feature(thread_sanitizer)
extern "C" const char* __tsan_default_suppressions() { return "race:swrast_dri.so\n"; } // it hands frames over in ways that are not seen
#else
extern "C" int dlclose(void*) { return 0; } // what it keeps to the end would count as lost once it has been unloaded
#endif
