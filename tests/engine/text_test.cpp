// Texts: their lines and sizes, markup, and that nothing written by others can break them.
#include "engine/ui/text.h"
#include "engine/text/format.h"
#include "engine/text/markup.h"
#include "engine/text/text_lines.h"
#include "engine/text/texts.h"
#include "engine/text/utf.h"
#include "tests/engine/pictures.h"
#include <random>

using namespace engine;

namespace {

struct Tables : Texts {
    std::string language = "en-US";

    std::string_view LanguageTag() override { return language; }

    // Builds the text from language and key, such as "en-US:title", so a test can see which
    // language was asked.
    std::string Find(std::string_view key) override { return language + ":" + std::string(key); }
};

struct TextTest : testing::Test {
    TextTest() {
        // Comes before the text is made, so that the text meets these tables from the start.
        Stage::Use<Texts>(std::make_unique<Tables>());
        object = Object::Create("text");
        text = object->Add<Text>();
    }

    // Changes the language without telling anyone. A text that is already set follows only when a
    // test raises changed as well.
    void Speak(const char* language) { static_cast<Tables&>(Stage::Get<Texts>()).language = language; }

    // Divides the height of the wrapped text by that of a single line, so it counts lines without
    // setting the text. This holds while all lines are equally high.
    int LinesAt(float width, std::string_view of) { return int(std::lround(text->SizeOf(of, width).y / text->SizeOf("x").y)); }

