// A story of 1,000 commands: from its text to its first line, and a frame while that line is typed.
#include "engine/device/window.h"
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "game/scenario/narvo/dialog/writer.h"
#include "game/scenario/scenario_controller.h"
#include "game/ui/canvas/static_canvas.h"
#include "tools/bench/bench.h"

using namespace game;

static std::string LongStory() {
    constexpr int LineCount = 500;
    std::string commands;
    for (int i = 0; i < LineCount; ++i)
        commands += R"(<Portrait display="Show" character="@tovik" portrait="kit/portrait/tovik+smile"/>
            <Say character="@tovik" voiceOverClip="sounds/effects/magic"
                 storyText="Three hours I waited. I cannot feel my legs. Tovik, at your service. My card..."/>)";
    return Format(R"xml(<Use name="bench" template="Story/Scene">
        <Edit path="Characters"><Narvo::Character name="tovik" ref="tovik" characterType="MAIN"/></Edit>
        <Flowchart name="Flowchart" ref="flowchart"><Block blockName="Start">{0}</Block>
          <Narvo::Localization name="Localization"/>
          <LuaScript name="LuaScript" luaScript="flowchart:ExecuteBlock('Start')">
            <LuaBindings><boundObjects key="flowchart" obj="@flowchart"/></LuaBindings>
          </LuaScript>
        </Flowchart></Use>)xml",
                  commands);
}

// Replaces the open story by this one. Returns the milliseconds until its first line is being typed.
static double OpenStory(Stage& stage, const std::string& xml) {
    // All but the canvas of the popups goes, because the script environment is bound to the last story.
    for (Ref<Object> root : Stage::Roots())
        if (!root->Get<CStaticCanvas>()) root->Destroy();
    stage.Step();
    stage.Step();
    Ref<Object> root;
    double time = Milliseconds([&] {
        root = Template::Read(xml, "bench")->Copy({}, "bench");
        root->InChildren<ScenarioController>()->StartScenario({}, {});
    });
    for (int frames = 0; !root->Find("CustomSayDialog")->Get<Narvo::Writer>()->IsWriting(); ++frames) {
        if (frames == Time::FramesPerSecond) throw std::runtime_error("the story shows no line");
        time += FrameTime(stage);
    }
    return time;
}

static const Bench story("story", [] {
    constexpr int Openings = 5, Frames = 50;
    Window window(1080, 1920, true);
    Stage stage({.content = BUILT_CONTENT "/builtin", .width = 1080, .height = 1920, .draws = true});
    Template::Load("static_canvas")->Copy({}, "static_canvas"); // As in the game. A story asks in every frame whether a popup is open.
    stage.Step();
    std::string xml = LongStory();
    ReportFigure("story.open.ms", Median(Openings, [&] { return OpenStory(stage, xml); }), "ms");
    ReportFigure("story.frame.ms", Median(Frames, [&] { return FrameTime(stage); }), "ms");
});
