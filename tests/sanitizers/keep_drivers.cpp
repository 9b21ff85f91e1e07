// What a graphics driver keeps until the process ends counts as lost once the driver has been unloaded. So it stays.
extern "C" int dlclose(void*) { return 0; }
