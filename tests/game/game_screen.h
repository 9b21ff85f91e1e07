// A game whose canvas stands: what tests of popups and of what shows them have in common.
#pragma once
#include "engine/core/stage.h"
#include "engine/scene/template.h"
#include "game/ui/canvas/static_canvas.h"
#include <gtest/gtest.h>

namespace game {

struct GameScreen : testing::Test {
    explicit GameScreen(StageSettings settings = {.content = "content"}) : stage(std::move(settings)) {
        canvas = Template::Load("static_canvas")->Copy({}, "static_canvas")->Get<CStaticCanvas>();
        stage.Step();
    }

    void Play(double seconds) {
        for (double end = Time::Real() + seconds; Time::Real() < end;) stage.Step();
    }

    Stage stage;
    Ref<CStaticCanvas> canvas;
};

} // namespace game
