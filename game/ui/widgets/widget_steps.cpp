#include "game/ui/widgets/widget_steps.h"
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

void ShowShare(Slider& gauge, float share) {
    gauge.SetValue(share);
    if (gauge.fill) gauge.fill->SetActive(share > 0);
}

} // namespace game
