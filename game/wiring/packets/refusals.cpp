/*
 * Turns a refused request into the message the player sees and the action that follows it.
 * ShowErrorPopup looks up the error code in a table, where a row may also carry a condition on the
 * request or on the state of the game. A copy of the row goes to a coroutine that shows the popup,
 * waits until it is closed or answered and then runs the row's action, such as a restart or a
 * reload of the shop. Rows of one code are tried from top to bottom, so their order decides. A
 * code that finds no row is shown as plain numbers.
 */
#include "game/net/packet/refusals.h"
#include "engine/text/format.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/helpers/file_helpers.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/singleton.h"
#include "game/common/types/main_stream_type.h"
#include "game/common/types/reward_type.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/gacha/gacha_canvas_manager.h"
#include "game/net/packet/packet_id.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/shop/shop_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {
using enum ERROR_CODE;

// What follows when the player has closed the popup.
static void Restart() {
    HideLoadingScreen();
    Utility::RestartGame();
}

static void CloseAll() {
    CPopupManager::RemoveErrorPopup();
    CPopupManager::RemoveAllPopup();
}

// Does nothing if the gacha canvas is not on the stage. The reload runs on that canvas, not on the
// popup that led to it.
static void ReloadGacha() {
    if (auto gacha = Stage::Find<GachaCanvasManager>()) gacha->RunWhileAlive(gacha->SetData());
}

static void ReloadShop() { ShopManager::ForceUpdateShopList(); }

static void CloseAllAndReloadShop() {
    CloseAll();
    ReloadShop();
}

// The restart waits until the call for customer support has finished.
static Async<> SupportAndRestart() {
    co_await CCorvaneSDK::ShowCustomerSupport();
    Restart();
}

// A row's Then is a plain function and cannot wait, so the coroutine is handed to the SDK object
// to run.
static void AskSupport() { CCorvaneSDK::Instance()->RunWhileAlive(SupportAndRestart()); }

// On the main page the event stage is set as the forced content before the step back is taken.
// From any other scene the main page is loaded instead.
static void LeaveEventStage() {
    LeaveEvent();
    CloseAll();
    if (CDirector::GetCurrentSceneID() == CSceneId::MAIN_PAGE_SCENE) {
        NavigationManager::SetForceCurrentContentsUIID(CUIId::EVENT_STAGE);
        CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
        NavigationManager::BackEventFromContent();
    } else CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
}

namespace {

// The answer is only borrowed. The conditions read it while the row is being looked up, and the
// coroutine that outlives the call does not get it.
struct Refusal {
    int Id;
    const Json& Answer;
};

} // namespace

// The two currency checks serve LEAKAGE_GAMEMONEY. If the answer holds neither gold nor gems, no
// row applies and the player sees the numbers of the packet and the error.
static bool LacksGold(Refusal refusal) { return refusal.Answer["f"].Int() == long(CURRENCY_TYPE::GOLD); }

static bool LacksGems(Refusal refusal) { return refusal.Answer["f"].Int() == long(CURRENCY_TYPE::GEM); }

// Attendance has its own text for EXCEED_GM_LIMIT, and closing it does not lead to customer
// support as it does for other requests.
static bool IsForAttendance(Refusal refusal) { return refusal.Id == int(PACKET_ID::GET_ATTENDANCE); }

static bool IsAccountCheck(Refusal refusal) { return refusal.Id == int(PACKET_ID::CHECK); }

// The local server saves on the same disk as the game.
static bool IsStorageFull(Refusal) { return !FileHelpers::HasEnoughFreeSpace(1); }

static bool IsSignUp(Refusal refusal) { return refusal.Id == int(PACKET_ID::SIGNIN); }

// The player is told once, however many requests fail.
static bool EndsSession(Refusal) { return std::exchange(CSharedParameter::Instance().IsSessionOn, false); }

