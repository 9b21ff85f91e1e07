/*
 * Carries the player from a finished publisher sign-in to the account check, and later from a
 * touch on the title into the game. SignCompleted hands over to the title's panel, whose check
 * moves the launcher on. Connect then runs the real-name check, the login packet, the data version
 * check and the choice of the first screen, in that order. These steps share isConnecting: Connect
 * sets it, and the paths that give the title back to the player clear it through LeaveTitleOpen.
 * Initialize must run first, because it fetches the panel without which the sign-in's answer is
 * dropped.
 */
#include "game/launcher/login/auth_manager.h"
#include "engine/device/adverts.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/core/restart.h"
#include "game/app/loading/ui_service.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/data/shared_parameter.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/launcher_exceptions.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/title/auth_canvas_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/net/cdn/cdn_exceptions.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/check_confirm_download_use_lte.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/corvane_sdk.h"
#include "game/sdk/services/util.h"
#include "game/settings/option_parameter.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/restart_alert.h"
#include <algorithm>

namespace game {

DESCRIBE(CAuthManager, Component);

static constexpr long FirstStoryMission = 101141101;
// The two steps below the lobby's tutorial at which a player is sent to the main page all the same.
static constexpr int MainPageSteps[] = {10, 20};

void CAuthManager::OnStart() { RunWhileAlive(ReadAdvertisingId()); }

// The login does not wait for this. Until the answer arrives, the request carries an empty adid.
Async<> CAuthManager::ReadAdvertisingId() { str_aos_advertisingID = co_await Adverts::Instance().AdvertisingId(); }

void CAuthManager::Initialize() {
    isConnecting = false;
    isReconnectingChannel = false;
    ChinaRNAuth = 0;
    authCanvasManager = CLauncherManager::GetCLauncherCanvasManager()->GetAuthPanel();
    authCanvasManager->Initialize();
}

void CAuthManager::OnFinish() {
    // Static calls that still reach this manager now find no title and return early.
    authCanvasManager = {};
    GetObject().Destroy();
}

void CAuthManager::SignCorvaneSDK() { CCorvaneSDK::SignIn(); }

void CAuthManager::SignCompleted() {
    Ref<CAuthCanvasManager> title = Instance()->authCanvasManager;
    if (!title) return; // The answer belongs to a launcher that a restart has ended.
    // P_ID is written once the login packet is answered, so this compares the new sign-in with the
    // player who last got that far.
    if (CPlayer::GetStatusLoginValue(PLAYER_STATUS::P_ID) != CCorvaneSDK::GetPlayerID()) ForgetAccount();
    COptionParameter::LastPlayedId(CCorvaneSDK::GetPlayerID());
    try {
        // The region must be applied before the account check sends its packet. If that fails, the
        // check is not sent and the title shows the error instead.
        CDNConfigManager::CheckCDNConfig_Region();
    } catch (const CDNConfigException& failure) {
        return title->RunWhileAlive(CPopupManager::ShowClientErrorByCode(int(failure.Code)));
    }
    title->RunWhileAlive(title->SignProcessingCompleted());
}

void CAuthManager::WhetherServerChecked() { CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE::CHECK_SERVER_STATUS); }

void CAuthManager::OpenPressTouchAnyKey() {
    Ref<CAuthCanvasManager> title = Instance()->authCanvasManager;
    if (!title) return;
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::LAUNCHER;
    title->EnablePressTouchObject();
}

void CAuthManager::LoadingTipStatus(bool shown) {
    if (Ref<CAuthCanvasManager> title = Instance()->authCanvasManager) title->SetLoadingTipStatus(shown);
}

bool CAuthManager::IsConnecting() {
    // Looks for a manager instead of calling Instance, since there may be none. That counts as not
    // connecting.
    Ref<CAuthManager> auth = Stage::Find<CAuthManager>(true);
    return auth && auth->isConnecting;
}

void CAuthManager::ExecuteContentsSceneUI() {
    CUIService& screens = CCoreServices::GetUIService();
    screens.RenewalContentsUI(CUIId::RESOURCE_DOWNLOAD);
    canvasManager = screens.GetContentsRootObject(CUIId::RESOURCE_DOWNLOAD)->Get<ICanvasManager>();
    canvasManager->Initialize();
}

static void LogRealNameGate(bool isVerified, std::string info) {
    // The entry is written before the publisher's check is shown, so isCheckCalled is false in all
    // three cases.
    constexpr bool isCheckCalled = false, mayEnter = true;
    CorvaneLog::SendCorvaneLog_ChinaRNAuth_Info(isCheckCalled, isVerified, mayEnter, "", info);
}

// The login goes on whatever the check finds: a client cannot be trusted to keep its player out, so the server decides.
Async<> CAuthManager::ChinaRNAuthAsObservable() {
    // Missing server data counts as the check being switched off. With the switch on, a
    // ChinaRNAuth of 1 is logged as verified and ends here, while 0 is logged as not certified and
    // brings up the publisher's check.
    const std::optional<ServerListData>& server = CDNConfigManager::Instance().curServerData;
    if (!server || !server->isShowChinaRNAuth) co_return LogRealNameGate(false, "CMS Config : chinaNameCheck Off");
    if (ChinaRNAuth == RealNameVerified) co_return LogRealNameGate(true, "Successful User of ChinaRNAuth");
    LogRealNameGate(false, "User not certified for ChinaRNAuth");
    co_await CCorvaneSDK::ShowChinaRNAuthCheck();
}

Async<bool> CAuthManager::Connect() {
    // False means here that another login is running. That login owns the flag, so it is left as
    // it is.
    if (isConnecting) co_return false;
    isConnecting = true; // A second touch during the real-name check must not start a second login.
    co_await ChinaRNAuthAsObservable();
    co_return co_await LoginAsObservable();
}

