// Ways to show a widget of a screen above a tutorial's dim layer.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include <optional>

namespace engine {
class Button;
} // namespace engine

namespace game {
using namespace engine;

// Says what a tap on a lifted widget does.
enum class Taps {
    PassThrough, // It reaches the dim layer below.
    WatchedOnly, // NextTap reports it, and the widget's own buttons do nothing.
    Own, // The widget's own handler runs, and then NextTap reports it.
};

// Keeps a widget on an overlay, at its place on the screen. The gap in its layout stays open, and it returns there with the guard's end.
class LiftedWidget {
  public:
    [[nodiscard]] LiftedWidget(Ref<Object> widget, Ref<Object> onto, Taps taps = Taps::PassThrough);
    LiftedWidget(const LiftedWidget&) = delete;
    ~LiftedWidget();

    // Puts a light plate behind the widget, for one that was drawn for a light ground.
    void ShowPlate();

  private:
    // What a button does when it is not muted.
    struct MutedButton {
        Ref<Button> button;
        Handler onClick;
        std::string sound, method;
    };

    Ref<Object> holder;
    std::vector<MutedButton> mutedButtons;
    std::optional<Lifted> lifted;
};

// Keeps a widget transparent for as long as the guard lives.
class TransparentWidget {
  public:
    [[nodiscard]] explicit TransparentWidget(Ref<Object> widget);
    TransparentWidget(const TransparentWidget&) = delete;
    ~TransparentWidget();

  private:
    Ref<Object> widget;
};

// Places a copy of a widget on an overlay, where the widget is. The copy's animators stand still, and taps pass through it.
Ref<Object> CopyInPlace(Ref<Object> widget, Ref<Object> onto);

// Surrounds a widget with a glow effect for as long as the guard lives.
class Glow {
  public:
    static constexpr const char* UsualEffect = "UI/Tutorial/Kit/Glow";

    [[nodiscard]] explicit Glow(Ref<Object> widget, const char* effectPath = UsualEffect);
    Glow(const Glow&) = delete;
    ~Glow();

  private:
    Ref<Object> effect;
};

// Returns the object's rectangle in the screen's canvas units.
Rect WorldRectOf(const Object& object);

} // namespace game
