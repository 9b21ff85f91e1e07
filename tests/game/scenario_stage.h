// A stage that plays small flowcharts written in the test.
#pragma once
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "game/scenario/narvo/core/flowchart.h"
#include <gtest/gtest.h>

namespace game::Narvo {

struct StoryStage : testing::Test {
    explicit StoryStage(StageSettings settings = {.content = "content"}) : stage(std::move(settings)) {
        engine::Stage::Logged().Bind(&engine::Stage::Get<Host>(), [this](const LogLine& line) {
            if (line.level >= LogLevel::Warning) complaints += line.text + "\n";
        });
    }

    ~StoryStage() override { engine::Stage::Logged().Unbind(&engine::Stage::Get<Host>()); }

    // Replaces the flowchart. It has the variables trace (text), b, n, x and v, and a block Main of the given commands.
    // In both texts, [a] is a command that appends "a" to the trace.
    void Load(std::string commands, std::string others = "") {
        if (flowchart) flowchart->GetObject().Destroy();
        Frames(1);
        std::string xml = R"(<Flowchart name="Flowchart" ref="flowchart"><StringVariable ref="trace" key="trace"/>
            <BooleanVariable ref="b" key="b"/><IntegerVariable ref="n" key="n"/><FloatVariable ref="x" key="x"/><Vector3Variable ref="v" key="v"/>
            <Block ref="main" blockName="Main">)" +
                          commands + "</Block>" + others + "</Flowchart>";
        ReplaceAll(xml, "[", R"(<SetVariable variable="@trace" stringData="{$trace})");
        ReplaceAll(xml, "]", R"("/>)");
        flowchart = Template::Read(xml, "story")->Copy({}, "Flowchart")->Get<Flowchart>();
        main = flowchart->FindBlock("Main");
    }

    void Start(std::string commands, std::string others = "") {
        Load(std::move(commands), std::move(others));
        flowchart->ExecuteBlock(main);
    }

    void Frames(int count) {
        for (int i = 0; i < count; ++i) stage.Step();
    }

    void Play(double seconds) { Frames(int(seconds * Time::FramesPerSecond + 0.5)); }

    std::string Trace() const { return flowchart->GetStringVariable("trace"); }

    // Returns the warnings and errors so far. Log lines arrive with the next frame, so it plays one.
    std::string Complaints() {
        Frames(1);
        return complaints;
    }

    Object& Child(const char* path) const { return *flowchart->GetObject().Find(path); }

    engine::Stage stage;
    Ref<Flowchart> flowchart;
    Ref<Block> main;

  private:
    std::string complaints;
};

} // namespace game::Narvo