    Stage stage;
    Ref<Object> object;
    Ref<Text> text;
};

TEST_F(TextTest, IsMeasuredInTheCallThatChangesIt) {
    text->SetText("Hello\nyou");
    EXPECT_EQ(text->LineCount(), 2);
    // The line break counts as a character: 5 + 1 + 3.
    EXPECT_EQ(text->CharacterCount(), 9);
    text->wrap = true;
    object->SetSize({200, 100});
    text->SetText("one two three four five six seven eight");
    int narrow = text->LineCount();
    object->SetSize({400, 100});
    EXPECT_TRUE(narrow > text->LineCount());
    EXPECT_TRUE(text->LineCount() > 1);
    EXPECT_GT(text->SizeOf("<b>wide</b>").x, text->SizeOf("wide").x);
    EXPECT_NEAR(text->SizeOf("<size=64>wide</size>").x, text->SizeOf("wide").x * 2, 0.01);
    // A color changes nothing about the size, even one that is fully transparent.
    EXPECT_EQ(text->SizeOf("<color=#FFFFFF00>wide</color>"), text->SizeOf("wide"));
    // The text has 39 characters, so the bounds below demand that a part of it fits, but not all.
    int fitting = text->CountThatFits("one two three four five six seven eight", {300, 50});
    EXPECT_TRUE(fitting > 10) << fitting;
    EXPECT_TRUE(fitting < 30) << fitting;
    EXPECT_EQ(text->CountThatFits("one", {300, 50}), 3);
}

TEST_F(TextTest, BreaksWhereItsLanguageDoes) {
    // Thai writes no spaces between words, so the break has to be found inside an unbroken run of
    // letters.
    float five = text->SizeOf("ภาษาไทยไม่มีช่องว่าง").x;
    EXPECT_EQ(LinesAt(five * 0.7f, "ภาษาไทยไม่มีช่องว่าง"), 2);
    // Eight characters in a width of four: two full lines, the second ending with the stop.
    EXPECT_EQ(LinesAt(text->SizeOf("漢字漢字").x, "漢字漢字漢字漢。"), 2);
    Speak("ko-KR");
    // Wide enough for the first syllable of the second word but not for all of it. If the size is
    // then that of the first word alone, the break fell at the space.
    float width = text->SizeOf("오늘도 함").x;
    EXPECT_EQ(text->SizeOf("오늘도 함께", width).x, text->SizeOf("오늘도").x) << "a Korean word stays whole";
    EXPECT_EQ(text->SizeOf("오늘도 4분", width).x, text->SizeOf("오늘도").x) << "so does one that begins with a digit";
    // Two syllables fit, so five make lines of 2, 2 and 1.
    EXPECT_EQ(LinesAt(text->SizeOf("안녕").x, "안녕하세요"), 3) << "a word that is wider than the box is broken";
    Speak("ja-JP");
    // Just one character too narrow. The expected size is that of the part from the bracket on, so
    // the break must fall before the bracket and the second line is the wider one.
    width = text->SizeOf("名は「クエルト」っ").x;
    EXPECT_EQ(text->SizeOf("名は「クエルト」って", width).x, text->SizeOf("「クエルト」って").x) << "no line begins with a small kana";
}

TEST_F(TextTest, ShowsTheEllipsisOfItsLanguage) {
    text->SetFont("rounded");
    Speak("ja-JP");
    EXPECT_EQ(text->SizeOf("…").x, text->SizeOf("漢").x); // In Japanese, it is as wide as any other character.
    Speak("ko-KR");
    EXPECT_LT(text->SizeOf("…").x, text->SizeOf("한").x);
}

TEST_F(TextTest, FitsItsBoxAsToldTo) {
    std::string words = "many words that do not fit into this small box at all";
    object->SetSize({200, 100});
    text->SetText(words);
    // The same words, box and font size go through both modes: Shrink has to spread them over
    // several lines, Cut has to come down to one.
    text->overflow = Overflow::Shrink;
    text->wrap = true;
    text->SetFontSize(40);
    int shrunk = text->LineCount();
    text->overflow = Overflow::Cut;
    text->SetFontSize(40);
    EXPECT_TRUE(shrunk > 1);
    EXPECT_EQ(text->LineCount(), 1);
}

TEST_F(TextTest, LeavesNoLastWordAlone) {
    TextLines lines("Thank you for the music, you all", {});
    float whole = lines.Size().x;
    // A little less than the whole width pushes only the end of the text onto a second line.
    // Balance then evens both out: perfect halves would be 0.5 of the whole, and 0.65 leaves room
    // for whole words.
    lines.Break(whole * 0.9f);
    lines.Balance();
    EXPECT_EQ(lines.LineCount(), 2);
    EXPECT_LT(lines.Size().x, whole * 0.65f);

    // Breaking again starts afresh from the full text and drops what Balance did.
    lines.Break(whole * 0.9f);
    float first = lines.Size().x;
    lines.FillLastLine();
    EXPECT_EQ(lines.LineCount(), 2);
    EXPECT_LT(lines.Size().x, first) << "a word of the first line joins the last one";

    TextLines sentences("Thank you for the music. Sing!", {});
    sentences.Break(whole * 0.9f);
    float firstSentence = sentences.Size().x;
    EXPECT_EQ(sentences.LineCount(), 2);
    sentences.FillLastLine();
    EXPECT_EQ(sentences.Size().x, firstSentence) << "a short sentence may stand alone";
}

TEST_F(TextTest, ShowsTheTextOfAKeyInEachLanguage) {
    auto keyed = Object::Create("keyed")->Add<Text>([](Text& t) { t.key = "title"; });
    EXPECT_EQ(keyed->GetText(), "en-US:title");
    Speak("de-DE");
    Stage::Get<Texts>().changed(0);
    EXPECT_EQ(keyed->GetText(), "de-DE:title");
    // A number takes the place of the key. The text still follows the language: the next change
    // writes 1234 with the German separator.
    keyed->SetNumber(1234);
    Stage::Get<Texts>().changed(0);
    EXPECT_EQ(keyed->GetText(), "1.234");
}

TEST_F(TextTest, PlayersWriteNoMarkup) {
    std::string name = "<size=900>I</size>";
    text->SetPlayerText(name);
    EXPECT_EQ(text->GetText(), name);
    EXPECT_EQ(text->CharacterCount(), int(name.size()));
    // The copy has to remember that its text is a player's; otherwise the tags would vanish from
    // its count.
    Ref<Object> copy = object->Copy({});
    EXPECT_EQ(copy->Get<Text>()->CharacterCount(), int(name.size()));
    // Only the tags of the pattern work here. Those inside Literal stay visible characters, so the
    // count equals the length of the name.
    text->SetText(Format("<b>{0}</b>", Literal(name)));
    EXPECT_EQ(text->CharacterCount(), int(name.size()));
    // A size of 900 that took effect would be far higher than this.
    EXPECT_LT(text->SizeOf(Literal(name)).y, 100);
}

TEST(Markup, TakesTagsAndLeavesTheRest) {
    // A closing tag begins a new span even at the very end, so "<size=36>%</size>" has 2 and
    // "<b>open" has 1. Tags that meet at one place share a span, and whatever isn't a valid tag
    // stays in the text.
    struct {
        const char *from, *text;
        int spans;
    } cases[] = {
        {"a<color=#DF4949>b</color>c", "abc", 3},
        {"<color='#DF494980'>b</color><COLOR=\"Red\">c</color>", "bc", 3},
        {"<size=36>%</size>", "%", 2},
        {"<b><i>x</b></i>", "x", 2},
        {"<b>open", "open", 1},
        {"2 < 3 > 1 <3 <x> </b> <color=> <color=#12> <size=-1> <size=1e9> <b",
         "2 < 3 > 1 <3 <x> </b> <color=> <color=#12> <size=-1> <size=1e9> <b", 1},
    };

    for (auto& [from, text, spans] : cases) {
        MarkedText made = ReadMarkup(from, 32);
        EXPECT_EQ(ToUtf8(made.text), text);
        EXPECT_EQ(int(made.spans.size()), spans) << from;
    }
    EXPECT_EQ(ReadMarkup("a<color=#DF494980>b", 32).spans[1].color, Color(0xDF, 0x49, 0x49, 0x80));
}

struct DrawnText : Pictures {
    Ref<Text> text = Add<Text>({-200, -150, 400, 300}, 0xFF0000);

