// Makes what the game reads out of what people write: content [--source DIR] [--out DIR]
#include <iostream>

#include "tools/content/resources.h"

using namespace content;

int main(int count, char** arguments) try {
    Path source = "content", out = "build/content";
    for (int i = 1; i < count; i += 2) {
        std::string name = arguments[i];
        if (i + 1 == count || (name != "--source" && name != "--out"))
            throw std::runtime_error("expected --source DIR or --out DIR, found " + name);
        (name == "--source" ? source : out) = arguments[i + 1];
    }
    Workshop workshop(source, out);
    workshop.Try([&] {
        Tables tables(workshop);
        tables.Check();
        tables.Write();
        Resources(workshop).Make(tables);
    });
    return workshop.Close() ? 1 : 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
