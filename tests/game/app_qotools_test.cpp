// The in-house tools.
#include "engine/physics/body.h"
#include "game/app/qotools/qo_progress_data.h"
#include "game/app/qotools/qo_screen_util.h"
#include "game/app/qotools/qo_tick_stop_timer.h"
#include "game/app/qotools/qo_util.h"
#include "game/app/qotools/qo_xml.h"
#include "game/media/sound_type.h"
#include "tests/temp_folder.h"
#include <cmath>
#include <future>
#include <gtest/gtest.h>

using namespace game;
using namespace game::QoTools;

namespace {

// Both names are in capitals, unlike "Voice" in SoundCategory, so a reader that turns its text
// into capitals can find a match here and miss one there.
enum class Channel { BGM, VOICE };
NAMES(Channel, BGM, VOICE);

TEST(QoUtil, WritesAndReadsNumbersAndNames) {
    std::pair<std::string, const char*> cases[] = {
        {QoUtil::ToBinString(5, 8, '0', 4, " "), "0000 0101"},
        {QoUtil::ToBinString(5, 8, '.'), ".....1.1"},
        {QoUtil::ToBinString(5, 10, '0', 4, "-"), "0000-0001-01"},
        {QoUtil::ToBinString(0, 1), "0"},
        {QoUtil::ToFormatByte(1536), "1.50 KB"},
        {QoUtil::ToFormatByte(500), "500.00 B"},
        {QoUtil::ToIPString(127 | 1 << 24), "127.0.0.1"},
        {QoUtil::GetFileName("a\\b.txt") + QoUtil::GetFileName("b.txt"), "b.txt"},
        {QoUtil::GetPureFileName("dir/file.tar.gz") + QoUtil::GetPureFileName("a.b/c"), "file.tar"},
        {QoUtil::GetFilePath("a/b/c") + QoUtil::GetFileExt("x.y/z.png"), "a/bpng"},
        {QoUtil::EnumName<SoundCategory>(2), "Voice"},
    };
    for (auto& [made, expected] : cases) EXPECT_EQ(made, expected);
    EXPECT_EQ(QoUtil::GetDigitArray(907, true), (std::vector<int>{9, 0, 7}));
    EXPECT_EQ(QoUtil::GetDigitArray(907, false), (std::vector<int>{7, 0, 9}));
    EXPECT_FALSE(QoUtil::HasFraction(-1.5f));
    EXPECT_EQ(QoUtil::GetFraction(-1.5f), -0.5f);
    // The highest byte is the first channel: 0x10 becomes red and 0x40, the lowest byte, becomes
    // the opacity.
    EXPECT_EQ(QoUtil::ToColor(0x10203040u), Color(0x10, 0x20, 0x30, 0x40));
    // std::launch::async forces a thread of its own. A deferred call would run inside get(), on
    // this very thread, and both ids would be equal.
    EXPECT_NE(std::async(std::launch::async, QoUtil::GetThreadId).get(), QoUtil::GetThreadId());
    EXPECT_EQ(QoUtil::ToDecimalNumber("fF"), 255);
    // "12" alone would be readable as hexadecimal, but the rest is not, and the call throws
    // instead of stopping at the first bad digit.
    EXPECT_THROW(QoUtil::ToDecimalNumber("12zz"), std::invalid_argument);
    // The name is spelt "Voice", so an exact search for "voice" falls back to None; the extra true
    // on the next call makes the search ignore case.
    EXPECT_EQ(QoUtil::FindEnumValue2("voice", SoundCategory::None), SoundCategory::None);
    EXPECT_EQ(QoUtil::FindEnumValue2("voice", SoundCategory::None, true), SoundCategory::Voice);
    EXPECT_EQ(QoUtil::EnumNames<SoundCategory>().back(), "None");

    Stage stage;
    std::vector<int> drawn = QoUtil::GetRandomNumbers(5, 1, 4, false);
    // The numbers come in random order, so they are sorted before the comparison. Five are asked
    // for from 1 to 4 without repeats, and the answer is just the four that exist.
    std::sort(drawn.begin(), drawn.end());
    EXPECT_EQ(drawn, (std::vector<int>{1, 2, 3, 4}));
    EXPECT_TRUE(QoUtil::GetRandomNumbers(1, 3, 3, false).empty());
}

TEST(QoUtil, KeepsTextsInFilesAndFindsObjects) {
    TempFolder data;
    std::string file = data.folder + "/file";
    std::string longText(300, 'x');
    QoUtil::SaveStringToBinFile(file, longText);
    // The text is stored behind its own length, and a length of 300 takes two bytes: 2 + 300 =
    // 302. A text short enough for a one-byte length would not test this.
    EXPECT_EQ(FileLength(file), 302);
    EXPECT_EQ(QoUtil::LoadStringFromBinFile(file), longText);
    // The first byte promises five characters and only three follow, so loading must give nothing
    // rather than a part. The literal is split because "\x05cut" would take the c as another
    // hexadecimal digit.
    QoUtil::SaveBytesToBinFile(file,
                               "\x05"
                               "cut");
    EXPECT_FALSE(QoUtil::LoadStringFromBinFile(file));
    QoUtil::SaveStringToTextFile(file, "one\r\ntwo\n\nthree");
    // Both kinds of line end are taken off, and the blank line between "two" and "three" stays as
    // an empty entry.
    EXPECT_EQ(QoUtil::LoadStringListFromTextFile(file), (std::vector<std::string>{"one", "two", "", "three"}));
    // The same character, U+D55C, in both byte orders: FF FE announces the low byte first (5C D5),
    // FE FF the high byte first (D5 5C). Neither text holds a zero byte, so both can pass as plain
    // C strings.
    for (const char* utf16 : {"\xFF\xFE\x5C\xD5", "\xFE\xFF\xD5\x5C"}) {
        QoUtil::SaveBytesToBinFile(file, utf16);
        EXPECT_EQ(QoUtil::LoadStringFromTextFile(file), "한");
    }
    DeleteAll(file);
    EXPECT_FALSE(QoUtil::LoadStringFromTextFile(file));
    EXPECT_FALSE(QoUtil::LoadStringFromBinFile(file));

    Stage stage;
    // The tree is a > (b > c, d). GetAllChild lists the object itself first and then goes depth
    // first, so c comes before d.
    Ref<Object> a = Object::Create("a"), b = Object::Create("b", a), c = Object::Create("c", b), d = Object::Create("d", a);
    EXPECT_EQ(QoUtil::GetGoDeepName(c), "a/b/c");
    EXPECT_EQ(QoUtil::GetAllChild(a), (std::vector<Ref<Object>>{a, b, c, d}));
    // Deleting b leaves d as the one child of a.
    QoUtil::DeleteNamedGameObject("b");
    EXPECT_EQ(a->ChildCount(), 1);
}

TEST(QoXml, ReadsTheTextOfAnyDepth) {
    // Half a million nested elements would use up the call stack if parsing, reading the text or
    // freeing the tree took one call per level.
    constexpr int Depth = 500'000;
    std::string text = "deep";
    // The room for all opening tags is made in one go and then overwritten three characters at a
    // time. Inserting each tag at the front would move the whole text 500,000 times.
    text.insert(0, Depth * 3, ' ');
    for (int i = 0; i < Depth; ++i) text.replace(i * 3, 3, "<a>");
    for (int i = 0; i < Depth; ++i) text += "</a>";
    EXPECT_EQ(Xml::Parse(text).Text(), "deep");
}

TEST(QoXml, ReadsAndWritesValues) {
    Stage stage({.now = 1'700'000'000'000});
    Xml document = QoXml::NewDocument("settings", true), root = document.Find("root");
    QoXml::SetAttr_HexUI32(root, "mask", 255);
    QoXml::SetAttr_Enum(root, "kind", SoundCategory::Voice);
    // 0.1f has no exact binary value; the writer must give the short "0.1" that is checked below,
    // not a long row of digits.
    QoXml::SetAttr_F(root, "part", 0.1f);
    QoXml::SetAttr_S(root, "colour", "255,128,0");
    QoXml::SetAttr_S(root, "broken", "12a");
    QoXml::SetAttr_S(root, "empty", "");
    QoXml::NewElement(root, "name", "Mina & \"co\"");
    // An element needs a name; without one nothing is made and the result is empty.
    EXPECT_FALSE(QoXml::NewElement(root, ""));

    std::string text = QoXml::ToXmlString(document);
    // The stage's clock is set to 1,700,000,000,000 milliseconds, which is this moment in UTC, so
    // the comment in the document can be checked to the second.
    EXPECT_NE(text.find("<!-- 2023.11.14 22:13:20 -->"), text.npos) << text;
    EXPECT_NE(text.find("mask=\"000000ff\" kind=\"Voice\" part=\"0.1\""), text.npos) << text;
    // From here on the values come from the written text, so the escaping of & and the quotes is
    // checked both ways.
    root = Xml::Parse(text).Find("root");
    EXPECT_EQ(QoXml::GetAttrVal_HexUI32(root, "mask"), 255u);
    EXPECT_EQ(QoXml::GetAttrVal_Enum(root, "kind", SoundCategory::None), SoundCategory::Voice);
    EXPECT_EQ(QoXml::GetAttrVal_ColorI3(root, "colour"), Color(255, 128, 0, 255));
    EXPECT_EQ(QoXml::GetElemVal_S(root, "name", ""), "Mina & \"co\"");
    EXPECT_EQ(QoXml::GetElemVal_UI32(root, "age", 7), 7u);
    // An empty number counts as a missing one: 5 for "empty" and 1 for "missing" make 6. The
    // string reader on the next line differs and returns the empty text that is there.
    EXPECT_EQ(QoXml::GetAttrVal_I(root, "empty", 5) + QoXml::GetAttrVal_I(root, "missing", 1), 6);
    EXPECT_EQ(QoXml::GetAttrVal_S(root, "empty", "none"), "");
    EXPECT_EQ(QoXml::GetAttrVal_Enum(root, "broken", SoundCategory::Effect), SoundCategory::Effect);
    EXPECT_EQ(QoXml::GetAttrVal_ColorI4(root, "broken", Color(1, 2, 3, 4)), Color(1, 2, 3, 4));
    QoXml::SetAttr_Date(root, "born", 1'700'000'000, "yyyy-MM-dd HH:mm");
    EXPECT_EQ(root.Attribute("born"), "2023-11-14 22:13");
    // The format has no seconds, so 22:13:20 was stored as 22:13 and reads back 20 seconds
    // earlier.
    EXPECT_EQ(QoXml::GetAttrVal_Date(root, "born", "yyyy-MM-dd HH:mm", 0), 1'700'000'000 - 20);
    EXPECT_EQ(QoXml::GetAttrVal_Date(root, "missing", "yyyy", 5), 5);
    // The format ends before the stored text does, and the time left over is an error, not
    // something to be ignored.
    EXPECT_THROW(QoXml::GetAttrVal_Date(root, "born", "yyyy-MM-dd", 0), XmlError);
    // A fallback stands in for a missing or empty number, not for one that cannot be read: "12a"
    // throws even though 5 was offered.
    EXPECT_THROW(QoXml::GetAttrVal_I(root, "broken", 5), XmlError);
    EXPECT_THROW(QoXml::GetAttrVal_I(root, "missing"), XmlError);
    EXPECT_THROW(Xml::Parse("<a><b></a>"), XmlError);
    EXPECT_THROW(root.Find("///"), XmlError);
}

TEST(QoXml, EachReaderHasItsOwnRule) {
    Xml document = Xml::Parse("<a ints='255,0,0,128' floats='1,0.5,0,1' flag='TRUE' empty='' kind='voice'><b>bgm</b></a>");
    Xml node = document.Find("a");
    Color fallback(1, 2, 3, 4);
    // Parts from 0 to 1 are scaled to 255, so 0.5 gives 127.5 and is rounded up to 128.
    EXPECT_EQ(QoXml::GetAttrVal_ColorF4(node, "floats", fallback), Color(255, 128, 0, 255));
    EXPECT_EQ(QoXml::GetAttrVal_ColorI4(node, "ints", fallback), Color(255, 0, 0, 128));
    // Four numbers are one too many for this reader, so it takes the fallback. Without a fallback
    // it uses the first three and an opacity of 255.
    EXPECT_EQ(QoXml::GetAttrVal_ColorI3(node, "ints", fallback), fallback);
    EXPECT_EQ(QoXml::GetAttrVal_ColorI3(node, "ints"), Color(255, 0, 0, 255));
    // The number of parts is right here, but 0.5 is no whole number, and that throws in spite of
    // the fallback.
    EXPECT_THROW(QoXml::GetAttrVal_ColorI4(node, "floats", fallback), XmlError);

    bool flag = false;
    // The call without a fallback accepts "TRUE" in capitals and the one with a fallback throws,
    // so adding a fallback to a call also changes which spellings it accepts.
    EXPECT_TRUE(QoXml::GetAttrVal_B(node, "flag"));
    EXPECT_THROW(QoXml::GetAttrVal_B(node, "flag", false), XmlError);
    EXPECT_TRUE(QoXml::GetAttrVal_B(node, "empty", true));
    EXPECT_THROW(QoXml::GetAttrVal_B(node, "empty", flag, true), XmlError);

    EXPECT_EQ(QoXml::GetAttrVal_Enum(node, "kind", SoundCategory::None), SoundCategory::None);
    EXPECT_EQ(QoXml::GetAttrVal_Enum(node, "kind", SoundCategory::None, true), SoundCategory::Voice);
    // The text becomes "VOICE", which is not the name "Voice", hence the fallback. For Channel
    // below, "bgm" becomes "BGM" and matches; its fallback is VOICE so that a failed search would
    // show.
    EXPECT_EQ(QoXml::GetAttrVal_Enum_ValueUpper(node, "kind", SoundCategory::None), SoundCategory::None);
    EXPECT_EQ(QoXml::GetElemVal_Enum_Upper(node, "b", Channel::VOICE), Channel::BGM);

    QoXml::SetAttr_F(node, "far", -INFINITY);
    EXPECT_EQ(node.Attribute("far"), "-INF");
    EXPECT_EQ(QoXml::GetAttrVal_F(node, "far"), -INFINITY);
    // A value without a name is written as its number.
    QoXml::SetAttr_Enum(node, "kind", SoundCategory(77));
    EXPECT_EQ(node.Attribute("kind"), "77");
    EXPECT_EQ(QoXml::Utf8SigToUtf8("\uFEFFtext"), "text");
}

TEST(QoTools, TellProgressAndTime) {
    QoProgressData progress(1, 4);
    EXPECT_EQ(progress.GetProgressString2(), "    1 /     4 ( 25.00 % )");
    progress.Advance(1);
    // A yes moves the mark that progress is measured from, so the same question gets a no right
    // after. A no leaves the mark alone: one step of four is 25 percent, too little for 30, and is
    // still there to be found by 25.
    EXPECT_TRUE(progress.IsProgressAdvanced(1));
    EXPECT_FALSE(progress.IsProgressAdvanced(1));
    EXPECT_FALSE(progress.IsPercentAdvanced(30));
    EXPECT_TRUE(progress.IsPercentAdvanced(25));
    EXPECT_FALSE(progress.IsProgressDone());

    Stage stage({.width = 1080, .height = 1920});
    QoTickStopTimer timer;
    stage.Step(61.005);
    // 61.005 seconds are 1 minute, 1 second and 5 milliseconds; the digits behind the dot are the
    // plain count of milliseconds.
    EXPECT_EQ(timer.ElapsedTimeString3(), "1 Min 1.5 Seconds");
    QoScreenUtil::ApplyScreen(720, 1280);
    // The screen is 1080 by 1920, so 1080 / 720 and 1920 / 1280 both give 1.5. A base width of 540
    // then changes the width's ratio alone, to 1080 / 540 = 2.
    EXPECT_EQ(QoScreenUtil::Ratio(), Vec2(1.5f, 1.5f));
    QoScreenUtil::SetBaseWidth(540);
    EXPECT_FLOAT_EQ(QoScreenUtil::BaseWidth(), 2);
    EXPECT_FLOAT_EQ(QoScreenUtil::BaseHeight(), 1.5f);
}

TEST(QoUtil, ARayFromAboveHitsTheTopOfACollider) {
    Stage stage;
    Ref<Object> stand = Object::Create("Stand"), shelf = Object::Create("Shelf", stand);
    shelf->Place({.position = {100, 20}, .size = {60, 40}});
    Ref<Collider> collider = shelf->Add<Collider>();
    EXPECT_EQ(QoUtil::FindMeshCollider(stand, "Shelf"), collider);
    for (const char* name : {"Shelf", "Stand/Shelf"}) EXPECT_EQ(QoUtil::FindMeshCollider(name), collider) << name;
    EXPECT_FALSE(QoUtil::FindMeshCollider("Stand/Nothing"));

    // The shelf reaches from x 70 to 130 and from y 0 to 40. The circle's radius is half the
    // shorter side, 20, around (100, 20): at x 112 its top is 20 + sqrt(400 - 144) = 36.
    std::tuple<ColliderShape, float, float> hits[] = {
        {ColliderShape::Box, 75, 40}, {ColliderShape::Circle, 100, 40}, {ColliderShape::Circle, 112, 36}};
    Vec2 hit;
    for (auto [shape, x, top] : hits) {
        collider->shape = shape;
        EXPECT_TRUE(QoUtil::GetOrthoHitPosition(collider, {x, 0}, hit)) << x;
        EXPECT_NEAR(hit.y, top, 0.01);
        EXPECT_EQ(hit.x, x);
    }
    // The circle spans x 80 to 120 and misses 75, where the box was hit. A miss also clears the
    // position that the last hit left in the variable.
    EXPECT_FALSE(QoUtil::GetOrthoHitPosition(collider, {75, 0}, hit)) << "the circle does not reach the corner";
    EXPECT_EQ(hit, Vec2());
    EXPECT_FALSE(QoUtil::GetOrthoHitPosition({}, {100, 0}, hit));
}

} // namespace
