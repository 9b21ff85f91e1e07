// Blocks, flow control, variables and scripts.
#include "engine/data/preferences.h"
#include "game/scenario/narvo/core/csv_support.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/script/lua_script.h"
#include "tests/game/scenario_stage.h"
#include <gmock/gmock.h>

namespace game {
// A namesake of a command, as any feature may have one.
struct WaitFrames {
    RECORD(WaitFrames)
    int count = 0;
};

FIELDS(WaitFrames, count);
} // namespace game

namespace game::Narvo {
namespace {

using Flowcharts = StoryStage;

struct Case {
    const char* commands;
    const char* trace;
    const char* others = "";
};

// The conditions compare n with 0 and 9. n starts at 0, so YES holds and NO fails until COUNT
// changes it; after one COUNT, YES fails as well.
#define YES R"(variable="@n" integerData="0")"
#define NO R"(variable="@n" integerData="9")"
#define COUNT R"(<SetVariable variable="@n" setOperator="Add" integerData="1"/>)"

TEST_F(Flowcharts, ImmediateCommandsSteerTheBlockWithinOneFrame) {
    // By index, [o] is 0, the label 1 and [p] 2, so startIndex 2 and the label late both lead to p
    // alone.
    const char* other = R"(<Block ref="other" blockName="Other">[o]<Label key="late"/>[p]</Block>)";
    // A taken branch skips the later ones even if their conditions hold. An If or While without a
    // variable counts as true. Jump needs the exact case of a label, a Call does not, and a Call
    // without a mode ends its own block. Calling main from itself restarts it: [a] runs, n becomes
    // 1, [a] runs again, YES now fails and [b] follows, hence aab. A block that is already running
    // is not started again, so back goes on past its call to main and the trace is ba.
    Case cases[] = {
        {R"([a]<Comment/><Stop enabled="false"/>[b]<Stop/>[c])", "ab"},
        {"<If " YES "/>[a]<ElseIf " YES "/>[b]<Else/>[c]<End/>[d]", "ad"},
        {"<If " NO "/>[a]<ElseIf " YES "/>[b]<Else/>[c]<End/>[d]", "bd"},
        {"<If " NO "/>[a]<ElseIf " NO "/>[b]<Else/>[c]<End/>[d]", "cd"},
        {"<If " YES "/><Comment/><ElseIf " YES "/>[b]<End/>[d]", "d"},
        {"<If " NO "/><If " YES "/>[a]<Else/>[b]<End/><Else/>[c]<End/>", "c"},
        {"<If " NO "/>[a]", ""},
        {"<If " YES "/>[a]<Else/>[b]", "a"},
        {"<If/>[a]<End/>[b]", "ab"},
        {"<While " NO "/>[a]<End/>[b]", "b"},
        {R"(<While variable="@n" compareOperator="LessThan" integerData="3"/>[{$n}])" COUNT "<End/>[.]", "012."},
        {"<While/>[a]<While/>[b]<Break/>[x]<End/><If " YES "/><Break/><End/>[y]<End/>[c]", "abc"},
        {"<While " NO "/><End/><Break/>[a]", "a"},
        {"[a]<While/>[b]", "a"},
        {R"(<Jump _targetLabel="end"/>[a]<Label key="end"/>[b])", "b"},
        {R"(<Jump _targetLabel="END"/>[a]<Label key="end"/>[b])", "ab"},
        {R"(<Jump targetLabelOLD="@end"/>[a]<Label ref="end" key="end"/>[b])", "b"},
        {R"(<Call targetBlock="@other"/>[a])", "op", other},
        {R"(<Call targetBlock="@other" callMode="Continue" startLabel="LATE"/>[a])", "pa", other},
        {R"(<Call targetBlock="@other" callMode="WaitUntilFinished" startLabel="none" startIndex="2"/>[a])", "pa", other},
        {R"(<Call callMode="WaitUntilFinished"/>[a])", "a"},
        {R"(<Call targetBlock="@back" callMode="Continue"/>[a])", "ba",
         R"(<Block ref="back"><Call targetBlock="@main" callMode="WaitUntilFinished"/>[b]</Block>)"},
        {"[a]<If " YES "/>" COUNT R"(<Call targetBlock="@main"/><End/>[b])", "aab"},
        {R"(<StopBlock blockName="Main"/>[a])", ""},
        {R"(<StopFlowchart stopParentFlowchart="true"/>[a])", ""},
        {R"(<WaitFrames frameCount="0"/>[a])", "a"},
        {COUNT "<Reset/>[{$n}]", "0"},
    };
    for (const Case& c : cases) {
        Start(c.commands, c.others);
        EXPECT_EQ(Trace(), c.trace) << c.commands;
        EXPECT_FALSE(flowchart->HasExecutingBlocks()) << c.commands;
    }
    EXPECT_EQ(Complaints(), "");
}

TEST_F(Flowcharts, ACallWaitsForItsTargetAndAWaitOfZeroForTheNextFrame) {
    Start(R"(<Call targetBlock="@slow" callMode="WaitUntilFinished"/>[b])", R"(<Block ref="slow"><Wait _duration="0"/>[a]</Block>)");
    EXPECT_EQ(Trace(), "");
    EXPECT_FALSE(flowchart->ExecuteBlock(main)) << "a block never runs twice at once";
    Frames(1);
    EXPECT_EQ(Trace(), "ab");
}

TEST_F(Flowcharts, AStoppedBlockCompletesAndItsOldWaitDoesNotContinueTheNextRun) {
    Load(R"(<Wait durationOLD="2"/>[a])");
    bool isComplete = false;
    flowchart->ExecuteBlock(main, 0, [&isComplete] { isComplete = true; });
    Play(1);
    main->Stop();
    Frames(1);
    EXPECT_TRUE(isComplete);
    flowchart->ExecuteBlock(main);
    // The old wait would be over by now, 2.5 seconds after it began, while the new one is only at
    // 1.5 of its 2. An a at this point would come from the stopped run; one more second completes
    // the new wait.
    Play(1.5);
    EXPECT_EQ(Trace(), "");
    Play(1);
    EXPECT_EQ(Trace(), "a");
}

TEST_F(Flowcharts, AHiddenFlowchartCanRunItsBlockAgain) {
    Start("[a]<Wait/>[b]");
    flowchart->SetActive(false);
    flowchart->SetActive(true);
    // Hiding ended the first run inside its wait, or this call would return false. The trace then
    // has two a's but only one b, from the second run.
    EXPECT_TRUE(flowchart->ExecuteBlock(main));
    Play(2);
    EXPECT_EQ(Trace(), "aab");
}

TEST_F(Flowcharts, AnEndlessLoopLetsFramesPass) {
    Start("<While/>" COUNT "<End/>");
    int counted = flowchart->GetIntegerVariable("n");
    Frames(1);
    // Start returned although the loop has no end, and the count grows again with the next frame,
    // so the loop pauses and resumes by itself.
    EXPECT_GT(flowchart->GetIntegerVariable("n"), counted);
    flowchart->StopAllBlocks();
    Frames(1);
    EXPECT_FALSE(main->IsExecuting());
}

TEST_F(Flowcharts, AnEndlessLoopOfEndlessScriptsLetsFramesPass) {
    Start("<While/>" COUNT R"(<ExecuteLua luaScript="while true do end"/><End/>)");
    EXPECT_LT(flowchart->GetIntegerVariable("n"), 100);
}

TEST_F(Flowcharts, AThousandCommandsStandOnOneObject) {
    std::string commands;
    for (int i = 0; i < 1000; ++i) commands += COUNT;
    Start(commands);
    EXPECT_EQ(flowchart->GetIntegerVariable("n"), 1000);
}

TEST_F(Flowcharts, CommandsAreFoundBesideTheirNamesakes) {
    Start("<WaitFrames frameCount='0'/><Narvo::WaitFrames frameCount='0'/>[a]");
    EXPECT_EQ(Trace(), "a");
}

TEST_F(Flowcharts, SignalsTellEveryStep) {
    std::string told;
    Host& listener = engine::Stage::Get<Host>();
    BlockSignals& signals = BlockSignals::Instance();
    signals.OnBlockStart.Bind(&listener, [&told] { told += "<"; });
    signals.OnCommandExecute.Bind(&listener, [&told](const auto& step) { told += std::to_string(step.commandIndex); });
    signals.OnBlockEnd.Bind(&listener, [&told] { told += ">"; });
    // The handlers are bound first because Start runs the block at once. Label, at index 1, is not
    // reported as executed, which leaves 0 and 2 between the block's start and end.
    Start("[a]<Label/>[b]");
    EXPECT_EQ(told, "<02>");
}

TEST_F(Flowcharts, VariablesHaveTheOperatorsOfTheirKind) {
    struct Operation {
        const char *kind, *field, *start, *setOperator, *operand, *result;
    };

    // Negate stores the opposite of the operand, not of the old value: false gives True. Integer
    // division cuts towards zero, so -7 / 2 is -3, and division by 0 changes nothing. Colour
    // channels stop at FF: F0 + 20 gives FF, 10 + 20 gives 30. An operator the kind does not have,
    // such as Negate on an integer, Add on a string or Multiply on a Vector3, leaves the value as
    // it was.
    Operation operations[] = {
        {"Boolean", "boolean", "true", "Negate", "false", "True"},
        {"Integer", "integer", "-7", "Divide", "2", "-3"},
        {"Integer", "integer", "7", "Divide", "0", "7"},
        {"Integer", "integer", "7", "Negate", "1", "7"},
        {"Float", "float", "1.5", "Multiply", "3", "4.5"},
        {"String", "string", "a", "Add", "b", "a"},
        {"Color", "color", "#F01020", "Add", "#202020", "#FF3040FF"},
        {"Vector2", "vector2", "3 4", "Subtract", "1 1", "2 3"},
        {"Vector3", "vector3", "1 2 3", "Multiply", "2 2 2", "1 2 3"},
        {"GameObject", "gameObject", ".", "Assign", "Thing", "Thing"},
    };
    for (const Operation& o : operations) {
        // The marker is added after Format, which would take its braces for a placeholder.
        Start(Format(R"(<SetVariable variable="@it" setOperator="{0}" {1}Data="{2}"/>)", o.setOperator, o.field, o.operand) + "[{$it}]",
              Format(R"(<{0}Variable ref="it" key="it" value="{1}"/><Object name="Thing"/>)", o.kind, o.start));
        EXPECT_EQ(Trace(), o.result) << o.kind << " " << o.setOperator;
    }
}

TEST_F(Flowcharts, MarkersSeePublicVariablesOfOthersUpToFiveLevelsDeep) {
    std::string chain;
    for (int i = 1; i <= 6; ++i) chain += Format(R"(<StringVariable scope="Public" key="c{0}" value="{{$c{1}}}"/>)", i, i + 1);
    Load("", R"(<Flowchart name="Other"><IntegerVariable key="secret"/><IntegerVariable scope="Public" key="open" value="4"/>)" + chain +
                 "</Flowchart>");
    EXPECT_EQ(flowchart->SubstituteVariables("{$n} {$open} {$secret} {$"), "0 4 {$secret} {$");
    // The markers are followed from c1 to c5, each giving the next one's marker. After these five
    // replacements the marker of c6 stays as written, although c6 exists.
    EXPECT_EQ(flowchart->SubstituteVariables("{$c1}"), "{$c6}");
}

TEST_F(Flowcharts, GlobalVariablesShareOneValueForTheLifeOfTheManager) {
    Load(
        "",
        R"(<IntegerVariable scope="Global" key="g" value="1"/><Flowchart name="Other"><IntegerVariable scope="Global" key="g" value="2"/></Flowchart>)");
    Ref<Flowchart> other = Child("Other").Get<Flowchart>();
    EXPECT_EQ(flowchart->GetIntegerVariable("g"), 1);
    EXPECT_EQ(other->GetIntegerVariable("g"), 1) << "the first one used decides";
    other->SetIntegerVariable("g", 5);
    EXPECT_EQ(flowchart->SubstituteVariables("{$g}"), "5");
    NarvoManager::Instance()->GetObject().Destroy();
    Frames(1);
    EXPECT_FALSE(NarvoManager::Instance());
    NarvoManager::SetApplicationIsQuitting(false);
    // With the manager gone, the shared value 5 is lost. This is the first read since then, so the
    // flowchart's own 2 now becomes the value.
    EXPECT_EQ(other->GetIntegerVariable("g"), 2);
}

TEST_F(Flowcharts, VariablesAreSavedUnderProfileAndSubstitutedKey) {
    Start(
        R"(<SetSaveProfile saveProfileName="p"/><SetVariable variable="@b" booleanData="true"/><SaveVariable key="k{$n}" variable="@b"/>)");
    EXPECT_EQ(Preferences::Int("p_k0"), 1);
    // No profile is set here, yet the value is found, so p stays in force from one story to the
    // next. The load has to come before the delete.
    Start(R"(<LoadVariable key="k0" variable="@b"/><DeleteSaveKey key="k0"/>[{$b}])");
    EXPECT_EQ(Trace(), "True");
    EXPECT_FALSE(Preferences::Has("p_k0"));
}

TEST_F(Flowcharts, AuthoringKeepsIdsAndKeysUnique) {
    Load(R"(<Label itemId="7" key="a"/><Label itemId="7" key="b"/>)", "<Stop/>");
    // The ids go on above 7: the block takes 8 and the second label, whose 7 is already in use,
    // gets 9.
    EXPECT_EQ(main->itemId, 8);
    EXPECT_EQ(main->commandList[1]->itemId, 9);
    EXPECT_EQ(flowchart->GetObject().All<Command>().size(), 2u) << "a command of no block is removed";
    EXPECT_EQ(flowchart->GetUniqueBlockKey(" main "), "main1");
    EXPECT_EQ(flowchart->GetUniqueLabelKey("A", static_cast<Label&>(*main->commandList[1])), "A1");
    // Characters that cannot stand in a key are dropped, as are digits at the start: 12 N! becomes
    // N, which clashes with n because case is ignored, so it gets a 1. Nothing is left of 1?,
    // hence the fallback Var.
    EXPECT_EQ(flowchart->GetUniqueVariableKey("12 N!"), "N1");
    EXPECT_EQ(flowchart->GetUniqueVariableKey("1?"), "Var");
    flowchart->CreateBlock({});
    EXPECT_EQ(flowchart->CreateBlock({})->blockName, "New Block1");
}

TEST_F(Flowcharts, AScriptReadsTheSharedValueOfAGlobalVariable) {
    Start(
        R"-(<SetVariable variable="@g" integerData="4"/><ExecuteLua luaScript="return flowchart:GetVariable('g').value" returnVariable="@n"/>)-",
        R"(<IntegerVariable ref="g" key="g" scope="Global"/>)");
    Frames(2);
    EXPECT_EQ(flowchart->GetIntegerVariable("n"), 4);
}

// The later scripts test tasks and limits. A paused task takes no further steps, so the count
// stays 2, and stopping it passes true to OnFinished. A second OnFinished replaces the first,
// hence b alone. Serializing 1000 strings of 100000 letters, 100 million in all, must fail with an
// error that pcall can catch, and so must storing them one by one.
TEST_F(Flowcharts, RunLuaAndReadWhatItReturns) {
    // Returned numbers are cut towards zero for an integer, and text gives 0. With
    // waitUntilFinished off, [b] is written first and the script then overwrites the trace with a.
    // Slot 2 and key k share the entry 2:k, so 5 plus bit32.band(6, 3), which is 2, gives 7.
    // DeleteAll spares corvane_player but not k, hence 10. In Lua only nil and false fail a
    // condition, so 0 takes the LuaElseIf.
    Case cases[] = {
        {R"(<ExecuteLua luaScript="return -3.9" returnVariable="@n"/>[{$n}])", "-3"},
        {R"(<ExecuteLua luaScript="return 'text'" returnVariable="@n"/>[{$n}])", "0"},
        {R"-(<ExecuteLua luaScript="return factory.vector3(1, 2, 3)" returnVariable="@v"/>[{$v}])-", "1 2 3"},
        {R"-(<ExecuteLua luaScript="wait(0.1) flowchart:SetStringVariable('trace', 'a')"/>[b])-", "ab"},
        {R"-(<ExecuteLua luaScript="wait(0.1) flowchart:SetStringVariable('trace', 'a')" waitUntilFinished="false"/>[b])-", "a"},
        {R"-(<ExecuteLua luaScript="prefs.SetInt(2, 'k', 5) hero = playerprefs.GetInt('2:k') + bit32.band(6, 3)"/>[{$hero}])-", "7"},
        {R"-(<ExecuteLua luaScript="playerprefs.SetInt('corvane_player', 1) playerprefs.SetInt('k', 1) prefs.DeleteAll()
                hero = playerprefs.GetInt('corvane_player') .. playerprefs.GetInt('k')"/>[{$hero}])-",
         "10"},
        {R"-(<ExecuteLua luaScript="return json.parse(json.serialize({a = {b = 'c'}})).a.b" returnVariable="@trace"/>)-", "c"},
        {R"(<LuaIf luaCompareString="nil"/>[a]<LuaElseIf luaCompareString="0"/>[b]<Else/>[c]<End/>)", "b"},
        {"<LuaIf/>[a]<End/>", "a"},
        {R"-(<ExecuteLua luaScript="return os.date('!%F %H:%M', 951827400)" returnVariable="@trace"/>)-", "2000-02-29 12:30"},
        {R"-(<ExecuteLua luaScript="return os.time(os.date('*t', 951827400))" returnVariable="@n"/>[{$n}])-", "951827400"},
        {R"-(<LuaIf luaCompareString="pcall(os.date, '%99999d')"/>[a]<End/>[b])-", "b"},
        {R"-(<ExecuteLua luaScript="local steps, ending = 0
                local task = luaenvironment:RunTask(function() while true do steps = steps + 1 coroutine.yield() end end)
                task:OnFinished(function(stopped) ending = stopped end)
                while steps ~= 2 do coroutine.yield() end
                task:Pause() wait(0.05) task:Stop()
                while ending == nil do coroutine.yield() end
                return steps .. tostring(ending)" returnVariable="@trace"/>)-",
         "2true"},
        {R"-(<ExecuteLua luaScript="local heard, task = '', luaenvironment:RunTask(function() end)
                task:OnFinished(function() heard = heard .. 'a' end)
                task:OnFinished(function() heard = heard .. 'b' end)
                wait(0.1) return heard" returnVariable="@trace"/>)-",
         "b"},
        {R"-(<ExecuteLua luaScript="local long, many, stored = ('x'):rep(100000), {}, 0
                for i = 1, 1000 do table.insert(many, long) end
                while stored ~= 1000 and pcall(playerprefs.SetString, 'k' .. stored, long) do stored = stored + 1 end
                return tostring(pcall(json.serialize, many)) .. tostring(stored == 1000)" returnVariable="@trace"/>)-",
         "falsefalse"},
        {R"-(<LuaIf luaCompareString="pcall(os.time, print) or pcall(os.time, {}) or pcall(os.date, '%c', 1e300) or pcall(json.serialize)
                or pcall(luaenvironment.RunTask, luaenvironment, 7)"/>[a]<End/>[b])-",
         "b"},
    };
    for (const Case& c : cases) {
        Start(c.commands);
        Play(0.3);
        EXPECT_EQ(Trace(), c.trace) << c.commands;
    }
    EXPECT_EQ(Complaints(), "");
}

TEST_F(Flowcharts, ALoopThatStartsEndlessTasksDoesNotHoldUpAFrame) {
    Start(R"-(<ExecuteLua luaScript="begun = 0
        while true do luaenvironment:RunTask(function() begun = begun + 1 while true do end end) end"/>
        <WaitFrames frameCount="2"/>[{$begun}])-");
    Frames(3);
    EXPECT_THAT(Complaints(), testing::HasSubstr("too many tasks are running"));
    EXPECT_LT(std::stoi(Trace()), 100) << "the tasks share the frame's budget";
}

TEST_F(Flowcharts, AFaultyScriptIsLoggedAndTheBlockGoesOn) {
    // The LuaIf condition raises an error as well; it counts as false, so [c] is skipped.
    Start(
        R"-(<ExecuteLua luaScript="if"/>[a]<ExecuteLua luaScript="error('oh')"/>[b]<LuaIf luaCompareString="io.open('x')"/>[c]<End/>[d])-");
    EXPECT_EQ(Trace(), "abd");
    EXPECT_THAT(Complaints(), testing::HasSubstr("Failed to create Lua function from Lua string"));
    // The place is named by flowchart, block, command type and index, then the line in the script.
    // The call of error stands at index 2, after the first script and [a].
    EXPECT_THAT(Complaints(), testing::HasSubstr("Flowchart.Main.ExecuteLua #2:1: oh\n1: error('oh')\n"));
}

TEST_F(Flowcharts, TheStoryScriptRunsBlocksOfItsBoundFlowchart) {
    Load("<Wait/>[a]", R"-(<Block blockName="Second">[b]</Block>
        <LuaScript name="Script" luaScript="runblock(story.chart, 'Main') runblock(story.chart, 'Second')">
        <LuaBindings tableName="story"><boundObjects key="chart" obj="@flowchart"/></LuaBindings></LuaScript>)-");
    // Load does not run the blocks, so the script is started by hand. runblock waits until Main
    // has ended, its wait included, or b would come before a.
    Child("Script").Get<LuaScript>()->OnExecute();
    Play(1.2);
    EXPECT_EQ(Trace(), "ab");
}

TEST_F(Flowcharts, TheStoreOutlivesItsEnvironment) {
    const char* scene = R"(<LuaEnvironment name="Lua"><LuaUtils/></LuaEnvironment><LuaStore name="Store"/>)";
    Start(R"(<ExecuteLua luaScript="narvo.store.bag = {coins = 3}"/>)", scene);
    // The second story brings a new environment, so the bag can only come from the store.
    Start(R"(<ExecuteLua luaScript="return narvo.store.bag.coins" returnVariable="@n"/>[{$n}])", scene);
    EXPECT_EQ(Trace(), "3");
}

TEST(StoryTexts, EscapeCellsAndReadColours) {
    EXPECT_EQ(CSVSupport::Escape("a\nb"), "a\\nb");
    EXPECT_EQ(CSVSupport::Escape("say \"hi\", you"), "\"say \"\"hi\"\", you\"");
    EXPECT_EQ(CSVSupport::Unescape("\"say \"\"hi\"\",\\nyou\""), "say \"hi\",\nyou");
    // Each digit of the short form is doubled: f becomes FF and the last one, 8, becomes an alpha
    // of 88.
    EXPECT_EQ(StringExtension::ToColor("#f008"), Color(255, 0, 0, 0x88));
    EXPECT_EQ(StringExtension::ToColor("#nothing"), Color());
    EXPECT_THROW(StringExtension::ToInt32("3000000000"), std::invalid_argument);
    EXPECT_EQ(StringFormatter::SplitCamelCase("MoveTo Front"), "Move To Front");
}

} // namespace
} // namespace game::Narvo
