/*
 * Runs the magic shop's screen: its stock, its countdown and its tutorial. Init asks for the
 * current stock, and if that cannot be shown ReqShopOpen has the server open a new one. Both
 * routes end in SetUI, which rebuilds the doors from ShopServData and restarts the timer. The end
 * of the countdown and a sold-out shop lead to ReqShopOpen as well. If that fails,
 * hasOpeningFailed stops the timer from asking again, and the next tap on the timer, a closed door
 * or the open-all button retries.
 */
#include "game/shop/magic/magic_shop_ui.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/common/server_time_mgr.h"
#include "game/common/time_units.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shop/magic/magic_shop_door.h"
#include "game/shop/magic/magic_shop_exceptions.h"
#include "game/shop/magic/popup_shop_magic_reset.h"
#include "game/shop/magic/popup_shop_magic_tutorial.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

using enum CONFIGURE_TYPE;

DESCRIBE(CMagicShopCanvasManager, ICanvasManager, FIELD(ShopUI, "MagicShop"));
DESCRIBE(MagicShopUI, Component, FIELD(objDoor, "Templates/Door"), FIELD(Door, "UI/Door"), FIELD(txtTime, "UI/Top/Time/Text"),
         FIELD(Time, "UI/Top/Time"), FIELD(keyCount, "UI/Top/Money/Text"), FIELD(AllOpen, "UI/BtnOpen"), FIELD(objDim, "UI/BtnOpen/Dim"));

static bool IsTutorialDone() { return TutorialManager::IsCompletedRandomTutorial(SideTutorials::MagicShopInfo); }

static Async<> ReportRenewal() {
    // The popups are removed only after the player has confirmed the notice.
    co_await CPopupManager::ShowOneButton("AnotherStory_Shop_Item_Refresh_Error", "Common_OK")->Answer();
    CPopupManager::RemoveAllPopup();
}

void CMagicShopCanvasManager::Initialize() {
    CSoundManager::PlayBGMSound(SoundLocationType::OST_022);
    // Comes before the HUD check, so the shop loads even without a HUD.
    ShopUI->Init();
    Ref<HUDManager> hud = HUDManager::Instance();
    if (!hud) return;
    hud->ChangeTitleColor(ObjectHelpers::HexToColor("#ffffff"));
    hud->ShowContentTitle("Magic_Shop_Title");
}

void MagicShopUI::Init() {
    if (Ref<Button> back = Find<Button>("UI/Top/BackButton")) back->Bind(this, &Self::OnBackTapped, LongRest);
    if (Ref<Button> inventory = Find<Button>("UI/Top/BtnInven")) inventory->Bind(this, &Self::OnInventoryTapped, LongRest);
    Time->Bind(this, &Self::OnTimerTapped, LongRest);
    AllOpen->Bind(this, &Self::OnOpenAllTapped, LongRest);
    // Cleared before the request, so a failure from an earlier visit does not turn the first tap
    // into a retry.
    hasOpeningFailed = false;
    RunWhileAlive(ReqShopList());
}

void MagicShopUI::OnFrame() {
    // The count is read anew on each frame, so a purchase needs no update of its own here. Without
    // the item it shows 0.
    Ref<CItem> keys = CInventoryManager::GetItem(ITEM_TYPE::NORMAL_ITEM, CDefines::GetConfigureValue(MAGICSHOP_PRICE_ID));
    keyCount->SetNumber(keys ? keys->ItemCount : 0);
}

// The buttons.

void MagicShopUI::OnBackTapped() { NavigationManager::BackEventFromContent(); }

void MagicShopUI::OnInventoryTapped() { ShopPopups::ShowShopMagicItemInventory(); }

void MagicShopUI::OnTimerTapped() {
    // After a failed opening there is no stock worth refreshing for a price, so the tap retries
    // instead.
    if (hasOpeningFailed) RetryFailedOpening();
    else ShopPopups::ShowMagicShopReset(ShopServData.now, ShopServData.reset_time)->OkButton->Bind(this, &Self::CheckAndResetBuy, LongRest);
}

void MagicShopUI::OnOpenAllTapped() {
    // Lets the first door of the group sound again; PlayTouchSound then silences the rest.
    IsOpenSound = false;
    OpenAllDoors();
    RetryFailedOpening();
}

