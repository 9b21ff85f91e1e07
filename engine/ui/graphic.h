// What can be seen: text, pictures and whatever else draws.
#pragma once
#include "engine/anim/tween.h"
#include "engine/render/sprite.h"
#include "engine/ui/widget.h"

namespace engine {

class Painter;

class Graphic : public Widget {
    COMPONENT(Graphic)
  public:
    Color GetColor() const { return color; }

    void SetColor(Color color);
    void SetAlpha(float alpha);
    void SetGrey(float part); // 0 to 1: the look of what is switched off; words fade

    void SetTouchable(bool on) { touchable = on; }

    bool IsTouchable() const { return touchable; }

    Tween FadeTo(float alpha, float seconds, Ease ease = UsualEase);
    Tween ColorTo(Color color, float seconds, Ease ease = UsualEase);

  protected:
    friend class Screen;
    friend class Input;
    virtual void Draw(Painter& painter) const = 0; // into its own rectangle; again only after Changed

    virtual bool Hits(Vec2) const { return true; } // a point inside the rectangle

    void Changed(); // another look, the same size

    Color color;
    float grey = 0;
    bool touchable = true; // what lies below it gets no touch
};

class Group : public Widget { // fades, switches off or makes untouchable all that is below
    COMPONENT(Group)
  public:
    float GetAlpha() const { return alpha; }

    void SetAlpha(float alpha);

    void SetInteractable(bool on) { interactable = on; }

    void SetTouchable(bool on) { touchable = on; }

    Tween FadeTo(float alpha, float seconds, Ease ease = UsualEase);

    float alpha = 1;
    bool interactable = true, touchable = true;

  private:
    void Surround(Standing& standing) const override;
};

class Clip : public Widget { // what is below shows only inside this rectangle
    COMPONENT(Clip)
  public:
    Edges inset;
    Sprite mask; // and only where this can be seen, stretched over it; the innermost counts

  private:
    void Surround(Standing& standing) const override;
};

class Canvas : public Widget { // a layer of its own: the higher order is drawn later and touched first
    COMPONENT(Canvas)
  public:
    void SetOrder(int order);
    int order = 0; // over and above that of the canvas around it
    bool touchable = true;

  private:
    void Surround(Standing& standing) const override;
};

class SafeArea : public Widget { // keeps its object out of notches and rounded corners
    COMPONENT(SafeArea)
  private:
    friend class Screen;
    void OnEnable() override;
};

} // namespace engine
