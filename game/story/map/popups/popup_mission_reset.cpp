/*
 * Shows the price of a reset beside the player's two gem balances, and closes with the confirming
 * answer when the gems suffice. SetData must come before a tap on Ok, because it stores the price
 * that Confirm checks. When gems are short, Confirm offers more and leaves the popup open, so the
 * player can tap Ok again.
 */
#include "game/story/map/popups/popup_mission_reset.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

const POPUP_TYPE Popup_MissionReset::Kind = POPUP_TYPE::SCENARIOMISSION_RESET;
DESCRIBE(Popup_MissionReset, Popup, FIELD(titleText, "Box/Question"), FIELD(PriceText, "Box/Price/Text"),
         FIELD(payGemText, "Box/Balances/Paid/Count"), FIELD(freeGemText, "Box/Balances/Free/Count"), FIELD(guideText, "Box/Guide"),
         FIELD(btnClose, "Box/CloseBtn"), FIELD(btnOk, "Box/Ok"));

void Popup_MissionReset::OnStart() {
    btnClose->Bind(this, [this] { OnBackKeyPress(); });
    btnOk->Bind(this, &Popup_MissionReset::Confirm);
    IgnoreTapsAtFirst(btnOk->GetObject()); // It may lie over the button that was tapped, and spends crystals.
}

void Popup_MissionReset::SetData(CURRENCY_TYPE type, long cost, int playLimit) {
    NeedCost = cost;
    titleText->SetText(GetStringFormat("MemberStory_UI_010", playLimit));
    // Just the text is held at 0 or more; NeedCost keeps the raw value. A cost of -5 shows 0.
    PriceText->SetNumber(std::max(cost, 0L));
    guideText->SetActive(type == CURRENCY_TYPE::GEM);
    // The player may buy crystals over the popup.
    CPlayer::Instance().Gem_PAY.Bind(this, [this](long count) { payGemText->SetNumber(count); });
    CPlayer::Instance().Gem_FREE.Bind(this, [this](long count) { freeGemText->SetNumber(count); });
}

// An exact balance is enough: 50 gems cover a price of 50.
bool Popup_MissionReset::IsEnableReset() const { return CPlayer::GetStatusValue(PLAYER_STATUS::GEM) >= NeedCost; }

Async<> Popup_MissionReset::Confirm() {
    if (IsEnableReset()) co_return Close(FirstButton);
    co_await OfferCurrencyOverPopups(CURRENCY_TYPE::GEM, NeedCost);
}

} // namespace game