void MagicShopUI::OnDoorOpened() {
    CheckOpenAll();
    RetryFailedOpening();
}

// The stock.

Async<> MagicShopUI::ReqShopList() {
    try {
        bool hasList = co_await GetMagicShopList();
        // A missing or empty list, a reset time that is not positive and a sold-out shop are all
        // treated alike: a new stock is opened.
        if (!hasList || ShopServData.reset_time <= 0 || IsAllSoldOut()) throw MagicShopExceptionList();
        SetUI();
    } catch (const MagicShopExceptionList&) {
        // C++ allows no co_await inside a handler, so the opening is started as a task of its own.
        RunWhileAlive(ReqShopOpen());
    }
}

Async<bool> MagicShopUI::GetMagicShopList() {
    CS_SHOP_MAGIC_LIST request;
    try {
        auto answer = co_await Send(request);
        co_return ParseMagicShopServerData(answer) && !ShopServData.magic_shop_list.empty();
    } catch (const PacketException&) {
        co_return false;
    }
}

bool MagicShopUI::ParseMagicShopServerData(const Answered<MagicShopList>& answer) {
    // An answer without content leaves the former stock in place.
    if (answer) ShopServData = *answer;
    return bool(answer);
}

Async<> MagicShopUI::ReqShopOpen() {
    // The timer, a tap and the last purchase can each ask for a new stock, so a request that
    // overlaps another is dropped.
    if (isOpening) co_return;
    ScopedValue underWay(isOpening, true, false);
    CMagicShopDataManager::ResetShopOpen();
    bool hasArrived = co_await GetMagicShopOpen(OpenType::Free);
    // Set before SetUI, whose timer check reads it. With an old end time it would otherwise ask
    // for a new stock again.
    hasOpeningFailed = !hasArrived || ShopServData.reset_time <= 0;
    // Runs after a failure too, showing the doors with the stock that is still held.
    SetUI();
}

// Serves free and paid openings, and reports success only when a new stock has been stored.
Async<bool> MagicShopUI::GetMagicShopOpen(OpenType type) {
    CS_SHOP_MAGIC_OPEN request;
    request.type = int(type);
    try {
        auto answer = co_await Send(request);
        if (!ParseMagicShopServerData(answer)) co_return false;
        CorvaneLog::SendCorvaneLog_MagicShop_Reset(ShopServData.magic_shop_list, type == OpenType::Free, &answer.Reward);
    } catch (const PacketException&) {
        co_return false;
    }
    co_return true;
}

void MagicShopUI::RetryFailedOpening() {
    if (hasOpeningFailed) RunWhileAlive(ReqShopOpen());
}

bool MagicShopUI::RefuseIfRenewed() {
    if (IsReset) RunWhileAlive(ReportRenewal());
    return IsReset;
}

// The handler of the refresh popup's button, which stays locked until the answer is there.
Async<> MagicShopUI::CheckAndResetBuy() {
    CSoundManager::PlayTouchSound();
    long itemId = CDefines::GetConfigureValue(MAGICSHOP_REFRESH_PRICE_ID);
    // The price is checked only if the shop has not been renewed, so the player gets one notice
    // and not two.
    bool mayBuy = !RefuseIfRenewed() && CheckItemPrice(itemId, CDefines::GetConfigureValue(MAGICSHOP_REFRESH_PRICE_VALUE));
    if (mayBuy && co_await GetMagicShopOpen(OpenType::Paid)) {
        CPopupManager::RemovePopupType(POPUP_TYPE::SHOP_MAGIC_RESET_POPUP);
        // A paid refresh clears the opened doors only after success, so a refusal leaves them as
        // they were. ReqShopOpen clears them before it asks.
        CMagicShopDataManager::ResetShopOpen();
        SetUI();
    }
}

void MagicShopUI::OnPurchased(const Answered<MagicShopList>& answer) {
    if (!ParseMagicShopServerData(answer)) return;
    Door->RefreshUI(ShopServData.magic_shop_list);
    // The purchase that empties the last door brings a new stock at once, without waiting for the
    // countdown.
    if (IsAllSoldOut()) RunWhileAlive(ReqShopOpen());
}

