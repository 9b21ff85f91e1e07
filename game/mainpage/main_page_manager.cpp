/*
 * Builds the lobby's screen, loads its data and carries out its menu choices. Initalize assembles
 * the HUD, the transition layer and the menus from templates that CMainPageDirector has loaded,
 * and stores the canvas manager that the other methods use. MainDataLoad fetches the top data,
 * applies it to the screen, then loads the inventory one request at a time. Menu buttons and links
 * from elsewhere both end in MenuBtnCallback, which opens a popup or navigates to a content.
 */
#include "game/mainpage/main_page_manager.h"
#include "engine/anim/animator.h"
#include "engine/ui/image.h"
#include "game/app/core/core_services.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/loading/ui_service.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/events/attendance_data_manager.h"
#include "game/events/packets.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_director.h"
#include "game/mainpage/menu/main_page_menu_manager.h"
#include "game/mainpage/menu/main_page_menu_top.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/fade_fx_animation_control.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/openers/social_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/main_stream_bg_size_fitter.h"
#include <utility>

namespace game {

DESCRIBE(CMainPageManager, Component);

// The manager is made before the lobby's scene is loaded, and must outlast that load.
void CMainPageManager::OnWake() { GetObject().KeepAlive(); }

void CMainPageManager::OnStart() { NavigationManager::ReturnPageClear(); }

// The canvas manager is null until Initalize has run. The object must be destroyed explicitly
// because KeepAlive lets it survive a change of scene.
void CMainPageManager::OnFinish() {
    if (main_page_canvas_manager) main_page_canvas_manager->OnFinish();
    StopRoutines();
    GetObject().Destroy();
}

void CMainPageManager::BackEventProcess() { NavigationManager::BackEventFromContent(); }

// Entering.

static Ref<Template> LoadedTemplate(int assetId) { return CCoreServices::GetAssetService().Get_Object_In_ResourcesTable(assetId); }

// The header's layout makes it a bar at the top of the safe area.
static void PlaceHud() {
    constexpr bool AsFirstChild = true;
    ObjectHelpers::AddChild(CStaticCanvas::Instance()->ScreenRootObject, LoadedTemplate(CAssetPathFinder::PREFAB_HUD_ID), AsFirstChild);
    HUDManager::Instance()->InitObserve();
}

// The layer holds a transparent image as large as the screen and the fade effect that refers to
// it. The effect's template must carry its Animator on the first child. Both fields of the fade
// are set before it is deactivated.
static Ref<Object> MakeTransitionLayer(Object& canvas) {
    Ref<Object> layer = Object::Create(CMainPageCanvasManager::FadeLayerName, &canvas);
    layer->SetSize({0, 0});

    Ref<Object> preventTouch = Object::Create("PreventTouch", layer);
    preventTouch->SetSize(CStaticCanvas::Instance()->CurResolutionSize());
    preventTouch->Add<Image>()->SetAlpha(0);
    preventTouch->Add<MainStream_BGSizeFitter>();

    Ref<Template> effectTemplate = LoadedTemplate(CAssetPathFinder::MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_02);
    Ref<Object> effect = effectTemplate->Copy(layer, CMainPageCanvasManager::FadeEffectName);
    effect->Add<MainStream_BGSizeFitter>();
    Ref<FadeFXAnimationControl> fade = effect->Add<FadeFXAnimationControl>();
    fade->animator = effect->Child(0)->Get<Animator>();
    fade->PreventTouch = preventTouch;
    fade->SetDeactive();
    return layer;
}

// Every theme's layout needs an object named "SafeArea" with a MainPageMenuManager beneath it.
static Ref<MainPageMenuManager> PlaceLobby(Object& canvas) {
    return ObjectHelpers::AddChild(&canvas, CMainPageDirector::Instance().lobby.Get())
        ->Find("SafeArea")
        ->InChildren<MainPageMenuManager>(true);
}

static void CheckUnlocks() {
    // The exchange sets the flag and returns its old value, so the marking runs only while the
    // flag was still false. It must precede the refill, or contents that were open before the
    // login would be queued for an unlock effect.
    if (!std::exchange(CSharedParameter::Instance().ContentUnlockCheckAtFirst_MainLobby, true))
        CMainPageDataManager::AtFirstCheckAlreadyOpenContent();
    CMainPageDataManager::CheckMainPageContentOpen_OnlyClient();
}

// "Configure" lists four clothes for each member in turn, and after them each member's one-piece.
static void SetDefaultClothes() {
    using enum COSMETIC_ITEM_TYPE;
    using enum CONFIGURE_TYPE;
    constexpr int ClothesPerMember = 4;
    // This relies on consecutive CONFIGURE_TYPE values. For the third member, index is 2: the head
    // is read at BEXO_CLOTH_HEAD + 8, the one-piece at BEXO_CLOTH_ONEPIECE + 2, and the member
    // type is 3.
    auto configured = [](CONFIGURE_TYPE first, int offset) { return CDefines::GetConfigureValue(CONFIGURE_TYPE(int(first) + offset)); };
    for (int index = 0; index < MemberCount; ++index) {
        Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE(index + 1));
        member->SetDefaultCosmeticID(COSMETIC_HEAD, configured(BEXO_CLOTH_HEAD, index * ClothesPerMember));
        member->SetDefaultCosmeticID(COSMETIC_TOP, configured(BEXO_CLOTH_TOP, index * ClothesPerMember));
        member->SetDefaultCosmeticID(COSMETIC_BOTTOM, configured(BEXO_CLOTH_BOTTOM, index * ClothesPerMember));
        member->SetDefaultCosmeticID(COSMETIC_BG, configured(BEXO_CLOTH_BACK, index * ClothesPerMember));
        member->SetDefaultCosmeticID(COSMETIC_ONEPIECE, configured(BEXO_CLOTH_ONEPIECE, index));
    }
}

