/*
 * Runs a snapping list of member slots that slides in over the lobby. Initialize binds the buttons
 * and calls Init, which slides in or appears at once, fills the list and moves it to the member
 * being played or just cleared. When the list rests, OnListRested selects the middle slot and
 * records its member in _selectedMember, which SetClear waits for. _bDirectioning marks a running
 * slide and keeps Close from starting another. SlideOut hands the lobby back, and OnDestroy does
 * so when something else removes the popup.
 */
#include "game/story/map/popups/popup_member_select.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/core/director.h"
#include "game/app/helpers/add_template.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/data/resources/asset_paths.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/menu/main_page_menu_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/map/map_helpers.h"
#include "game/story/map/popups/member_select_intro.h"
#include "game/story/map/popups/slot_member_select.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>
#include <utility>

namespace game {

const POPUP_TYPE PopupMemberSelect::Kind = POPUP_TYPE::MEMBER_SCENARIO_POPUP;
DESCRIBE(PopupMemberSelect, Popup, FIELD(CloseButton), FIELD(SwitchButton), FIELD(_activeList), FIELD(_listView), FIELD(_clearFx));

static constexpr auto& MEMBER_SELECT = CDefines::Member_Show_List;
static constexpr int FirstMemberItem = 2;

// With seven members, items 2 to 8 hold them, and 0, 1, 9 and 10 are the empty ends.
static bool IsMemberItem(int item) { return item >= FirstMemberItem && item < FirstMemberItem + int(std::size(MEMBER_SELECT)); }

// Anyone but the seven gets the empty item before the first member.
static int ItemOf(MEMBER_TYPE member) {
    auto found = std::ranges::find(MEMBER_SELECT, member);
    // The first member gives 2 + 0 = 2, the seventh 2 + 6 = 8, and an unknown one 2 - 1 = 1.
    return FirstMemberItem + (found == std::end(MEMBER_SELECT) ? -1 : int(found - std::begin(MEMBER_SELECT)));
}

// Returns null outside the lobby.
static Ref<MainPageMenuMidBrandNew> Carousel() {
    Ref<CMainPageCanvasManager> lobby = CMainPageCanvasManager::Instance();
    return lobby && lobby->GetMainPageMenuManager() ? lobby->GetMainPageMenuManager()->GetMidMenu() : Ref<MainPageMenuMidBrandNew>();
}

// Opening.

void PopupMemberSelect::Initialize() {
    if (Carousel()) Carousel()->isAnotherStoryOpen = true;
    NavigationManager::Instance().IsGotoContent = false;
    for (Ref<Button> button : {CloseButton, SwitchButton}) button->Bind(this, &PopupMemberSelect::OnCloseTapped, ShortRest);
    Init();
}

void PopupMemberSelect::Init() {
    MissionManager& missions = MissionManager::Instance();
    TutorialManager& tutorial = TutorialManager::Instance();
    // Reading the flag also resets it. It stands left of the ||, so that happens whatever the
    // tutorial step is. This branch has no slide, so _bDirectioning, which starts as true, must be
    // cleared by hand or Close would do nothing.
    if (std::exchange(missions._isPlayingMemberScenario, false) || tutorial.CurrentStep <= TutorialSteps::MemberStory) {
        tutorial.Temp_MemberStoryTutorialContiuning = false;
        tutorial.Temp_MemberStoryTutorialSKip = false;
        _bDirectioning = false;
    } else {
        RunWhileAlive(SlideIn());
    }
    if (tutorial.CurrentStep == TutorialSteps::MemberStory) RunWhileAlive(PlayIntro());
    else ShowContents();

    SetUpList();
    // SetClear does its own focusing, so just one of the two moves the list.
    if (_clearMemberType == MEMBER_TYPE::MEMBER_NONE) FocusingMember(missions._playingMember, true);
    else RunWhileAlive(SetClear());
}

Async<> PopupMemberSelect::PlayIntro() {
    CSoundManager::PlayBGMSound(SoundLocationType::MEMBER_SCENARIO);
    // Bound before the save starts, so that a refusal already has a handler that shows the
    // contents.
    TutorialManager::Instance().SaveRefused.Bind(this, &PopupMemberSelect::ShowContents);
    co_await TutorialManager::SaveTutorialStep(TutorialSteps::MemberSelect, false, true);
    if (Ref<Object> intro = AddTemplate(ObjectRef(), CPrefabPath::ANOTHER_STORY_INTRO))
        co_await intro->Get<MemberSelectIntro>()->StartDirection();
    ShowContents();
}

void PopupMemberSelect::ShowContents() {
    for (Ref<Object> part : _activeList) part->SetActive(true);
}

// The list.

// Its layout holds how it snaps.
void PopupMemberSelect::SetUpList() {
    _listView->Bind(this, &PopupMemberSelect::SlotAt);
    _listView->rested.Bind(this, &PopupMemberSelect::OnListRested);
    _listView->dragBegan.Bind(this, &PopupMemberSelect::AllDeselect);
    _listView->SetCount(MEMBER_COUNT);
}

Component* PopupMemberSelect::SlotAt(int item) {
    if (item < 0 || item >= MEMBER_COUNT) return nullptr;
    auto* slot = _listView->Take<SlotMemberSelect>("MemberSelect_Slot");
    slot->MemberSelect = this;
    // The order matters: Init fetches the clip player that DeselectSlot may stop, and SetData or
    // SetEmpty sets the empty picture by which DeselectSlot tells whether there is anything to
    // reset.
    slot->Init();
    if (IsMemberItem(item)) slot->SetData(MEMBER_SELECT[item - FirstMemberItem]);
    else slot->SetEmpty();
    slot->DeselectSlot(); // Slots are recycled.
    return slot;
}

// Resting on an empty item changes nothing, so _selectedMember keeps its last value. Otherwise the
// old marks go first, so that one slot stands out. SelectSlot still sees the old _selectedMember
// while it runs, and uses it to decide whether the music changes.
void PopupMemberSelect::OnListRested(int item) {
    if (!IsMemberItem(item)) return;
    AllDeselect();
    if (Ref<Object> row = _listView->ShownRow(item)) _selectedMember = row->Get<SlotMemberSelect>()->SelectSlot();
}

void PopupMemberSelect::AllDeselect() {
    for (Ref<Object> row : _listView->ShownRows()) row->Get<SlotMemberSelect>()->DeselectSlot();
}

void PopupMemberSelect::FocusingMember(MEMBER_TYPE type, bool isMoving) {
    // Kept in a member so that Release can stop the stepping when the popup closes.
    if (isMoving) _coroutineMove = StepTo(ItemOf(type));
    else _listView->SnapTo(ItemOf(type));
}

Async<> PopupMemberSelect::StepTo(int target) {
    constexpr double StepSeconds = 0.1;
    // For target 5 it snaps to 2, 3, 4 and 5, with 0.1 seconds after each. For target 1, an
    // unknown member, the loop does not run and the list stays where it is.
    for (int item = FirstMemberItem; item <= target; ++item) {
        _listView->SnapTo(item);
        co_await Seconds(StepSeconds);
    }
}

Async<> PopupMemberSelect::SetClear() {
    constexpr double ShownSeconds = 3;
    // Both records of the clear are reset before the first wait, so the same clear is not
    // celebrated twice.
    MEMBER_TYPE cleared = std::exchange(_clearMemberType, MEMBER_TYPE::MEMBER_NONE);
    MissionManager::Instance()._clearMemberScenario = MEMBER_TYPE::MEMBER_NONE;
    FocusingMember(cleared, true);
    // The list makes the slot only when it comes into sight, and resets its marks when it comes to rest.
    co_await Until([this, cleared] { return _selectedMember == cleared && _listView->ShownRow(ItemOf(cleared)); });

    Ref<Object> slot = _listView->ShownRow(ItemOf(cleared))->Find("SlotObject");
    CSoundManager::PlayEffect(SE_another_ring);
    _clearFx->SetParent(slot);
    _clearFx->SetPosition({});
    Shown decoration(_clearFx);
    slot->Find("Clear")->SetActive(true);
    co_await Seconds(ShownSeconds);
}

// The slide.

namespace {

// Nothing on the static canvas can be touched while it lives.
struct PopupsUntouchable {
    // The canvas member is initialised before this body runs, although it is declared below. The
    // destructor turns touches on again even if the coroutine is destroyed in the middle of its
    // slide, and checks that the canvas still exists.
    PopupsUntouchable() { canvas->MovingAnotherBetweenMainLobbyEventSystemEnable(false); }