namespace {

// Short rows are filled by position, so Code, Message and Then must stay the first three fields.
// Rows with named fields must name them in the order declared here.
struct Row {
    ERROR_CODE Code;
    // Without a message, the sender of the request tells the player.
    const char* Message = "";
    // What follows when the player has closed the message.
    void (*Then)() = nullptr;
    // If this returns false, the next row of the same code counts.
    bool (*If)(Refusal) = nullptr;
    const char* Title = "";
    const char* Button = "Common_OK";
    // The message lies above the loading indicators.
    bool IsOnTop = true;
};

} // namespace

// The rows with this text have no Then, so closing the message does not restart the game.
constexpr const char* TryLogin = "Error_Game_Disconnect_Try_Login";

// A row with a condition must stand above the plain row of its code. If the plain DB_ERROR row
// came first, a failed account check would get the login text and IsAccountCheck would never be
// asked.
constexpr Row Rows[] = {
    {SERVER_RESTART, "Common_Server_Error_006", Restart},
    {.Code = SERVER_ERROR, .Message = "Download_UI_010", .If = IsStorageFull, .Title = "Download_UI_009"},
    {SERVER_ERROR, TryLogin},
    {INVALID_ACTION, TryLogin},
    {INVALID_ARGUMENT, TryLogin},
    {BAD_STRING_FORM, "Account_Nick_Cannot_Usable"},
    {INVALID_UID, TryLogin},
    {PROHIBITED_WORD},
    {BAD_PROFILE, "Common_Profile_Info_Prohibit"},
    {.Code = NO_SESSION_ERROR, .Message = "Error_Disconnect_Relogin", .Then = Restart, .If = EndsSession},
    {NO_SESSION_ERROR},
    {NOT_EXIST_ACCOUNT},
    {ALREADY_USED_NICK, "Account_Nick_Already_Use"},
    // The account has a name already, which only a new check can tell. Every other name would be refused as well.
    {.Code = ALREADY_JOINED, .Message = "Common_Server_Error_006", .Then = Restart, .If = IsSignUp},
    {ALREADY_JOINED, "Account_Nick_Already_Use"},
    {DUPLICATED_SESSION, "Common_Server_Error_004", Restart},
    {.Code = BANNED_USER, .Message = "Service_block_01", .Then = Restart, .Title = "Playstopguide_title"},
    {MAINTENANCE, "Alert_Mainternance_Exit", Restart},
    {GAMEDATA_INVALID_IDX, TryLogin},
    {.Code = DB_ERROR, .Message = "Error_Saved_Game_Unreadable", .If = IsAccountCheck},
    {DB_ERROR, TryLogin},
    {DB_DUPLICATE, TryLogin},
    {INVALID_ACCESS, TryLogin},
    {.Code = LEAKAGE_GAMEMONEY, .Message = "Account_Not_Enough_Money", .If = LacksGold},
    {.Code = LEAKAGE_GAMEMONEY, .Message = "Shop_Crystal_Limit", .If = LacksGems},
    {LEAKAGE_AP, "Error_Need_AP_Fail"},
    {LEAKAGE_LV, "Error_Need_Level_Fail"},
    {LEAKAGE_INTIMACY, "Error_Need_Intimacy_Fail"},
    {LEAKAGE_AD, "Advert_Limit_Cooldown_Text", ReloadGacha},
    {.Code = EXCEED_GM_LIMIT, .Message = "Popup_Error_Abusing_RewardMail", .If = IsForAttendance, .Title = "Common_Info_Push"},
    {.Code = EXCEED_GM_LIMIT,
     .Message = "Popup_Error_Abusing",
     .Then = AskSupport,
     .Title = "Common_Info_Push",
     .Button = "Setting_Service_Center"},
    {EXCEED_MAX_COUNT},
    {PURCHASE_LIMIT_EXCEED, "Shop_BuyFail_CountExcess"},
    {DAILY_MISSION_TIME_OUT, "DailyMission_Time_Out", CloseAll},
    {.Code = SHOP_TIME_OVER, .Message = "Shop_Price_TimeOver_Desc", .Then = ReloadShop, .Title = "Shop_Price_TimeOver"},
    {.Code = SHOP_CANT_BUYABLE, .Message = "shop_purchase_fail", .Then = CloseAllAndReloadShop, .IsOnTop = false},
    {.Code = MAGIC_SHOP_TIME_RESET, .Message = "AnotherStory_Shop_Item_Refresh_Error", .Then = CloseAll, .IsOnTop = false},
    {GACHA_TIME_OVER},
    {GACHA_BOARD_TIME_OVER},
    {GACHA_NOT_EXIST},
    {.Code = EVENT_MISSION_TIME_OVER, .Message = "Event_Popup_TimeOut_Desc", .Then = LeaveEventStage, .IsOnTop = false},
    {CONDITION_RESET},
    {FRIEND_MAX_COUNT, "Error_Friend_NoMore_Accept"},
    {.Code = FRIEND_NOT_EXIST, .Message = "Friend_Invite_Link_Fail", .Title = "Friend_Invite_Link_Fail_Title"},
    {FRIEND_MAX_RECEIVE, "Error_Friend_Cannot_Add"},
    {FRIEND_NO_BY_SELF, "Error_Friend_Cannot_Add_User"},
    {FRIEND_ALREADY_FRIEND, "Error_Friend_Cannot_Add2"},
    {FRIEND_MAX_COUNT_TARGET, "Error_Friend_Cannot_Add"},
    {ARCHIVE_FAVORITE_MAX},
    {CHALLENGE_REWARD_TIME_OUT, "ChallengeMission_Time_Out", CloseAll},
    {CHALLENGE_TIME_OUT, "Agency_Next_TimeLimit", CloseAll},
};

