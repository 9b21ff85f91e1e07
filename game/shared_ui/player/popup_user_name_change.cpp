/*
 * Lets the player type a new name and confirm it, or offers the shop. The ticket count is read
 * once on waking, and isHaveChangeTicket then decides what the OK button does. With a ticket,
 * Confirm goes through AskAndSave to the profile's SaveUserName; without one it goes to OfferShop.
 * Both ask the player before acting.
 */
#include "game/shared_ui/player/popup_user_name_change.h"
#include "engine/scene/styles.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/player.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupUserNameChange::Kind = POPUP_TYPE::USERINFO_USERNAME_CHANGE;
DESCRIBE(PopupUserNameChange, Popup, FIELD(haveChangeCount, "Box/Ticket/Count"), FIELD(btn_Shop, "Box/Ticket/Shop"),
         FIELD(text_CurName, "Box/Now/Name"), FIELD(text_CurNameByte, "Box/Now/Length"), FIELD(input_NextName, "Box/Next/Input"),
         FIELD(text_NextNameByte, "Box/Next/Length"), FIELD(btn_Ok, "Box/Buttons/Ok"), FIELD(btn_Back, "Box/Buttons/Back"));

static constexpr int LeastLength = 2;
// The item table's categories for tickets that change the nickname.
static constexpr int TicketType = 4, TicketSubType = 1;

void PopupUserNameChange::OnWake() {
    const std::string& name = CPlayer::Instance().NickName;
    text_CurName->SetPlayerText(name);
    text_CurNameByte->SetText(std::to_string(Length(name)));
    int tickets = CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, 0, TicketType, TicketSubType);
    isHaveChangeTicket = tickets > 0;
    haveChangeCount->SetText(std::to_string(tickets));
    if (!isHaveChangeTicket) haveChangeCount->SetColor(StyleColor("shortage"));
    input_NextName->typed.Bind(this, &PopupUserNameChange::OnNameTyped);
    btn_Ok->SetInteractable(!isHaveChangeTicket); // Without a ticket it leads to the shop.
    btn_Ok->Bind(this, &PopupUserNameChange::Confirm);
    btn_Back->Bind(this, &PopupUserNameChange::OnBackKeyPress);
    btn_Shop->Bind(this, [this] { return OfferShop(isHaveChangeTicket ? "nickname_popup_3" : "nickname_popup_4"); });
}

// The guard shows the profile again when this popup is destroyed, whichever way it was closed.
void PopupUserNameChange::Init(Ref<PopupUserInfoProfile> parent) { parentHidden.emplace(parent); }

void PopupUserNameChange::OnNameTyped(std::string name) {
    int length = Length(name);
    text_NextNameByte->SetText(std::to_string(length));
    bool isLongEnough = length >= LeastLength;
    // Without a ticket the button starts enabled, and a first single letter must not disable the
    // way to the shop. So "a" changes nothing, "ab" enables the button, and going back to "a"
    // disables it.
    if (isLongEnough || wasLongEnough) btn_Ok->SetInteractable(isLongEnough);
    wasLongEnough = isLongEnough;
}

// Not a coroutine itself: the sound plays at once, and the chosen task is handed to the caller.
Async<> PopupUserNameChange::Confirm() {
    CSoundManager::PlayEffect(isHaveChangeTicket ? SE_BTN_OK : SE_BTN_None);
    if (!isHaveChangeTicket) return OfferShop("nickname_popup_4");
    return AskAndSave();
}

Async<> PopupUserNameChange::AskAndSave() {
    // Copied before the question is asked, so the name that is saved is the one that was in the
    // field when OK was pressed.
    std::string name = input_NextName->GetText();
    if (Length(name) < LeastLength) co_return;
    auto question =
        CPopupManager::ShowTitleNotice("Common_Info_Push", "nickname_popup_2", ButtonLayOutType::TWO, "Common_Cancel", "Common_OK");
    // A successful save removes this popup, so no member may be used after this call.
    if (co_await question->Confirmed()) co_await PopupUserInfoProfile::SaveUserName(name);
}

// Static, and with its own copy of the message, because it goes on after RemoveAllPopup has taken
// away the popup that started it.
Async<> PopupUserNameChange::OfferShop(std::string message) {
    auto offer = CPopupManager::ShowTitleNotice("Common_Info_Push", message, ButtonLayOutType::TWO, "Common_Cancel", "Common_OK");
    if (!co_await offer->Confirmed()) co_return;
    CPopupManager::RemoveAllPopup();
    GoToTicketShop();
}

} // namespace game