    ~PopupsUntouchable() {
        if (canvas) canvas->MovingAnotherBetweenMainLobbyEventSystemEnable(true);
    }

    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
};

} // namespace

// A third more than the screen's width, so what is moved ends fully outside: a width of 1080 gives
// 1440.
static float SlideDistance() { return CStaticCanvas::Instance()->CurResolutionSize().x * 4 / 3; }

static Tween SlideTo(Object& object, float x) {
    Vec3 position = object.GetPlacement().position;
    return MoveTo(object, {x, position.y, position.z}, PopupMemberSelect::DIRECTION_SECOND);
}

// These tweens are started and not awaited, so the lobby and the HUD move alongside the popup. All
// take DIRECTION_SECOND, so the slides that await the popup's own tween end together with them.
static void SlideLobbyTo(float x) {
    if (Ref<CMainPageCanvasManager> lobby = CMainPageCanvasManager::Instance())
        for (Ref<Object> part : lobby->SwipeObjects()) SlideTo(*part, x);
    if (Ref<HUDManager> hud = HUDManager::Instance()) SlideTo(hud->GetObject(), x);
}

static void ReturnToLobby() {
    Ref<CMainPageCanvasManager> lobby = CMainPageCanvasManager::Instance();
    if (!lobby) return;
    lobby->SetActive(true);
    // SlideIn turned the lobby's touches off; this is where they come back.
    lobby->MovingAnotherBetweenMainLobbyEventSystemEnable(true);
    if (!Carousel()) return;
    Carousel()->isSwipe = false;
    Carousel()->isAnotherStoryOpen = false;
}

Async<> PopupMemberSelect::SlideIn() {
    Ref<CMainPageCanvasManager> lobby = CMainPageCanvasManager::Instance();
    PopupsUntouchable untouchable;
    if (lobby) lobby->MovingAnotherBetweenMainLobbyEventSystemEnable(false);
    // The popup starts beyond the left edge while the lobby leaves to the right. The lobby is
    // deactivated after the slide, as it must be seen until then.
    GetObject().SetPosition({-SlideDistance(), GetObject().GetPlacement().position.y, 0});
    SlideLobbyTo(SlideDistance());
    co_await SlideTo(GetObject(), 0);
    if (lobby) lobby->SetActive(false);
    _bDirectioning = false;
}

Async<> PopupMemberSelect::SlideOut() {
    Ref<CMainPageCanvasManager> lobby = CMainPageCanvasManager::Instance();
    PopupsUntouchable untouchable;
    // Stays true from here on, so a second Close during or after the slide does nothing.
    _bDirectioning = true;
    // The lobby must be active before it moves, or it would slide in unseen.
    if (lobby) lobby->SetActive(true);
    SlideLobbyTo(0);
    CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY);
    co_await SlideTo(GetObject(), -SlideDistance());

    Release();
    Popup::Close();
    ReturnToLobby();
    OnCloseAction();
}

// Closing.

// Something else may remove the popup, as the loading screen does. The lobby must not stay out of sight then.
void PopupMemberSelect::OnDestroy() {
    if (Stage::IsQuitting()) return;
    ReturnToLobby();
    SlideLobbyTo(0);
}

void PopupMemberSelect::OnCloseTapped() {
    if (ForceCloseAction) ForceCloseAction();
    else DefaultCloseAction();
    Close();
}

void PopupMemberSelect::Close() {
    if (!_bDirectioning) RunWhileAlive(SlideOut());
}

void PopupMemberSelect::DefaultCloseAction() {
    if (CDirector::GetCurrentSceneID() == CSceneId::MAIN_STREAM_MAP_SCENE) ShowStoryHeader();
    else if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::MAIN);
}

void PopupMemberSelect::Release() {
    _coroutineMove.Stop();
    _listView->Reset();
}

} // namespace game