void CMainPageManager::Initalize() {
    MissionManager::Instance().Mission_Direct_Move = -1;
    main_page_manager_state = MainPageManagerState::None;
    CMainPageDataManager::InitObserve();

    CUIService& screens = CCoreServices::GetUIService();
    screens.RenewalContentsUI(CUIId::MAIN_PAGE_UI);
    Object& canvas = *screens.GetContentsRootObject(CUIId::MAIN_PAGE_UI);
    main_page_canvas_manager = canvas.Get<CMainPageCanvasManager>();

    PlaceHud();
    Ref<Object> transitionLayer = MakeTransitionLayer(canvas);
    Ref<MainPageMenuManager> menus = PlaceLobby(canvas);
    main_page_canvas_manager->SetMainPageMenuManager(menus);
    // The lobby was added to the canvas after this layer, so the layer has to be raised again to
    // cover it.
    transitionLayer->ToFront();
    CheckUnlocks();
    SetDefaultClothes();
    main_page_canvas_manager->MakeMainPageMidButton();
    main_page_canvas_manager->EnterContent();
    // The menus have woken by now. The lobby's sequence shows them once their data is there.
    menus->SetActive(false);
    main_page_manager_state = MainPageManagerState::Enter;

    NavigationManager::SetForceCurrentContentsUIID(CUIId::MAIN_PAGE_UI);
    // This comes last because the linked menu may use the canvas manager and its menus, or
    // navigate away from the lobby that has just become the current content.
    OpenLinkedMenu();
}

// Loading.

Async<> CMainPageManager::CheckMainTopCall() {
    return CMainPageDataManager::IsTopDataUpToDate() ? Async<>() : CMainPageDataManager::LoadMainTopData();
}

// All loads are created here, before any is awaited, so each decides on the state at this moment.
// With the inventory already loaded, the four are empty and awaiting them sends nothing.
Async<> CMainPageManager::MainDataLoad() {
    std::vector<Async<>> inventory;
    inventory.push_back(CMainPageDataManager::LoadTodayCondition());
    inventory.push_back(CMainPageDataManager::LoadInvenMemberCardList());
    inventory.push_back(CMainPageDataManager::LoadInvenMemberCostumList());
    inventory.push_back(CMainPageDataManager::LoadCosmeticEquipList());
    return LoadInOrder(CheckMainTopCall(), std::move(inventory));
}

