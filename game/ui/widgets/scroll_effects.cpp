// Components that change a scroll view's look with its content or position. Only layouts name them.
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/widgets/rect_transform_extensions.h"

namespace game {
using namespace engine;

// Shows a gradient while the content is taller than the viewport.
class ToggleScrollGradationImage : public Component {
    COMPONENT(ToggleScrollGradationImage)
  private:
    void OnFrame() override;
    Ref<ScrollView> scroll;
    Ref<Image> gradation;
};

DESCRIBE(ToggleScrollGradationImage, Component, FIELD(scroll), FIELD(gradation));

void ToggleScrollGradationImage::OnFrame() { gradation->SetEnabled(scroll->content->GetSize().y > scroll->GetObject().GetSize().y); }

// Raises the viewport's lower edge by up to changeValue as the list scrolls to its end.
class ChangeScrollViewHeightByScroll : public Component {
    COMPONENT(ChangeScrollViewHeightByScroll)
  private:
    void OnStart() override;
    void OnScroll();
    float changeValue = 190;
    float origin = 0; // The lower edge at the start of the list.
    Ref<ScrollView> scroll;
};

DESCRIBE(ChangeScrollViewHeightByScroll, Component, FIELD(changeValue), FIELD(scroll, "."));

void ChangeScrollViewHeightByScroll::OnStart() {
    const Placement& place = GetObject().GetPlacement();
    origin = place.position.y - place.size.y * place.pivot.y;
    scroll->scrolled.Bind(this, &Self::OnScroll);
}

void ChangeScrollViewHeightByScroll::OnScroll() {
    float part = scroll->y ? scroll->GetNormalizedOffset().y : scroll->GetNormalizedOffset().x;
    RectTransformExtensions::SetBottom(ObjectRef(), origin + changeValue * part);
}

} // namespace game
