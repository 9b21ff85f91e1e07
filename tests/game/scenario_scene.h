// A stage with the scene that all stories share, two characters, and a flowchart written in the test.
#pragma once
#include "engine/input/input.h"
#include "engine/ui/text.h"
#include "game/scenario/narvo/dialog/custom_say_dialog.h"
#include "game/scenario/narvo/dialog/writer.h"
#include "game/scenario/narvo/stage/stage.h"
#include "tests/game/scenario_stage.h"

namespace game::Narvo {

struct StoryScene : StoryStage {
    // Runs the commands as the block Main. They can name @ann, @bob, @left, @right, @camera, @rear, @background and the dialogs.
    // In both texts, [a] is a command that appends "a" to the trace.
    void Begin(const std::string& commands, const std::string& others = "") {
        if (root) root->Destroy();
        Frames(2);
        std::string xml = R"(<Use name="main99_01" template="Story/Scene">
            <Edit path="ScenarioCamera" ref="camera"/><Edit path="ScenarioCamera_bg" ref="rear"/>
            <Edit path="Backgrounds/Background" ref="background"/><Edit path="FullscreenNarrationDialog" ref="caption"/>
            <Edit path="Stage/Character/Positions/left" ref="left"/><Edit path="Stage/Character/Positions/right" ref="right"/>
            <Edit path="Transitions/Dissolve" ref="dissolve"/><Edit path="Transitions/Gradation" ref="wipe"/>
            <Edit path="Characters">
              <Narvo::Character name="ann" ref="ann" nameText="Ann" characterType="MAIN" portraits="icons/star|icons/heart"/>
              <Narvo::Character name="bob" ref="bob" characterType="MAIN" portraits="icons/star"/>
            </Edit>
            <Flowchart name="Flowchart"><StringVariable ref="trace" key="trace"/><Block ref="main" blockName="Main">)" +
                          commands + "</Block>" + others + "</Flowchart></Use>";
        ReplaceAll(xml, "[", R"(<SetVariable variable="@trace" stringData="{$trace})");
        ReplaceAll(xml, "]", R"("/>)");
        root = Template::Read(xml, "story")->Copy({}, "main99_01");
        flowchart = root->Find("Flowchart")->Get<Flowchart>();
        Frames(1);
        flowchart->ExecuteBlock("Main");
    }

    void Tap(Vec2 place = {}) {
        Input::Down(0, place);
        Frames(1);
        Input::Up(0, place);
        Frames(3);
    }

    Object& At(const char* path) const { return *root->Find(path); }

    Character& Actor(const std::string& name) const { return *root->Find("Characters/" + name)->Get<Character>(); }

    CustomSayDialog& Dialog() const { return *At("CustomSayDialog").Get<CustomSayDialog>(); }

    std::string Line() const { return Dialog().storyText->GetText(); }

    Ref<Object> root;
};

} // namespace game::Narvo
