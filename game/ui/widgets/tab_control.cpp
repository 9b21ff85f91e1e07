#include "game/ui/widgets/tab_control.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include <algorithm>

namespace game {

DESCRIBE(TabControl, SimpleContainer, FIELD(LeftButton), FIELD(RightButton), FIELD(HideNextPrevButton), FIELD(TabSoundId));
DESCRIBE(TabController, TabControl);

void TabControl::OnWake() {
    SimpleContainer::OnWake();
    if (LeftButton) LeftButton->Bind(this, [this] { Select(CurrentIndex - 1); });
    if (RightButton) RightButton->Bind(this, [this] { Select(CurrentIndex + 1); });
    for (Ref<Object> tab : ContentContainer->Children()) AddItem(tab);
    ShowArrows();
}
void TabControl::Init() {
    SimpleContainer::Init();
    CurrentIndex = -1;
    ShowArrows();
}
void TabControl::AddItem(Ref<Object> tab) {
    int index = int(ObjectList.size());
    SimpleContainer::AddItem(tab);
    tab->Get<Button>()->Bind(this, [this, index] { OnTab(index); });
    tab->Get<Button>()->SetOn(false);
    ShowArrows();
}
void TabControl::OnTab(int index) {
    if (index == CurrentIndex) return;
    if (TabSoundId != SoundEffectType::NONE) CSoundManager::PlayEffect(TabSoundId);
    Select(index);
}
void TabControl::Select(int index) {
    if (index == CurrentIndex || index < 0 || index >= int(ObjectList.size())) return;
    for (int i = 0; i < int(ObjectList.size()); ++i) ObjectList[i]->Get<Button>()->SetOn(i == index);
    CurrentIndex = index;
    ShowArrows();
}
void TabControl::SelectNext(bool isReverse) {
    if (CurrentIndex + 1 < int(ObjectList.size())) Select(CurrentIndex + 1);
    else if (isReverse) Select(0);
}
void TabControl::ShowArrows() {
    if (!HideNextPrevButton) return;
    if (LeftButton) LeftButton->SetActive(CurrentIndex > 0);
    if (RightButton) RightButton->SetActive(CurrentIndex + 1 < int(ObjectList.size()));
}

void TabController::OnWake() {
    if (TabSoundId == SoundEffectType::NONE) TabSoundId = SE_BTN_Tab;
    TabControl::OnWake();
    Select(0);
}
void TabController::SetTabName(const std::vector<std::string>& keys) {
    for (size_t i = 0; i < std::min(keys.size(), ObjectList.size()); ++i)
        for (Ref<Text> name : ObjectList[i]->AllInChildren<Text>(true)) name->SetText(GetString(keys[i]));
}

} // namespace game
