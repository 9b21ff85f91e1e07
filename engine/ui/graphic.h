// The base of everything that draws, and the widgets that fade, clip or order what is below them.
#pragma once
#include "engine/render/sprite.h"
#include "engine/tween/tween.h"
#include "engine/ui/widget.h"

namespace engine {

class Painter;

class Graphic : public Widget {
    COMPONENT(Graphic)
  public:
    Color GetColor() const { return color; }

    void SetColor(Color color);
    void SetAlpha(float alpha);
    // Desaturates the graphic, from 0 to 1, to show that it is disabled. Texts fade instead.
    void SetGrey(float fraction);

    void SetTouchable(bool on) { touchable = on; }

    bool IsTouchable() const { return touchable; }

    Tween FadeTo(float alpha, float seconds, Ease ease = DefaultEase);
    Tween ColorTo(Color color, float seconds, Ease ease = DefaultEase);

  protected:
    friend class Screen;
    friend class Input;
    // Draws into the graphic's own rectangle. It is called again only after Redraw.
    virtual void Draw(Painter& painter) const = 0;

    // Returns whether the graphic can be touched at this point of its rectangle.
    virtual bool Hits(Vec2) const { return true; }

    // Makes the graphic draw itself again in this frame. Its size stays the same.
    void Redraw();

    Color color;
    float grey = 0;
    // Lets the graphic receive touches, which then do not reach what lies below.
    bool touchable = true;
};

// Fades, disables or makes untouchable everything below its object.
class Group : public Widget {
    COMPONENT(Group)
  public:
    float GetAlpha() const { return alpha; }

    void SetAlpha(float alpha);

    void SetInteractable(bool on) { interactable = on; }

    void SetTouchable(bool on) { touchable = on; }

    Tween FadeTo(float alpha, float seconds, Ease ease = DefaultEase);

    float alpha = 1;
    bool interactable = true, touchable = true;

  private:
    void ApplyTo(DrawState& drawState) const override;
};

// Clips everything below its object to the object's rectangle.
class Clip : public Widget {
    COMPONENT(Clip)
  public:
    void SetMask(Sprite mask);

    Edges inset;
    // Also clips to the visible part of this sprite, stretched over the rectangle. Only the innermost mask counts.
    Sprite mask;
    // Makes the mask's brightness decide what is visible, rather than its opacity.
    bool readsGrey = false;

  private:
    void ApplyTo(DrawState& drawState) const override;
};

// Makes its object a layer. A higher order is drawn later and touched first.
class Canvas : public Widget {
    COMPONENT(Canvas)
  public:
    void SetOrder(int order);
    // The order relative to the enclosing canvas.
    int order = 0;
    bool touchable = true;

  private:
    void ApplyTo(DrawState& drawState) const override;
};

// Keeps its object clear of notches and rounded corners.
class SafeArea : public Widget {
    COMPONENT(SafeArea)
  private:
    friend class Screen;
    void OnEnable() override;
};

} // namespace engine
