/*
 * Holds the behaviour of three independent widgets. The level panel follows the player's observed
 * values, a tab switches itself and its siblings, and the last one starts a group of fades.
 */
#include "game/quests/screens/achieve_widgets.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/player/state/player.h"
#include "game/ui/feedback/fade_in.h"

namespace game {

DESCRIBE(AchieveInfoUI, Component, FIELD(_level, "Level"), FIELD(_gauge, "Gauge"), METHOD(Open), METHOD(Close));
DESCRIBE(AchieveCategoryTab, Component, FIELD(_newIcon, "icon_New"), FIELD(_selectedBG, "TabBG"), FIELD(_selectedText, "SelectedText"),
         FIELD(_unSelectedText, "UnSelectedText"));
DESCRIBE(AchievePopup, Component, FIELD(_fadeObj), METHOD(FadeAnim));

void AchieveInfoUI::OnWake() {
    const CPlayer& player = CPlayer::Instance();
    player.AchieveLevel.Bind(this, &Self::SetMedalValue);
    // Experience and its maximum share one handler, because the gauge shows their ratio and must
    // change with either.
    player.AchieveExp.Bind(this, &Self::SetSliderValue);
    player.AchieveMaxExp.Bind(this, &Self::SetSliderValue);
}

// Refreshes both displays on opening, without waiting for the next change of a value.
void AchieveInfoUI::Open() {
    SetActive(true);
    SetSliderValue();
    SetMedalValue();
}

void AchieveInfoUI::SetSliderValue() {
    const CPlayer& player = CPlayer::Instance();
    // 30 of 120 fills a quarter of the gauge. A maximum of 0 gives an empty one.
    _gauge->SetFill(DivideOrZero(float(player.AchieveExp), float(player.AchieveMaxExp)));
}

void AchieveInfoUI::SetMedalValue() { _level->SetText(Format("Lv.{0}", long(CPlayer::Instance().AchieveLevel))); }

void AchieveCategoryTab::OnWake() { GetObject().Get<Button>()->Bind(this, &Self::Select); }

// Siblings are found by their fixed object names, and names missing from the layout are skipped.
// Tapping "GoldTab" turns that tab on and the others off. A tab with another name would turn all
// five off.
void AchieveCategoryTab::Select() {
    for (const char* name : {"AllTab", "PlatinumTab", "GoldTab", "SilverTab", "BronzeTab"})
        if (Ref<Object> tab = GetObject().Parent().Find(name)) tab->Get<AchieveCategoryTab>()->SetBG(name == GetObject().GetName());
}

void AchieveCategoryTab::SetBG(bool isActive) {
    _selectedBG->SetActive(isActive);
    _selectedText->SetActive(isActive);
    _unSelectedText->SetActive(!isActive);
}

void AchieveCategoryTab::SetNewIcon(bool isActive) { _newIcon->SetActive(isActive); }

void AchievePopup::FadeAnim() {
    for (Ref<FadeIn> fade : _fadeObj) fade->StartFadeAnim();
}

} // namespace game
