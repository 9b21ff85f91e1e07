// For tests that look at pictures: a stage that draws in a window that nobody sees.
#pragma once
#include "engine/device/window.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include <gtest/gtest.h>

struct Pictures : testing::Test {
    // The window has half the size of the canvas.
    static constexpr int Width = 540, Height = 960;
    engine::Window window{Width, Height, true};
    engine::Stage stage{{.width = Width, .height = Height, .draws = true}};
    engine::Ref<engine::Object> root = engine::Object::Create("root");

    Pictures() { root->FillParent(); }

    template <class W = engine::Image>
    engine::Ref<W> Add(engine::Rect where, engine::Color color = {}, engine::Ref<engine::Object> parent = {}) {
        engine::Ref<engine::Object> object = engine::Object::Create("image", parent ? parent : root);
        object->Place({.position = where.Center(), .size = {where.width, where.height}});
        return object->Add<W>([color](W& widget) { widget.SetColor(color); });
    }

    engine::Color At(engine::Vec2 place) { // of the last frame, in canvas units
        engine::Pixels frame = engine::Screen::Read();
        engine::Vec2 pixel = engine::Screen::ToPixels(place);
        const unsigned char* p = &frame.rgba[(int(pixel.y) * size_t(frame.width) + int(pixel.x)) * 4];
        return {p[0], p[1], p[2], p[3]};
    }
};
