// Layouts take their sizes, colours and shades from the style sheet and the UI kit, so that one edit there changes the whole game.
#include "tests/source_tree.h"
#include <gtest/gtest.h>
#include <regex>

namespace {

void ExpectNoLayoutHas(const char* pattern, const char* advice, const std::string& exceptFile = "") {
    std::regex forbidden(pattern);
    int checked = 0;
    for (const SourceLine& line : LinesBelow("content")) {
        if (!line.file.ends_with(".xml") || line.file == "content/style.xml" || line.file == exceptFile) continue;
        ++checked;
        if (std::regex_search(line.text, forbidden)) ADD_FAILURE_AT(line.file.c_str(), line.number) << advice;
    }
    EXPECT_GT(checked, 0);
}

TEST(StyleSheet, LayoutsNameTheirColors) {
    ExpectNoLayoutHas("#[0-9A-Fa-f]{6}", "use a colour of style.xml, as in color=\"night\" or color=\"night/60\"");
}

TEST(StyleSheet, LayoutsHaveNoTypeSizeOfTheirOwn) { ExpectNoLayoutHas(" fontSize=|&lt;size=", "use a type style of style.xml"); }

TEST(StyleSheet, OverlaysUseTheKitsShade) {
    ExpectNoLayoutHas(R"(<(Image|Button) [^>]*(style="shade|color="dim" inset="-))", "use UI/Kit/Shade or UI/Kit/ShadeButton",
                      "content/UI/Kit/Shade.xml");
}

} // namespace
