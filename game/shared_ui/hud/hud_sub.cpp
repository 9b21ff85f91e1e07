/*
 * Runs the header form that has a title and a back button, on top of the amounts from HUDValues.
 * ShowLayout sets up the whole strip. HideLayout takes away the currencies and, if asked, the
 * background, but leaves the title and the back button as they are.
 */
#include "game/shared_ui/hud/hud_sub.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/player.h"
#include "game/shared_ui/hud/hud_currency.h"

namespace game {

DESCRIBE(HUDSub, HUDValues, FIELD(TopBg, "TopBg"), FIELD(BackButton, "Bottom/BackButton"), FIELD(ContentTitle, "ContentTitle"));

static bool IsOnMap() { return CSharedParameter::Instance().CurrentContents == CONTENTS_TYPE::MAINSTREAM_MAP; }

void HUDSub::OnWake() {
    // Without this call the maximum of action points and the charge time would stay unbound.
    HUDValues::OnWake();
    BackButton->Bind(this, [] { NavigationManager::BackEventProcess(); }, ShortRest);
    // Must be read before the binding below, because OnTutorialStep compares the step with it.
    mainlobbyTutorialNumber = NavigationManager::StepThatOpensLobby();
    CPlayer::Instance().TutorialStep.Bind(this, &Self::OnTutorialStep);
}

// The way back.

void HUDSub::OnTutorialStep(long step) {
    if (!IsOnMap()) BackButton->SetActive(step >= mainlobbyTutorialNumber);
}

void HUDSub::ShowBackButtons() { BackButton->SetActive(true); }

void HUDSub::HideBackButtons() { BackButton->SetActive(false); }

Ref<Object> HUDSub::trBackButton() const { return BackButton->ObjectRef(); }

// The strip at the top.

void HUDSub::ShowLayout(std::string_view subtitlekey) {
    // Away from the map the button always shows. On the map, with mainlobbyTutorialNumber at 5,
    // step 4 hides it and step 5 shows it.
    BackButton->SetActive(!IsOnMap() || CPlayer::Instance().TutorialStep >= mainlobbyTutorialNumber);
    SetActiveCurrencies(true);
    TopBg->SetActive(true);
    // An empty key changes neither the text nor whether the title is visible.
    if (!subtitlekey.empty()) ShowContentTitle(subtitlekey);
}

void HUDSub::HideLayout(bool isTopBg) {
    TopBg->SetActive(isTopBg);
    SetActiveCurrencies(false);
}

void HUDSub::SetActiveCurrencies(bool isOn) {
    for (Ref<HUDCurrency> currency : {AP, Gold, Cash}) currency->SetActive(isOn);
}

void HUDSub::ShowContentTitle(std::string_view key) {
    ContentTitle->SetText(GetString(key));
    ContentTitle->SetActive(true);
}

void HUDSub::SetActiveContentTitle(bool isOn) { ContentTitle->SetActive(isOn); }

void HUDSub::ChangeTitleColor(Color color) {
    constexpr int MiddleGrey = 128;
    // Uses the plain mean of the three channels. For 200, 100 and 60 it is 120, so the colour
    // counts as dark and gets the "paper" outline; a mean of exactly 128 counts as light.
    bool isDark = (color.r + color.g + color.b) / 3 < MiddleGrey;
    ContentTitle->outline = StyleColor(isDark ? "paper" : "night");
    ContentTitle->SetColor(color);
    BackButton->Find<Image>("Icon")->SetColor(color);
    // The icon takes the title's colour, so the button behind it takes the contrasting one, as the
    // outline does.
    BackButton->GetObject().Get<Image>()->SetColor(StyleColor(isDark ? "paper" : "night"));
}

} // namespace game