// Returns the first row that applies, or null for an unknown code.
static const Row* FindRow(ERROR_CODE code, Refusal refusal) {
    // Look up each refusal only once, because EndsSession changes state when it is asked. If three
    // requests fail with NO_SESSION_ERROR during a session, the first gets the row that restarts,
    // and the other two get the row without a message.
    for (const Row& row : Rows)
        if (row.Code == code && (!row.If || row.If(refusal))) return &row;
    return nullptr;
}

namespace {

struct Refusals : Singleton<Refusals, Forgets::Nothing> {
    // Both parameters are copies, because the coroutine goes on after ShowErrorPopup has returned
    // and its own row and text are gone.
    Async<> Show(Row row, std::string message) {
        Ref<BasePopup> popup = CPopupManager::ShowTitleNotice(row.Title, message, ButtonLayOutType::ONE, row.Button, "", row.IsOnTop);
        // Runs beside this coroutine: it waits for the tap, while the code below waits for the
        // popup to close, whichever message was tapped.
        if (row.IsOnTop) RunWhileAlive(CloseTogether(popup));
        // The server refuses all further requests until the restart, so anything that closes its message leads there.
        if (row.IsOnTop || row.Then == Restart) co_await CPopupManager::WaitUntilClosed(popup);
        else co_await popup->Answer();
        // By now the popup is closed or answered, so an action that removes all popups does not
        // cut off its own message.
        if (row.Then) row.Then();
    }

    // Several requests may have been refused together. One tap closes all their messages, and what follows on each of them is done.
    Async<> CloseTogether(Ref<BasePopup> popup) {
        co_await popup->Answer();
        CPopupManager::RemoveErrorPopup();
    }
};

} // namespace

void ShowErrorPopup(int answeringId, ERROR_CODE code, const Json& answer) {
    const Row* row = FindRow(code, {answeringId, answer});
    // Packet 12 with the unknown code 34 gives "PACKET ID : [12]", and "ERROR CODE : [34]" on the
    // next line.
    std::string message = row ? row->Message : Format("PACKET ID : [{0}]\nERROR CODE : [{1}]", answeringId, int(code));
    // A row without a message ends here, so a Then in such a row would not run.
    if (message.empty()) return;
    Refusals& refusals = Refusals::Instance();
    // An unknown code gets a row with the defaults: an OK button, no action, and a place above the
    // loading indicators.
    refusals.RunWhileAlive(refusals.Show(row ? *row : Row{code}, message));
}

} // namespace game
