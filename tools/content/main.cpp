// Makes what the game reads out of what people write: content content build/content
#include "tools/content/resources.h"
#include <iostream>

using namespace content;

int main(int count, char** arguments) try {
    if (count != 3) throw std::runtime_error("expected two folders: what people write, and where to put what is made of it");
    ContentBuilder builder(arguments[1], arguments[2]);
    BuildAll(builder);
    return builder.Close() ? 1 : 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}

#if __has_feature(address_sanitizer)
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; } // It keeps its list of faces to the end.
#endif