Async<bool> CAuthManager::LoginAsObservable() {
    CSoundManager::PlayEffect(SE_BTN_OK);
    CStaticCanvas::Instance()->AddStaticCanvasPluginObject(CStaticCanvas::BACKGROUND_DOWNLOAD_PROGRESS);
    try {
        co_return co_await EnterGame(CCorvaneSDK::GetPlayerID());
    } catch (const BanUserLoginException& ban) {
        CommonPopups::ShowPopupUserBlock(ban.LeftTime.Number(), int(ban.Code.Int()));
    } catch (const PacketException&) {
        LeaveTitleOpen(); // The player has been told.
    } catch (...) {
        // Nothing after the rethrow would clear the flag, and the title would stay deaf to
        // touches.
        LeaveTitleOpen();
        throw;
    }
    co_return false;
}

Async<bool> CAuthManager::EnterGame(std::string playerId) {
    co_await SendPacket_Login_AsObservable(playerId);
    co_await CMainPageDataManager::LoadMainOnLoginData();
    CorvaneLog::SendCorvaneLog_Account_Login();

    if (!co_await UpdaterFactory::CheckResourceDataVersion()) {
        constexpr bool isOnScreenTop = true;
        // The flag stays set on this path, so no touch can start a second login while the message
        // is up.
        co_await RestartAfter(CPopupManager::ShowOneButton("Error_Need_Game_Restart", "Common_OK", POPUP_TYPE::BASE_POPUP, isOnScreenTop));
        co_return false;
    }

    // False means that CheckTutorial has already dealt with the next screen, so no scene change
    // may follow here.
    bool opensMainPage = co_await ChcekContentUnlockByTutorial();
    CheckConfirmDownloadUseLTE::Initialize();
    if (opensMainPage) CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
    co_return true;
}

Async<> CAuthManager::SendPacket_Login_AsObservable(std::string playerId) {
    CS_AUTH_LOGIN request{.pid = playerId,
                          .zq_token = CCorvaneSDK::GetGameToken(),
                          .udid = CorvaneS::Util::GetZQDeviceKey(),
                          .adid = str_aos_advertisingID,
                          .region = CCorvaneSDK::GetRegion()};
    auto answer = co_await Send(request);
    CSharedParameter::Instance().IsSessionOn = true;
    CPlayer::SetStatusValue(PLAYER_STATUS::P_ID, playerId);
    if (answer.Data.GetKind() != Json::Kind::Object) throw NotFoundPacketResultException(PACKET_ID::LOGIN);
    // An answer without a login part leaves the former uid in place.
    if (answer->login) CMainPageDataManager::Instance().auth_login_uid = answer->login->uid;
    // A ban comes inside an ordinary answer, so Send does not throw for it. By now the session is
    // marked as on and the player's id is stored; the exception only keeps EnterGame from loading
    // data and opening a screen.
    if (Json ban = answer.Data["chk"]) throw BanUserLoginException(playerId, ban["ban_ts"], ban["ban_code"]);
}

Async<bool> CAuthManager::ChcekContentUnlockByTutorial() {
    CSharedParameter& shared = CSharedParameter::Instance();
    shared.ContentUnlockCheckAtFirst_MainLobby = false;
    shared.ContentUnlockCheckAtFirst_StreamMap = false;
    const TutorialManager& tutorial = TutorialManager::Instance();
    // Without a tutorial, or from the lobby's step onwards, the main page is next and the four
    // loads below are skipped.
    if (!tutorial.IsTutorial || tutorial.CurrentStep >= TutorialSteps::Lobby) co_return true;

    // These loads must come before CheckTutorial, which opens neither story nor map while
    // MainTopDB is empty.
    co_await CMainPageDataManager::LoadMainTopData();
    co_await CMainPageDataManager::LoadInvenMemberCardList();
    co_await CMainPageDataManager::LoadInvenMemberCostumList();
    co_await CMainPageDataManager::LoadCosmeticEquipList();
    co_return CheckTutorial(tutorial.CurrentStep);
}

// Takes the manager as a reference because the launcher may be gone when the answer comes. It is
// tested after the wait for that reason, and only a refusal gives the title back.
Async<> CAuthManager::OpenStoryMap(Ref<CAuthManager> auth) {
    bool isOpen = co_await IsGranted(MissionManager::ChangeSceneToMainStreamMission(-1, -1));
    if (!isOpen && auth) auth->LeaveTitleOpen();
}

bool CAuthManager::CheckTutorial(int step) {
    // These steps are picked out before the others are compared by size. Step 10, for example,
    // returns true even if MainTopDB is empty, and EnterGame then changes to the main page.
    if (std::ranges::count(MainPageSteps, step)) return true;
    if (!CMainPageDataManager::Instance().MainTopDB || step < TutorialSteps::NewPlayer) {
        LeaveTitleOpen(); // Nothing opens.
    } else if (step == TutorialSteps::NewPlayer) {
        // The first story belongs to exactly the NewPlayer step; higher steps below the lobby's go
        // to the map. If the story's title does not come up, the player can touch the launcher's
        // title again.
        if (!StoryPopups::ShowSceneTitle(MissionDataManager::GetMissionData(FirstStoryMission))) LeaveTitleOpen();
        CSoundManager::StopSound(SoundCategory::Background);
    } else {
        // This returns before the map's outcome is known, so OpenStoryMap itself has to reopen the
        // title after a refusal.
        MissionManager::Instance().RunWhileAlive(OpenStoryMap(this)); // It outlives the launcher.
    }
    return false;
}

} // namespace game