    Rect Ink() { // what is drawn, in canvas units
        // Draws a frame first, so that changes made just before the call are in the picture.
        stage.Step();
        Pixels frame = Screen::Read();
        // The edges start out crossed, so the first pixel found sets all four. If none is found,
        // left stays greater than right and the result is an empty Rect.
        int left = frame.width, right = 0, top = frame.height, bottom = 0;
        for (int y = 0; y < frame.height; ++y)
            for (int x = 0; x < frame.width; ++x)
                if (frame.rgba[size_t(y * frame.width + x) * 4] > 60) {
                    left = std::min(left, x);
                    right = std::max(right, x + 1);
                    top = std::min(top, y);
                    bottom = std::max(bottom, y + 1);
                }
        if (left > right) return {};
        // Pixels count downwards and the canvas upwards, so the bottom row gives the low corner.
        Vec2 low = Screen::FromPixels({float(left), float(bottom)}), high = Screen::FromPixels({float(right), float(top)});
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }
};

TEST_F(DrawnText, StandsAtEachOfNinePlaces) {
    text->SetText("HH");
    for (int place = 0; place < 9; ++place) {
        text->SetAlign(Anchor(place));
        Rect ink = Ink();
        // Place 7 is column 1 and row 2, so its middle is expected at 0, -128. The distances are
        // half the box, 200 and 150, less about half the size of the ink.
        EXPECT_NEAR(ink.Center().x, 177 * (place % 3 - 1), 4) << place;
        EXPECT_NEAR(ink.Center().y, 128 * (1 - place / 3), 4) << place;
    }
    EXPECT_EQ(At(Ink().Center()).g, 0);
}

TEST_F(DrawnText, KeepsThePlaceOfWhatDoesNotShow) {
    text->SetText("HHHH");
    Rect whole = Ink();
    // The first two letters are transparent but keep their width, so the visible ones stay at the
    // right end. SetShown below does the same for the letters after the count.
    text->SetText("<color=#FFFFFF00>HH</color>HH");
    Rect right = Ink();
    EXPECT_TRUE(std::fabs(right.Right() - whole.Right()) < 1);
    EXPECT_TRUE(right.x > whole.Center().x);
    text->SetText("HHHH");
    text->SetShown(2);
    Rect left = Ink();
    EXPECT_TRUE(std::fabs(left.x - whole.x) < 1);
    EXPECT_TRUE(left.Right() < whole.Center().x);
    text->SetShown(0);
    EXPECT_EQ(Ink(), Rect());
}

// Whatever bytes come: markup, patterns and encodings end in time, and each byte of the text is accounted for.
TEST_F(TextTest, SurvivesWhatIsMalformed) {
    // Every seed needs at least 19 bytes: substr below starts at up to 19 and throws if that lies
    // past the end.
    std::string seeds[] = {"<color=#DF4949>{0:n0}</color> / {1,-5:0.##}",
                           "👨‍👩‍👧🇰🇷 <size=36>é̂ค่ำ</size>\r\n\t안녕",
                           "שלום <b>مرحبا</b> abc {0:#,##0.###%} नमस्ते", "{0:D2}.:{1:X8}<i>1️⃣</i>…"};
    // A fixed seed, so a failing round comes back when the test is run again.
    std::mt19937 random(7);
    // Gives 0 to n - 1, so n must not be 0. That is why the loop over the changes stops at an
    // empty mutant.
    auto below = [&](size_t n) { return std::uniform_int_distribution<size_t>(0, n - 1)(random); };
    text->wrap = true;
    text->overflow = Overflow::Ellipsis;
    for (int round = 0; round < 3000; ++round) {
        std::string mutant = seeds[below(std::size(seeds))];
        for (size_t changes = below(6); changes-- && !mutant.empty();) {
            size_t at = below(mutant.size());
            // Works on bytes, not characters, so it also leaves halves of UTF-8 sequences behind.
            if (below(3) == 0) mutant.erase(at, below(8));
            else if (below(2)) mutant.insert(at, seeds[below(std::size(seeds))].substr(below(20), below(12)));
            else mutant[at] = char(below(256));
        }
        // The second argument is itself an open tag, so markup also arrives through a placeholder.
        std::string filled = Format(mutant, 1234.5, "<b>");
        object->SetSize({float(below(400)), float(below(200))});
        text->SetText(filled);
        // Each line after the first needs at least one character to begin it, and an empty text
        // may still have one line.
        EXPECT_LE(text->LineCount(), text->CharacterCount() + 1);
        EXPECT_LE(text->CountThatFits(filled, {100, 50}), text->CharacterCount());
        // Wherever the cut falls, it may only shorten the text: broken bytes must not be replaced
        // or dropped on the way.
        EXPECT_TRUE(filled.starts_with(Cut(filled, int(below(20)))));
    }
}

} // namespace
