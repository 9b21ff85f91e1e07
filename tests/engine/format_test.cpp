// Numbers, patterns and encodings: what comes out is exact, and nothing that comes in can break them.
#include "engine/text/format.h"
#include "engine/text/pattern.h"
#include "engine/text/utf.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Format, FillsPatternsOfTables) {
    std::pair<std::string, const char*> cases[] = {
        {Format("{0}, {1}!", "Hello", std::string("you")), "Hello, you!"},
        {Format("{0,5} / {1,-5}|", 12, 345), "   12 / 345  |"},
        {Format("{0,3}|", "한"), "  한|"},
        {Format("{0:D2}.:{1:D2}", 5, 123), "05.:123"},
        {Format("{0:D3}", -7), "-007"},
        {Format("06_Member{0:00}", 7), "06_Member07"},
        {Format("List/{0:00_CosmeticPartsSlot}", 3), "List/03_CosmeticPartsSlot"},
        {Format("{0:0.#}% {1:0.#}", 12.25, 7.0), "12.3% 7"},
        {Format("{0:0.######}", 0.1f), "0.1"},
        {Format("{0:n0} {1:n0} {2:N1}", 1234567, -1234, 999.95), "1,234,567 -1,234 1,000.0"},
        {Format("#{0:X2}{1:X2}", 255, 10), "#FF0A"},
        {Format("{0:x8} {1:X}", 48879, -1), "0000beef FFFFFFFF"},
        {Format("{0,0:F2} %", 33.335), "33.34 %"},
        {Format("{0:0%}", 0.456), "46%"},
        {Format("{0:P0}", 0.456), "46 %"},
        {Format("{0:0,0}", 1234567.8), "1,234,568"},
        {Format("{0:0.00}", 2), "2.00"},
        {Format("{0:#,##0.###}", 1234.5), "1,234.5"},
        {Format("{0:#,##0.###}", 0), "0"},
        {Format("{0:#,##0.###}", -0.0001), "0"},
        {Format("{0:n0}", 12.5f), "13"},
        {Format("{0} {1} {2}", 0.1f, 16777216.0f, 1e20), "0.1 1.677722E+07 1E+20"},
        {Format("{0} {1} {2}", 1.0 / 3, 123456789012345678.0, 0.00001), "0.333333333333333 1.23456789012346E+17 1E-05"},
        {Format("{0} {1}", true, std::numeric_limits<long>::min()), "True -9223372036854775808"},
    };
    for (auto& [made, expected] : cases) EXPECT_EQ(made, expected);
}

TEST(Format, LeavesWhatMakesNoSenseAsItStands) {
    for (const char* pattern : {"{1}", "{", "}", "{0", "a { b } c", "{x}", "{0:}{", "{0:Q7}", "{0,99999}", "{0,-2147483648}", "{-1}",
                                "{0 }", "{99999999999999}", "{0:D100}", "{0:;}"})
        EXPECT_EQ(Format(pattern, 5), std::string(pattern) == "{0:}{" ? "5{" : pattern);
    EXPECT_EQ(Format("{0}{1}", "{1}", "{0}"), "{1}{0}") << "braces in a name do no harm";
    EXPECT_EQ(Format("{{0}} {0:n0}", "text"), "{0} text");
    EXPECT_EQ(Format("{0:D2}", 1.5), "{0:D2}");
}

TEST(Format, SeparatesDigitsByLanguage) {
    EXPECT_EQ(GroupDigits(1234567, "en-US"), "1,234,567");
    EXPECT_EQ(GroupDigits(1234567, "de-DE"), "1.234.567");
    EXPECT_EQ(GroupDigits(-1234, "ru-RU"), "-1\u00A0234");
    EXPECT_EQ(GroupDigits(1234, "it"), "1.234");
    EXPECT_EQ(GroupDigits(1234, "xx"), "1,234");
    EXPECT_EQ(GroupDigits(999, ""), "999");
    Argument half[] = {1234.5};
    EXPECT_EQ(FormatWith("{0:#,##0.###}", half, "pt-BR"), "1.234,5");
}

TEST(Format, ReadsNumbersInOneWay) {
    EXPECT_EQ(ToInteger(" +42 "), 42);
    EXPECT_EQ(ToNumber("-1.5e3"), -1500);
    for (const char* text : {"", "nan", "-inf", "1e999", "0x10"}) EXPECT_FALSE(ToNumber(text)) << text;
    for (const char* text : {"", "4x", "+-4", "9223372036854775808", "1.5", "."}) EXPECT_FALSE(ToInteger(text)) << text;
    EXPECT_EQ(RoundToEven(2.5), 2);
    EXPECT_EQ(RoundToEven(3.5), 4);
    EXPECT_EQ(RoundToEven(-0.5), 0);
    EXPECT_EQ(RoundToEven(1e300), 0);
    EXPECT_EQ(RoundToEven(0.0 / 0.0), 0);
}

TEST(Utf, CountsAndCutsWithoutSplittingACharacter) {
    std::string text = "a한😀👨‍👩‍👧e\u0301";
    EXPECT_EQ(ToUtf8(ToUtf16(text)), text);
    EXPECT_EQ(Length(text), 1 + 1 + 2 + 8 + 2);
    EXPECT_EQ(CountCharacters(text), 5);
    EXPECT_EQ(Cut(text, 2), "a한");
    EXPECT_EQ(Cut(text, 3), "a한");
    EXPECT_EQ(Cut(text, 4), "a한😀");
    EXPECT_EQ(Cut(text, 11), "a한😀");
    EXPECT_EQ(Cut(text, 99), text);
    EXPECT_EQ(Cut("\xF0\x9F", 5), "\xF0\x9F");
    EXPECT_EQ(ToUtf8(ToUtf16("a\xFF\xED\xA0\x80z").substr(0, 2)), "a\uFFFD");
    EXPECT_EQ(ToUtf8(u"\xD83D"), "\uFFFD");
    EXPECT_EQ(ToKey(" Shop_Time \t"), ToKey("shop_TIME"));
}

TEST(Pattern, FindsAllMatches) {
    EXPECT_EQ(FindAll("한{b}and{/b}", R"(\{.*?\})"), (std::vector<std::string_view>{"{b}", "{/b}"}));
    EXPECT_TRUE(FindAll("00:12", R"(00\w)").empty());
    EXPECT_TRUE(FindAll("text", "(").empty());
    EXPECT_TRUE(FindAll(std::string(60, 'a') + "b", "(a+)+$").empty()) << "the search ends in time";
}

} // namespace
