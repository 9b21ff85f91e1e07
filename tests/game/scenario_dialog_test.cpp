/*
 * Plays short stories written as markup and checks what the dialogs, the menu and the narrative
 * log show. Begin takes the commands of the block Main and, if needed, markup that stands beside
 * it; Frames and Play let time pass, and Tap answers the dialog. A letter in brackets joins the
 * trace when its block reaches it, so Trace tells which commands are already over.
 */
#include "engine/media/audio_source.h"
#include "engine/text/markup.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/scroll_view.h"
#include "game/player/state/player.h"
#include "game/scenario/narvo/core/event_system.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/dialog/conversation.h"
#include "game/scenario/narvo/dialog/menu_dialog.h"
#include "game/scenario/narvo/dialog/narrative_log.h"
#include "game/scenario/narvo/dialog/writer_audio.h"
#include "game/scenario/scenario_controller.h"
#include "game/settings/option_parameter.h"
#include "tests/game/scenario_scene.h"
#include <set>

namespace game::Narvo {
namespace {

TEST(TextTags, SplitALine) {
    using enum TokenType;
    // Unknown and empty tags give no token but still divide the text, so a{nonsense}{}b becomes
    // two Words tokens. White space after {wc} is swallowed up to the next word, and a brace that
    // is never closed stays text.
    std::pair<const char*, std::vector<TextTagToken>> cases[] = {
        {"a{b}c{/b}", {{Words, {"a"}}, {BoldStart}, {Words, {"c"}}, {BoldEnd}}},
        {"{wp=1}{w=2}{wi}{wvo}{w}", {{WaitOnPunctuationStart, {"1"}}, {Wait, {"2"}}, {WaitForInputNoClear}, {WaitForVoiceOver}, {Wait}}},
        {"{vpunch=3, 0.5}", {{VerticalPunch, {"3", "0.5"}}}},
        {"a{nonsense}{}b", {{Words, {"a"}}, {Words, {"b"}}}},
        {"{wc} \n next", {{WaitForInputAndClear}, {Words, {"next"}}}},
        {"open { only", {{Words, {"open { only"}}}},
    };
    for (const auto& [text, tokens] : cases) EXPECT_TRUE(TextTagParser::Tokenize(text) == tokens) << text;
}

using Dialogs = StoryScene;

TEST_F(Dialogs, OneTapCompletesALineAndTheNextEndsIt) {
    Begin(R"(<Say character="@ann" storyText="A {b}long{/b} line that takes a good while to type"/>[a])");
    Frames(2);
    EXPECT_NE(Line().find("<color=#FFFFFF00>"), std::string::npos) << "the rest is laid out, invisibly";
    Tap();
    EXPECT_EQ(Line(), "A <b>long</b> line that takes a good while to type");
    EXPECT_EQ(Dialog().nameText->GetText(), "Ann");
    EXPECT_EQ(Trace(), "");
    Tap();
    EXPECT_EQ(Trace(), "a");
    EXPECT_EQ(NarvoManager::Instance()->GetNarrativeLog()->GetPrettyHistory(), "\n <b>Ann</b>\n" + Line() + "\n\n");
    Play(1);
    EXPECT_FALSE(Dialog().GetObject().IsActive());
}

TEST_F(Dialogs, PaceFollowsTheTags) {
    // With {s=0} the letters take no time, so only the waits are measured. Punctuation waits only
    // when text follows: a.b takes one second, ab. none. {w} without a number lasts one second,
    // {s=2} types two letters a second, so abc takes 1.5, and {x} ends the line before {w=5} is
    // reached.
    std::tuple<const char*, double> cases[] = {
        {"{s=0}{wp=1}a.b", 1}, {"{s=0}{wp=1}ab.", 0}, {"{s=0}a{w}", 1}, {"{s=0}a{w=2}", 2}, {"{s=2}abc", 1.5}, {"{s=0}a{x}{w=5}", 0},
    };
    for (auto [text, seconds] : cases) {
        Begin(Format(R"(<Say character="@ann" waitForClick="false" storyText="{0}"/>[a])", text));
        int frames = 0;
        // The limit of 300 frames, ten seconds at 30 a second, makes a line that never ends fail
        // instead of hanging the test.
        for (; Trace().empty() && frames < 300; ++frames) Frames(1);
        EXPECT_NEAR(frames / 30.0, seconds, 0.2) << text;
    }
}

TEST_F(Dialogs, AVoiceHoldsTheLineAndKeepsTheVolumeOfTheOptions) {
    Begin(R"(<Say character="@ann" storyText="{s=0}Hi" voiceOverClip="sounds/effects/applause"/>[a])");
    Play(0.3);
    const Graphic& hint = *At("CustomSayDialog/SafeArea/Panel/Next").Get<Graphic>();
    EXPECT_FALSE(hint.IsEnabled()) << "it would ask for a tap that does nothing";
    Tap();
    EXPECT_EQ(Trace(), "");
    EXPECT_FLOAT_EQ(Dialog().GetObject().Get<AudioSource>()->volume, COptionParameter::GetSoundVolume(SOUND_TYPE::VOICE) / 100.f);
    // Ten seconds outlast the clip. The line still waits afterwards, so the tap made during the
    // voice was not saved up.
    Play(10);
    EXPECT_EQ(Trace(), "") << "the early tap is dropped";
    EXPECT_TRUE(hint.IsEnabled());
    Tap();
    EXPECT_EQ(Trace(), "a");
}

TEST_F(Dialogs, AStoppedVoiceDoesNotReturnWithTheNextLine) {
    Begin(R"(<Say character="@ann" storyText="Hi" voiceOverClip="sounds/effects/applause"/>)",
          R"(<Block blockName="Other"><StopBlock blockName="Main"/><Say character="@bob" storyText="A line without a voice"/></Block>)");
    Frames(2);
    flowchart->ExecuteBlock("Other");
    Frames(5);
    EXPECT_FALSE(Dialog().GetObject().Get<AudioSource>()->IsPlaying());
}

TEST_F(Dialogs, TypingIsHeard) {
    Begin("", R"(<Block blockName="Typing"><Say character="@ann" storyText="A line that takes a good while to type"/></Block>)");
    engine::Parse("sounds/effects/applause", Actor("ann").soundEffect);
    Dialog().GetWriterAudio().SetAudioMode(AudioMode::SoundEffect);
    flowchart->ExecuteBlock("Typing");
    Play(0.5);
    EXPECT_TRUE(Dialog().GetWriter().IsWriting());
    EXPECT_EQ(Dialog().GetObject().Get<AudioSource>()->volume, 1);
}

TEST_F(Dialogs, TapsCountOnlyWhileAnEventSystemIsEnabled) {
    Begin(R"(<Say character="@ann" storyText="{s=0}Hi"/>[a])");
    // With a second event system, disabling the current one might leave taps working, so the test
    // stops here unless there is exactly one.
    ASSERT_EQ(engine::Stage::FindAll<EventSystem>().size(), 1u) << "the dialogs and the flowchart share one";
    Ref<EventSystem> events = EventSystem::Current();
    events->SetEnabled(false);
    Tap();
    EXPECT_EQ(Trace(), "");
    events->SetEnabled(true);
    Tap();
    EXPECT_EQ(Trace(), "a");
}

TEST_F(Dialogs, ANicknameIsOnlyText) {
    // The name holds an exit tag, a bold tag, a variable marker and a backslash followed by n.
    // Each would change the line if the name were read as story text.
    CPlayer::Instance().NickName = std::string("{x}<b>{$trace}\\n");
    Begin(R"(<Say character="@ann" storyText="{s=0}Hi {user}, {$nickname}!"/>)", R"(<StringVariable key="nickname"/>)");
    Frames(2);
    EXPECT_TRUE(ReadMarkup(Line(), 1).text == u"Hi {x}<b>{$trace}\\n, {x}<b>{$trace}\\n!") << Line();
}

TEST_F(Dialogs, ALineIsShownAsOftenAsItsCountSays) {
    Begin(R"(<Say character="@ann" storyText="{s=0}Once" showAlways="false"/>[a])");
    Tap();
    // The second run gets no tap. Its letter can only come if the line, already shown once, is
    // skipped.
    flowchart->ExecuteBlock("Main");
    EXPECT_EQ(Trace(), "aa");
}

TEST_F(Dialogs, ALineExtendsThePreviousOneOnTheSameText) {
    // The second line is joined to the first although the emotion changes. The third asks for the
    // same, but its speaker is tale and its text stands alone.
    Begin(R"(<Say character="@ann" storyText="{s=0}Well"/><Say character="@ann" emotion="SAD" storyText="{s=0} then" extendPrevious="true"/>
             <Say character="@tale" storyText="{s=0}Silence" extendPrevious="true"/>)",
          R"(<Narvo::Character name="tale" ref="tale"/>)");
    Tap();
    EXPECT_EQ(Line(), "Well then");
    Tap();
    EXPECT_EQ(Line(), "Silence");
}

TEST_F(Dialogs, ASecondLineEndsTheFirstAndBothBlocksGoOn) {
    Begin(R"(<Say character="@ann" storyText="First"/>[a])",
          R"(<Block blockName="Other"><Say character="@bob" storyText="{s=0}Second"/>[b]</Block>)");
    // Ann's line is still open when Bob's takes over the dialog. That ends it and lets Main go on,
    // so a single tap gives both letters, Main's first.
    flowchart->ExecuteBlock("Other");
    Frames(5);
    EXPECT_EQ(Line(), "Second");
    EXPECT_EQ(Dialog().nameText->GetText(), "bob");
    Tap();
    EXPECT_EQ(Trace(), "ab");
}

TEST_F(Dialogs, MoreThanThreeLinesScroll) {
    Begin(R"(<Say character="@ann" storyText="{s=0}1\n2\n3"/><Say character="@ann" storyText="{s=0}1\n2\n3\n4"/>[a])");
    EXPECT_FALSE(At("CustomSayDialog/ScrollTap").IsActive());
    Tap();
    EXPECT_TRUE(At("CustomSayDialog/ScrollTap").IsActive());
    Play(1); // The second tap of a double tap would not reach the new button.
    Tap();
    EXPECT_EQ(Trace(), "a");
}

TEST_F(Dialogs, APausedStoryTakesNoTapsAndAResumedOneDoes) {
    Begin(R"(<FullScreenNarration setSayDialog="@caption" storyText="{s=0}Night"/>[a])");
    ScenarioController::Instance()->Pause();
    Tap();
    EXPECT_EQ(Trace(), "");
    // Another dialog becomes the active one during the pause. Resuming must still bring the taps
    // back to the caption dialog, whose line is the one waiting.
    SayDialog::SetActiveSayDialog(&Dialog());
    ScenarioController::Instance()->Resume();
    Tap();
    EXPECT_EQ(Trace(), "a");
}

TEST_F(Dialogs, WriteEndsEvenWithoutAText) {
    // The trace is empty at this point, so its marker adds nothing to abc. The object Empty has no
    // text to write to, and its command must still finish or the letter would never come.
    Begin(R"(<Write textObject="Label" text="{$trace}abc" textColor="SetAlpha" setAlpha="0"/><Write textObject="Empty" text="x"/>[a])",
          R"(<Text name="Label"/><Object name="Empty"/>)");
    Play(1);
    EXPECT_EQ(Child("Label").Get<Text>()->GetText(), "abc");
    EXPECT_EQ(Child("Label").Get<Text>()->GetColor().a, 0);
    EXPECT_EQ(Trace(), "a");
}

TEST_F(Dialogs, AConversationNamesSpeakersPortraitsAndPositions) {
    Begin("");
    ConversationManager manager;
    manager.PopulateCharacterCache();
    // AN is matched with ann, the arrows set the facing and left the position. Only the first
    // colon ends the heading, so 10:30 stays whole. The carriage return, the empty line and the
    // line after two dashes are dropped, which leaves three items. The line without a heading
    // keeps ann as its speaker.
    std::vector<ConversationItem> items = manager.Parse("AN heart >>> left nowait: At 10:30\r\n\n-- a note\nAnd more\nbob hide:");
    ASSERT_EQ(items.size(), 3u);
    EXPECT_EQ(items[0].Text, "At 10:30");
    EXPECT_EQ(SpriteName(items[0].Portrait), "heart");
    EXPECT_EQ(items[0].Position->GetName(), "left");
    EXPECT_EQ(items[0].FacingDirection, FacingDirection::Right);
    EXPECT_FALSE(items[0].WaitForInput);
    EXPECT_EQ(items[1].Character, Ref(&Actor("ann")));
    EXPECT_TRUE(items[2].Hide);
}

TEST_F(Dialogs, AConversationEndsWithItsStory) {
    Begin(R"(<Say character="@ann" waitForClick="false" storyText="Hi"/>
             <Conversation conversationText="ann: One&#10;ann: Two&#10;ann: Three" waitForInput="false" waitForSeconds="1"/>)");
    Play(0.5);
    ScenarioController::Instance()->EndScenario(ScenarioController::GivenUp);
    Play(1);
    EXPECT_FALSE(Dialog().GetObject().IsActive());
}

TEST_F(Dialogs, AConversationEndsWithItsBlock) {
    Begin(R"(<Conversation conversationText="ann: One&#10;ann: Two" waitForInput="false" waitForSeconds="1"/>)");
    Play(0.5);
    EXPECT_EQ(Line(), "One");
    // The pause of one second is only half over. One second more would bring Two if the
    // conversation went on by itself.
    flowchart->StopBlock("Main");
    Play(1);
    EXPECT_EQ(Line(), "One");
}

TEST_F(Dialogs, AScriptEndsWithItsStory) {
    Begin("", R"-(<Block blockName="Later">[later]</Block>
        <LuaScript name="LuaScript" luaScript="runwait(luautils:DoConversation('ann nowait: One{w=1}\nann nowait: Two{w=1}'))
                                               luautils:Find('Flowchart'):ExecuteBlock('Later')"/>)-");
    Play(0.5);
    EXPECT_EQ(Line(), "One");
    ScenarioController::Instance()->EndScenario(ScenarioController::GivenUp);
    // The two lines wait one second each, so within three seconds a script that had survived would
    // have reached the block Later.
    Play(3);
    EXPECT_FALSE(Dialog().GetObject().IsActive());
    EXPECT_EQ(Trace(), "");
}

constexpr const char* Answers = R"(<Block ref="one" blockName="One">[1]</Block><Block ref="two" blockName="Two">[2]</Block>)";

Object& Option(Object& root, int number) { return *root.FindDeep("Option" + std::to_string(number)); }

TEST_F(Dialogs, AChoiceStartsItsBlockAndStopsTheTimer) {
    // The hidden second entry still takes a number, so the two visible options are Option1 and
    // Option3.
    Begin(R"(<Menu text="One" targetBlock="@one" hideIfVisited="true"/><Menu hideThisOption="true"/><Menu text="Two" targetBlock="@two"/>
             <MenuTimer _duration="2" targetBlock="@two"/>)",
          Answers);
    EXPECT_EQ(MenuDialog::GetMenuDialog()->DisplayedOptionsCount(), 2);
    EXPECT_FALSE(Option(*root, 2).IsActive());
    Play(1);
    // The tap comes after one second of the timer's two. Three more seconds show that the timer no
    // longer starts its own block, which would add a 2.
    Tap(Option(*root, 1).GetWorldPosition());
    Play(3);
    EXPECT_EQ(Trace(), "1");

    flowchart->ExecuteBlock("Main");
    EXPECT_EQ(MenuDialog::GetMenuDialog()->DisplayedOptionsCount(), 1) << "the visited option is hidden";
    Play(2.2);
    EXPECT_EQ(Trace(), "12");
    EXPECT_FALSE(MenuDialog::GetMenuDialog()->IsActive());
}

TEST_F(Dialogs, AShuffleRepeatsItsOrderOnlyInModeOnce) {
    for (auto [mode, varies] : {std::pair{"Once", false}, {"Every", true}}) {
        Begin(Format(R"(<Menu/><Menu/><Menu/><Menu/><MenuShuffle shuffleMode="{0}"/>)", mode));
        std::set<int> placesOfFirst;
        // Four places and 20 runs make it very unlikely that a varying shuffle leaves the first
        // option in one place throughout.
        for (int run = 0; run < 20; ++run) {
            // The place is read before Clear, which puts the option back at index 0.
            placesOfFirst.insert(Option(*root, 1).SiblingIndex());
            MenuDialog::GetMenuDialog()->Clear();
            EXPECT_EQ(Option(*root, 1).SiblingIndex(), 0) << "clearing restores the order";
            flowchart->ExecuteBlock("Main");
        }
        EXPECT_EQ(placesOfFirst.size() > 1, varies) << mode;
    }
}

TEST_F(Dialogs, TheLogShowsAllLinesButTheLastOnceItIsOpened) {
    Ref<Object> menu = Template::Load("Prefabs/NarrativeLogMenu")->Copy();
    Begin(R"(<Say character="@ann" storyText="One" waitForClick="false"/><Say character="@bob" storyText="Two" waitForClick="false"/>)");
    Play(1);
    Ref<Object> view = menu->Find("NarrativeLogView");
    EXPECT_EQ(view->Get<Group>()->GetAlpha(), 0);
    menu->Find("MenuButton")->Get<Button>()->Click();
    Play(0.3);
    EXPECT_EQ(view->Get<Group>()->GetAlpha(), 1);
    EXPECT_EQ(view->InChildren<Text>()->GetText(), "\n <b>Ann</b>\nOne\n\n");
}

TEST_F(Dialogs, ALongLogShowsItsEnd) {
    Ref<Object> menu = Template::Load("Prefabs/NarrativeLogMenu")->Copy();
    for (int line = 0; line < 40; ++line) NarvoManager::Instance()->GetNarrativeLog()->AddLine("Ann", "Again");
    Begin("<Comment/>");
    Play(0.2);
    Ref<ScrollView> lines = menu->InChildren<ScrollView>(true);
    const Object& text = *lines->GetObject().Find("Text");
    // The text must be taller than its view, or an offset at the end would prove nothing.
    EXPECT_GT(text.GetSize().y, lines->GetObject().GetSize().y);
    EXPECT_NEAR(lines->GetNormalizedOffset().y, 1, 0.001);
}

TEST_F(Dialogs, ALongOptionIsCut) {
    Begin(R"(<Menu targetBlock="@one" text=")" + std::string(300, 'm') + "\"/>", Answers);
    EXPECT_TRUE(Option(*root, 1).InChildren<Text>()->GetText().ends_with("..."));
}

TEST_F(Dialogs, ScriptsReachTheMenuAndTheStage) {
    // The option's function runs only on the click. It calls Show in two forms, once with a table
    // of named fields and once with the character and the position as plain arguments.
    Begin(R"xml(<ExecuteLua luaScript="luautils:GetMenuDialog():AddOption('Go', true, luaenvironment, function()
                  local stage, ann = luautils:Find('Stage'), luautils:Find('ann')
                  stage:Show({character = ann, portrait = 'heart', toPosition = 'right'})
                  stage:Show(luautils:Find('bob'), 'left') end)"/>)xml");
    Frames(2);
    Option(*root, 1).Get<Button>()->Click();
    Frames(3);
    EXPECT_EQ(SpriteName(Actor("ann").State.portrait), "heart");
    EXPECT_EQ(Actor("bob").State.position->GetName(), "left");
}

} // namespace
} // namespace game::Narvo
