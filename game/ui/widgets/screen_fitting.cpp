// Components that fit their object to the screen or to another object. Only layouts name them.
#include "engine/core/describe.h"
#include "engine/ui/list_view.h"
#include "engine/ui/screen.h"
#include "game/app/system/sys_defines.h"
#include <algorithm>
#include <utility>

namespace game {
using namespace engine;

// Scales its object up on screens that are taller than 9:16, so that it still reaches their ends.
class AutoReSize : public Component {
    COMPONENT(AutoReSize)
  private:
    void OnWake() override;

    void OnEnable() override { SetSize(); }

    void SetSize();
    Vec3 _oldScale;
};

DESCRIBE(AutoReSize, Component);

void AutoReSize::OnWake() { _oldScale = GetObject().GetPlacement().scale; }

void AutoReSize::SetSize() {
    Rect screen = Screen::Space();
    float taller = std::max(1.f, CSysDefines::ResolutionRatio * screen.height / screen.width);
    GetObject().SetScale({_oldScale.x * taller, _oldScale.y * taller, 1});
}

// Fills its parent, but ends below the last row of a list that is not full.
class ListGround : public Component {
    COMPONENT(ListGround)
  private:
    void OnFrame() override;

    Ref<ListView> list;
    // The height below the rows that the ground leaves out.
    float unused = 0;
};

DESCRIBE(ListGround, Component, FIELD(list));

void ListGround::OnFrame() {
    float room = list->GetObject().GetSize().y;
    float unusedNow = list->GetCount() > 0 ? std::max(0.f, room - list->GetHeight()) : 0; // An empty list shows its notice there.
    if (std::exchange(unused, unusedNow) != unusedNow) GetObject().FillParent({.bottom = unusedNow});
}

// Gives its object the size of the target.
class SizeFit3DMaskScript : public Component {
    COMPONENT(SizeFit3DMaskScript)
  private:
    void OnStart() override;
    Ref<Object> target;
};

DESCRIBE(SizeFit3DMaskScript, Component, FIELD(target));

void SizeFit3DMaskScript::OnStart() {
    if (target) GetObject().SetSize(target->GetPlacement().size);
}

// Puts its object's lower edge on the viewport's pivot.
class TopArea3DMaskScript : public Component {
    COMPONENT(TopArea3DMaskScript)
  private:
    void OnEnable() override;
    Ref<Object> ViewportObject;
};

DESCRIBE(TopArea3DMaskScript, Component, FIELD(ViewportObject));

void TopArea3DMaskScript::OnEnable() {
    Placement place = GetObject().GetPlacement();
    place.position.y = ViewportObject->GetPlacement().position.y + place.scale.y / 2;
    GetObject().Place(place);
}

} // namespace game