bool MagicShopUI::IsAllSoldOut() const {
    auto isSoldOut = [](const MagicShopServerData& door) { return door.remain_cnt < 1; };
    // Compared with the fixed number of doors, not the list's size, so an empty list does not
    // count as sold out.
    return std::ranges::count_if(ShopServData.magic_shop_list, isSoldOut) == CMagicShopDataManager::DoorCount;
}

void MagicShopUI::SetUI() {
    Door->Init(objDoor, ShopServData.magic_shop_list, this);
    // The new doors wait a second before they reopen, so this reset is in time for their sound.
    IsOpenSound = false;
    InitTimer();
    CheckOpenAll();
    CheckTutorial();
}

void MagicShopUI::OpenAllDoors() {
    IsReset = false;
    Door->SetOpenAll();
    CheckOpenAll();
}

void MagicShopUI::CheckOpenAll() {
    bool areAllOpen = CMagicShopDataManager::IsShopOpenAll();
    if (areAllOpen) IsReset = false;
    objDim->SetActive(areAllOpen);
    AllOpen->SetInteractable(!areAllOpen);
}

// The countdown.

void MagicShopUI::InitTimer() {
    // Until the tutorial is done, the full refresh time stands still and no countdown starts.
    if (!IsTutorialDone()) return txtTime->SetText(TimeTexts::GetHHMMSSTime(double(CDefines::GetConfigureValue(MAGICSHOP_REFRESH_TIME))));
    // Both values are in seconds: now 1000 and reset_time 60 give an end at 1060000 milliseconds.
    EndTime = (ShopServData.now + ShopServData.reset_time) * MillisecondsPerSecond;
    // Called once directly, so the text is right at once and not only after the first second.
    SetTimer();
    // A running countdown reads the new EndTime on its next step, so a second one is not needed.
    if (!countdown.IsRunning()) countdown = CountDown();
}

Async<> MagicShopUI::CountDown() {
    do co_await RealSeconds(1);
    while (SetTimer());
}

// Writes the remaining time and tells CountDown whether to go on. At exactly 0 it still shows the
// time and returns true; below 0 it returns false, and the loop ends until InitTimer starts it
// again.
bool MagicShopUI::SetTimer() {
    TimeSpan remaining{EndTime - ServerTimeMgr::GetInterpolationTime()};
    if (remaining.Milliseconds <= 0) {
        IsReset = true;
        if (!hasOpeningFailed) RunWhileAlive(ReqShopOpen());
    }
    if (remaining.Milliseconds < 0) return false;
    txtTime->SetText(TimeTexts::GetHHMMSSTime(remaining));
    return true;
}

// The tutorial.

void MagicShopUI::CheckTutorial() {
    // SetUI can run again while the tutorial is open, so a running one is not started twice.
    if (!IsTutorialDone() && !tutorial.IsRunning()) tutorial = PlayTutorial();
}

Async<> MagicShopUI::PlayTutorial() {
    using enum PopupShopMagicTutorial::TypeTutorial;
    co_await ShopPopups::ShowShopMagicTutorial(int(SHOP_INFO), AllOpen->ObjectRef())->Answer();
    // The doors open between the two steps, once the player has answered the first.
    OpenAllDoors();
    co_await ShopPopups::ShowShopMagicTutorial(int(SHOP_TIMER), Time->ObjectRef())->Answer();
    co_await ResetTutorialTimer();
}

Async<> MagicShopUI::ResetTutorialTimer() {
    try {
        auto answer = co_await Send<MagicShopTime>(PACKET_ID::SHOP_MAGIC_TIME_RESET);
        // Only the MagicShopTime part of the stock is replaced; the list of goods stays.
        if (answer) static_cast<MagicShopTime&>(ShopServData) = *answer;
    } catch (const PacketException&) {
        InitTimer();
    }
    // After a refusal the next visit shows the tutorial again.
    if (!co_await IsGranted(TutorialManager::SaveTutorialRandom(SideTutorials::MagicShopInfo, false))) co_return;
    // Comes after the save, because InitTimer starts the countdown only once the tutorial counts
    // as done.
    InitTimer();
}

} // namespace game
