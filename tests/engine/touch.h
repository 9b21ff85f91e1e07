// What tests of fingers and lists share: a stage with plates to touch.
#pragma once
#include "engine/input/input.h"
#include "engine/ui/graphic.h"
#include <gtest/gtest.h>

namespace engine {

class Plate : public Graphic { // can be touched, draws nothing
    COMPONENT(Plate)
  private:
    void Draw(Painter&) const override {}
};

struct Touching : testing::Test {
    Stage stage;

    static Ref<Object> MakePlate(const char* name, Vec2 place, Vec2 size, Ref<Object> parent = {}) {
        Ref<Object> plate = Object::Create(name, parent);
        plate->SetPosition(place);
        plate->SetSize(size);
        plate->Add<Plate>();
        return plate;
    }

    void Steps(int frames) {
        while (frames--) stage.Step();
    }

    void Tap(Vec2 place) {
        Input::Down(0, place);
        Input::Up(0, place);
        stage.Step();
    }

    void Drag(Vec2 from, Vec2 to, int frames = 5, int rest = 5) { // the finger rests before it lifts, or throws
        Input::Down(0, from);
        stage.Step();
        for (int i = 1; i <= frames; ++i) {
            Input::Move(0, from + (to - from) * (float(i) / float(frames)));
            stage.Step();
        }
        Steps(rest);
        Input::Up(0, to);
        stage.Step();
    }
};

} // namespace engine