// The flag is set only after every load has succeeded. A refused request throws out of here and
// leaves it unchanged, so after a failed first load the next MainDataLoad asks for the inventory
// again.
Async<> CMainPageManager::LoadInOrder(Async<> topData, std::vector<Async<>> inventory) {
    co_await topData;
    ApplyTopData();
    for (Async<>& load : inventory) co_await load;
    CInventoryManager::Instance().isInvenUpdate = true;
}

// This runs even when no new top data was requested, and then applies the stored data again. An
// absent event mission or a quest counter of 0 leaves the earlier value standing.
void CMainPageManager::ApplyTopData() {
    const CMainPageDataManager& data = CMainPageDataManager::Instance();
    if (data.MainTopDB) {
        if (data.MainTopDB->realtime_notice) CStaticCanvas::Instance()->SetRealTimeNotice();
        if (data.MainTopDB->event_mission) CSharedParameter::Instance().CurrentEventStageInfo = data.MainTopDB->event_mission;
    }
    if (data.Badge && data.Badge->mquest > 0) main_page_canvas_manager->SetMainQuestInfo(data.Badge->mquest);
}

// Menus.

void CMainPageManager::MainPageRedDotManualControl(CHECK_TYPES type, bool isOn) {
    if (main_page_canvas_manager) main_page_canvas_manager->SetBadgeInfo(type, isOn);
}

void CMainPageManager::OpenWithTouchSound(CHECK_TYPES type) {
    CSoundManager::PlayTouchSound();
    GetInstance()->MenuBtnCallback(type);
}

void CMainPageManager::MenuBtnCallback(CHECK_TYPES type) {
    switch (type) {
        using enum CHECK_TYPES;
        case ATTENDENCE: RunWhileAlive(AttendanceDataManager::CheckAndShowAttendance(true)); break;
        case MAIL: SocialPopups::ShowMail(0); break;
        case DOWNLOAD: DownloadPopups::OpenDownloadCenter(); break;
        case OPTION: HUDManager::Instance()->ShowOption(false); break;
        case MAIN_QUEST: main_page_canvas_manager->GetMainPageMenuManager()->GetTopMenu()->ShowMainQuest(); break;
        case DAILY_WEEKLY_QUEST: EventPopups::ShowPopupDailyQuest(0); break;
        case BINGO: SendBingoTop(); break;
        case TODAYCONDITION: EventPopups::ShowPopupTodayCondition(); break;
        // The chapter menu needs both steps: the story is started, then the default case opens the
        // content that belongs to the type.
        case MAIN_STREAM_CHAPTER: PlayStory(MAIN_STREAM_TYPE::Main_Stream); [[fallthrough]];
        default: NavigationManager::GotoContent(NavigationManager::CHECK_TYPESConvertToCUIId(type));
    }
}

void CMainPageManager::OpenLinkedMenu() {
    // The link is cleared before it is followed, so the next entry to the lobby does not open it
    // again.
    CHECK_TYPES linked = std::exchange(NavigationManager::Instance().NavigationAction, CHECK_TYPES::NULL_);
    if (linked != CHECK_TYPES::NULL_) MenuBtnCallback(linked);
}

// The empty list is tested first, so a board without entries leads to the choice whatever its
// count of completed lines.
static void ShowBingo(const SC_BINGO_TOP_DATA& board) {
    if (board.list.empty()) {
        EventPopups::ShowPopupBingoChoice(false, board.rw_string, 0);
    } else if (board.complete.cnt == CSysDefines::BINGO_LINE_REWARD_MAX) {
        EventPopups::ShowPopupBingoChoice(true, "", board.remain_time);
    } else {
        CPopupManager::RemoveCurrentPopup();
        EventPopups::ShowPopupBingoPan(board);
    }
}

Async<> CMainPageManager::OpenBingo() {
    CS_BINGO_TOP request;
    try {
        // An empty answer shows nothing. A refusal ends here instead of reaching the caller,
        // unlike in MainDataLoad.
        if (auto answer = co_await Send(request)) ShowBingo(*answer);
    } catch (const PacketException&) {} // the player has been told
}

} // namespace game
