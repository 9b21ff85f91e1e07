// How a story's texts are filled, exported and looked up by scripts.
#include "engine/ui/text.h"
#include "game/scenario/narvo/core/localizable.h"
#include "game/scenario/narvo/script/localization.h"
#include "game/scenario/narvo/script/lua_utils.h"
#include "tests/game/scenario_stage.h"

namespace game::Narvo {
namespace {

// Counts how often it was filled.
struct CountedText : Component, ILocalizable {
    COMPONENT(CountedText)
  public:
    // The outer blanks, the comma and the quotes make the CSV export put this cell in quotes and
    // double the inner ones. The plain text export gives the same text without the outer blanks.
    std::string GetStandardText() const override { return " Hi, \"you\" "; }

    void SetStandardText() override { ++fills; }

    std::string GetDescription() const override { return "who"; }

    std::string GetStringId() const override { return "CHARACTER." + GetObject().GetName(); }

    int fills = 0;
};

DESCRIBE(CountedText, Component);

struct Localizing : StoryStage {
    Localizing() {
        Load(
            R"(<SetText itemId="5" _textObjectObsolete="Label" text="n is {$n}"/><GetText targetTextObject="Label" stringVariable="@trace"/>
            <SetLanguage _languageCode="ko"/>)",
            R"(<Localization name="Localization"/><Text name="Label"/><CountedText name="Player"/><CountedText name="Bexo" active="false"/>)");
        localization = Child("Localization").Get<Localization>();
    }

    int Fills(const char* name) const { return Child(name).Get<CountedText>()->fills; }

    Ref<Localization> localization;
};

TEST_F(Localizing, FillsEveryTextButThePlayersOnceAndAgainForANewLanguage) {
    EXPECT_EQ(flowchart->SubstituteVariables("{$unknown}"), "{$unknown}");
    EXPECT_EQ(Fills("Bexo"), 1) << "a substitution before the first run fills the texts";
    Frames(2);
    EXPECT_EQ(Fills("Bexo"), 1);
    flowchart->ExecuteBlock(main);
    EXPECT_EQ(Trace(), "n is 0");
    // SetLanguage, the last command of Main, fills the texts a second time, whereas the two frames
    // before added nothing. Player is passed over both times.
    EXPECT_EQ(Fills("Bexo"), 2);
    EXPECT_EQ(Fills("Player"), 0);
}

TEST_F(Localizing, ExportsCommandsFirstAndMergesTranslations) {
    // Each row is a case of its own: Bexo's ko cell is kept though its other cells are empty,
    // SAY.gone is dropped as an id that no command here has, own is kept, and a row of two cells
    // is dropped. With SetText and Player that makes 4 items.
    localization->LocalizationText =
        "Key,Description,Standard,ko\r\nCHARACTER.Bexo,,,\"a,b\"\r\nSAY.gone,,old,x\r\nown,note,text\r\nshort,row";
    EXPECT_EQ(localization->GetCSVData(), R"(Key,Description,Standard,ko
SETTEXT.Flowchart.5,,n is {$n},
CHARACTER.Player,who," Hi, ""you"" ",
CHARACTER.Bexo,who," Hi, ""you"" ","a,b"
own,note,text,
)");
    EXPECT_EQ(localization->notificationText, "Exported 4 localization text items.");
}

TEST_F(Localizing, ImportsItsOwnStandardText) {
    std::string text = localization->GetStandardText();
    EXPECT_TRUE(text.ends_with("#CHARACTER.Bexo\nHi, \"you\"\n\n")) << text;
    localization->SetStandardText(text + "#unknown\n");
    // The appended id belongs to no text and adds nothing to the count.
    EXPECT_EQ(localization->notificationText, "Updated 3 standard text items.");
    EXPECT_EQ(Fills("Bexo"), 1);
    EXPECT_EQ(Fills("Player"), 0);
}

TEST_F(Localizing, AScriptsStringTableComesBeforeItsGlobals) {
    Ref<LuaEnvironment> environment = LuaEnvironment::GetLua();
    // In good, hi has an en text, so Hello wins over the global 1, while bye has only ko and falls
    // through to the global 2.5. An array instead of an object, as in bad, is reported with the
    // table's name.
    environment->GetObject().Get<LuaUtils>()->stringTables = {{"good", R"({"hi": {"en": "Hello"}, "bye": {"ko": "x"}})"}, {"bad", "[]"}};
    environment->CallLuaFunction(environment->LoadLuaFunction("hi = 1  bye = 2.5", "test"));
    EXPECT_EQ(flowchart->SubstituteVariables("{$hi} {$bye}"), "Hello 2.5");
    EXPECT_EQ(Complaints(), "String table JSON format is not correct bad\n");
}

} // namespace
} // namespace game::Narvo
