#include "game/ui/widgets/widget_steps.h"
#include "engine/anim/stored_tween.h"
#include "engine/ui/graphic.h"
#include "engine/ui/list_view.h"
#include "engine/ui/slider.h"

namespace game {

void ShowOnly(const std::vector<Ref<Object>>& objects, int index) {
    for (int i = 0; i < std::ssize(objects); ++i) objects[i]->SetActive(i == index);
}

void ShowFirst(const std::vector<Ref<Object>>& objects, int count) {
    for (int i = 0; i < std::ssize(objects); ++i) objects[i]->SetActive(i < count);
}

void RestartEffect(Ref<Object> effect) {
    if (!effect) return;
    effect->SetActive(false);
    effect->SetActive(true);
}

void PlayTweens(Ref<Object> object, bool isForwards) {
    for (Ref<StoredTween> tween : StoredTween::On(*object)) {
        if (isForwards) tween->Forwards();
        else tween->Backwards();
    }
}

void RewindTweens(Ref<Object> object) { PlayTweens(object, false); }

// Makes its object and all below it ignore taps for a moment.
class UnwantedTapGuard : public Component {
    COMPONENT(UnwantedTapGuard)
  public:
    // Ignores taps from now on. What is left of the last moment does not count.
    void Restart() {
        GetObject().GetOrAdd<Group>()->SetInteractable(false);
        acceptance = AcceptTapsLater();
        acceptance.Begin();
    }

  private:
    Async<> AcceptTapsLater() {
        constexpr double UnwantedTapSeconds = 0.6; // A meant tap takes longer, since what has appeared must be seen first.
        co_await RealSeconds(UnwantedTapSeconds);
        GetObject().Get<Group>()->SetInteractable(true);
    }

    Async<> acceptance; // not a Routine: it goes on while the object is hidden
};

DESCRIBE(UnwantedTapGuard, Component);

void IgnoreTapsAtFirst(Object& object) { object.GetOrAdd<UnwantedTapGuard>()->Restart(); }

void NotifyRowResized(Object& row) {
    Ref<ListView> list = row.InParents<ListView>();
    for (int index = list->FirstShown(); index <= list->LastShown(); ++index)
        if (list->ShownRow(index).Get() == &row) return list->Resized(index);
}

void ShowShare(Slider& gauge, float share) {
    gauge.SetValue(share);
    if (gauge.fill) gauge.fill->SetActive(share > 0);
}

} // namespace game
