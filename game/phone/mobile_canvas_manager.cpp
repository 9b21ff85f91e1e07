/*
 * Runs the phone from loading to teardown. Open loads the layouts, builds the screens once and
 * then shows the home screen or the event that the player was sent to. Which screen is current is
 * kept in the model, while this class holds the screen objects, a single sub-screen and a stack of
 * back handlers. The back key is decided in a fixed order: tutorial first, then the stack, then
 * leaving the phone. Tutorial saves and heart effects run as coroutines bound to this object's
 * life.
 */
#include "game/phone/mobile_canvas_manager.h"
#include "engine/anim/animator.h"
#include "engine/core/describe.h"
#include "engine/core/together.h"
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "game/app/core/core_services.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/check_types.h"
#include "game/common/types/ids.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/fx_path.h"
#include "game/data/resources/resource_data.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/net/packet/packet_exception.h"
#include "game/phone/frame/mobile_hud.h"
#include "game/phone/frame/mobile_ui.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_param.h"
#include "game/phone/popups/popup_mobile_tutorial.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/pause/pause_manager.h"
#include "game/ui/popup/popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"
#include <algorithm>
#include <utility>

namespace game {

constexpr const char* CostumePackage = "costumes";

DESCRIBE(CMobileCanvasManager, ICanvasManager, FIELD(mObjMobileLayout, "Screens"), FIELD(mObjMobileLayoutHUD, "HUD"),
         FIELD(mObjMobiePopupLayout, "SubScreens"), FIELD(mObjCallUI, "Templates/CallUI", Optional),
         FIELD(mObjSNSWirteUI, "Templates/SNSWriteUI", Optional), FIELD(mObjVideoUI, "Templates/VideoUI", Optional),
         FIELD(mObjPastConversationUI, "Templates/PastListUI", Optional), FIELD(mObjResetLoadingUI, "Templates/ResetLoadingUI", Optional));

static CMobileManager& Model() { return CMobileManager::Instance(); }

bool CMobileCanvasManager::IsReady() {
    Ref<CMobileCanvasManager> phone = Instance();
    // The object exists before its layouts are loaded, so finding it is not enough. The flag also
    // drops while a MobileBusy lives.
    return phone && phone->isCompleteLoad;
}

// Opening.

void CMobileCanvasManager::Initialize() {
    if (Ref<HUDManager> currencies = HUDManager::Instance()) currencies->Hide();
    SetActive(true);
    opening = Open();
}

Async<> CMobileCanvasManager::Open() {
    AlarmsHeldBack alarms; // The player may be on the way to a conversation or a call.
    // All three load side by side, and AddMobileUI copies from them, so nothing may be built
    // before this wait ends.
    co_await AllOf(header.Load(), home.Load(), messages.Load());
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MOBILE; // Until here the player still sees the screen before.
    CPopupManager::RemoveAllPopup();
    AddMobileUI();
    // A notification that is accepted inside the phone finds other screens open.
    HideMobilePopupUI();
    HideScreensBut(MOBILE_UI_TYPE::NULL_);
    SetHUD(MOBILE_UI_TYPE::SMS); // This also empties the stack of back handlers.
    isCompleteLoad = true;
    // The first Show moves this value into PreUIType. A phone opened at a conversation therefore
    // ends with SMS as current and MAIN as previous.
    Model().CurrentUIType = MOBILE_UI_TYPE::MAIN;
    Model().PreUIType = MOBILE_UI_TYPE::NULL_;
    CSoundManager::PlayBGMSound(SoundLocationType::MOBILE);

    // The request is taken out of the model as it is read, so it steers one opening only. Without
    // a request a default MobileParam is used, which leads to the home screen unless its type
    // names another.
    MobileParam direct = std::exchange(Model().DirectParam, {}).value_or(MobileParam());
    MOBILE_TYPE type = direct.mobiletype;
    if (type == MOBILE_TYPE::SMS || type == MOBILE_TYPE::VOICE_CALL || type == MOBILE_TYPE::VIDEO_CALL)
        co_await OpenAtEvent(type, direct.db);
    else Show(type == MOBILE_TYPE::SNS ? MOBILE_UI_TYPE::SNS : MOBILE_UI_TYPE::MAIN);
}

// If the event cannot be opened, the home screen stands in.
Async<> CMobileCanvasManager::OpenAtEvent(MOBILE_TYPE type, std::optional<MobileGroupDB> event) {
    // The flag may still be set from an earlier feed, and the home screen could be shown below if
    // the request fails.
    Model().IsSNS = false;
    MobileAnswer answer;
    try {
        if (event && type == MOBILE_TYPE::SMS) answer = co_await Model().ReqMobileSMSList(event->Member, 0);
        else if (event) answer = co_await Model().ReqMobileCallEnter(*event);
    } catch (const PacketException&) {}
    // A missing event, a packet error and an empty reply all end here, because each leaves the
    // answer unset.
    if (!answer) {
        Show(MOBILE_UI_TYPE::MAIN);
        co_return;
    }
    Show(type == MOBILE_TYPE::SMS ? MOBILE_UI_TYPE::SMS : MOBILE_UI_TYPE::CALL, answer);
}

void CMobileCanvasManager::AddMobileUI() {
    // The flag is set on the first call, so a second Open reuses the screens instead of copying
    // them again.
    if (std::exchange(mInit, true)) return;
    auto copyOf = [](const ThemedLayout& layout, Ref<Object> parent, const char* name) {
        Ref<Template> loaded = layout.Get();
        // A layout that did not load gives a null object. AddScreen and the header code accept
        // that, and the phone goes on without the part.
        return loaded ? loaded->Copy(parent, name) : Ref<Object>();
    };
    if (Ref<Object> bar = copyOf(header, mObjMobileLayoutHUD, "MobileHUD")) _mobileHud = bar->Get<MobileHUD>();
    if (_mobileHud) _mobileHud->Init();
    AddScreen(MOBILE_UI_TYPE::MAIN, copyOf(home, mObjMobileLayout, "MainUI"));
    AddScreen(MOBILE_UI_TYPE::SMS, copyOf(messages, mObjMobileLayout, "SMSUI"));
    if (mObjCallUI) AddScreen(MOBILE_UI_TYPE::CALL, mObjCallUI->Copy(mObjMobileLayout, mObjCallUI->GetName()));
}

void CMobileCanvasManager::AddScreen(MOBILE_UI_TYPE type, Ref<Object> screen) {
    // Only objects with a MobileUI are listed. For a type left out, CurrentMainUI returns null and
    // Show stops after hiding the others.
    if (screen && screen->Get<MobileUI>()) mMobileUIList[type] = screen->Get<MobileUI>();
}

// Screens.

void CMobileCanvasManager::Show(MOBILE_UI_TYPE type, const MobileAnswer& param) {
    // The feed has no screen of its own. The type becomes MAIN and the flag tells the two apart;
    // showing MAIN directly does not clear that flag.
    if (type == MOBILE_UI_TYPE::SNS) {
        type = MOBILE_UI_TYPE::MAIN;
        Model().IsSNS = true;
    }
    // The model changes before CurrentMainUI is called, since that looks up the screen by
    // CurrentUIType. Showing the same type twice makes the previous type equal to the current one.
    Model().PreUIType = std::exchange(Model().CurrentUIType, type);
    HideScreensBut(type);
    Ref<MobileUI> screen = CurrentMainUI();
    if (!screen) return;
    screen->TypeMobileUI = type;
    screen->Show(param);
}

void CMobileCanvasManager::HideScreensBut(MOBILE_UI_TYPE type) {
    for (const auto& [other, screen] : mMobileUIList)
        if (other != type && screen && screen->GetObject().IsActiveSelf()) screen->Hide();
    if (hearts) hearts->SetActive(false); // They answer what the player did on the screen before.
}

Ref<MobileUI> CMobileCanvasManager::CurrentMainUI() const {
    auto found = mMobileUIList.find(Model().CurrentUIType);
    return found == mMobileUIList.end() ? nullptr : found->second;
}

Ref<MobileUI> CMobileCanvasManager::Show(MOBILE_POPUP_UI type, const MobileAnswer& param) {
    // The old sub-screen goes first, even if the new type turns out to have no template. That is
    // why NONE works as a plain close.
    HideMobilePopupUI();
    // The type's number is the index, so the order must match MOBILE_POPUP_UI. The null entries at
    // both ends stand for NONE and MAX, and a new type needs its own place here.
    Ref<Object> templates[] = {nullptr, mObjSNSWirteUI, mObjVideoUI, mObjPastConversationUI, mObjResetLoadingUI, nullptr};
    Ref<Object> pattern = templates[int(type)];
    if (!pattern || !pattern->Get<MobileUI>()) return {};
    Ref<MobileUI> opened = pattern->Copy(mObjMobiePopupLayout, pattern->GetName())->Get<MobileUI>();
    // The reference and the type are stored before Show runs, so GetFindMobilePop already finds
    // the sub-screen while it sets itself up.
    subScreen = opened;
    Model().CurrentSubUIType = opened->TypeMobilePopUI = type;
    opened->Show(param);
    return opened;
}

void CMobileCanvasManager::HideMobilePopupUI() {
    Model().CurrentSubUIType = MOBILE_POPUP_UI::NONE;
    // The member is emptied before the teardown, so anything that asks for the sub-screen from
    // here on gets null.
    Ref<MobileUI> closed = std::exchange(subScreen, {});
    if (!closed) return;
    // Its back handlers leave with it. Otherwise a later back key would take a handler whose owner
    // is destroyed, and the press would not reach the screen below.
    std::erase_if(mClickList, [closed](const Handler& back) { return back.Owner() == closed; });
    closed->SetActive(false);
    closed->GetObject().Destroy();
}

Ref<MobileUI> CMobileCanvasManager::GetFindMobilePop(MOBILE_POPUP_UI type) const {
    return subScreen && subScreen->TypeMobilePopUI == type ? subScreen : nullptr;
}

// The header.

std::string CMobileCanvasManager::GetHUDText(MOBILE_UI_TYPE type) {
    if (type == MOBILE_UI_TYPE::SMS) return "Common_SMS";
    if (type == MOBILE_UI_TYPE::CALL) return "Mobile_Call_Title_001";
    return type == MOBILE_UI_TYPE::SNS ? "Common_SNS" : "";
}

void CMobileCanvasManager::SetHUD(MOBILE_UI_TYPE type, const Handler& back, const Handler& past) {
    SetHUD(GetString(GetHUDText(type)), type, MEMBER_TYPE::MEMBER_NONE, false, back, past);
}

void CMobileCanvasManager::SetHUD(MOBILE_UI_TYPE type, MEMBER_TYPE member, bool isPastSMS, const Handler& back, const Handler& past) {
    SetHUD(MobileMemberName(member), type, member, isPastSMS, back, past);
}

void CMobileCanvasManager::SetHUD(const std::string& title, MOBILE_UI_TYPE type, MEMBER_TYPE member, bool isPastSMS, const Handler& back,
                                  const Handler& past) {
    if (_mobileHud)
        _mobileHud->SetUI({.Title = title, .Member = member, .MobileUIType = type, .IsPastSMS = isPastSMS, .back = back, .past = past});
    else SetClickEvent(back);
}

void CMobileCanvasManager::HideHUD() {
    if (_mobileHud) _mobileHud->Hide();
}

// The back key.

void CMobileCanvasManager::SetClickEvent(const Handler& back) {
    // With A and B on the stack, setting A again during a call leaves both in place. On the home
    // screen the same step empties the stack, so the next back key leaves the phone. An empty
    // handler clears it everywhere.
    bool isRepeated = std::ranges::find(mClickList, back) != mClickList.end();
    bool isTalking = Model().CurrentUIType == MOBILE_UI_TYPE::SMS || Model().CurrentUIType == MOBILE_UI_TYPE::CALL;
    if (back && !isRepeated) mClickList.push_back(back);
    else if (!back || !isTalking) mClickList.clear();
}

void CMobileCanvasManager::BackEventProcess() {
    // The reset's loading sub-screen cannot be closed with the back key, so the press is dropped
    // while it is open.
    if (!isCompleteLoad || Model().CurrentSubUIType == MOBILE_POPUP_UI::RESET_LOADING) return;
    // This flag separates a quit from the pause popup from an ordinary press of the back key.
    bool isPauseQuit = CPauseManager::Instance().IsStopEvent;
    if (Model().IsTutorial() || Model().IsMainTuto) {
        if (isPauseQuit) OnQuitDuringTutorial();
        else Utility::ShowExitPopup();
        return;
    }
    if (isPauseQuit) CPopupManager::RemoveAllPopup();
    // With no handler left, the pooled resources are dropped and the navigation leaves the phone.
    if (mClickList.empty()) {
        CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
        return NavigationManager::BackEventFromContent();
    }
    Handler back = mClickList.back();
    // The handler is removed before it runs, because it may itself push handlers or clear the
    // stack.
    mClickList.pop_back();
    // Handlers take an int by pointer, as those made by SetHUDCallEvent do. The back key has no
    // value to pass, so they receive 0.
    int noArgument = 0;
    if (back) back.Run(&noArgument);
}

// The tutorial.

void CMobileCanvasManager::OnQuitDuringTutorial() {
    // Without a tutorial overlay the exit popup waits for the end of the frame. With one, the
    // overlay decides whether the player may skip or gets the exit popup at once.
    Ref<PopupMobileTutorial> overlay = ShownPopup<PopupMobileTutorial>();
    if (!overlay) RunWhileAlive(ShowExitPopupAfterFrame());
    else if (overlay->IsSkip()) RunWhileAlive(AskToSkipTutorial());
    else Utility::ShowExitPopup();
}

Async<> CMobileCanvasManager::ShowExitPopupAfterFrame() {
    co_await EndOfFrame();
    Utility::ShowExitPopup();
}

Async<> CMobileCanvasManager::AskToSkipTutorial() {
    if (!co_await AskToSkip()) co_return;
    // A false result means the step was saved before and no save is running. SaveTutorialStep will
    // then not close the popups, so it is done here.
    if (Model().IsTutorial() && !EndTutorial700(false, true)) CPopupManager::RemoveAllPopup();
    else if (Model().IsMainTuto && !EndTutorial800(false, true)) CPopupManager::RemoveAllPopup();
}

bool CMobileCanvasManager::EndTutorial700(bool isSkip, bool isOut) {
    // The steps are ordered numbers: at PhoneTalk or beyond there is nothing to save. The caller
    // learns this from the result, while the save itself goes on after the return.
    if (TutorialManager::Instance().CurrentStep >= TutorialSteps::PhoneTalk) return false;
    CPauseManager::Instance().IsStopEvent = false;
    RunWhileAlive(SaveTutorialStep(TutorialSteps::PhoneTalk, isSkip, isOut));
    return true;
}

bool CMobileCanvasManager::EndTutorial800(bool isSkip, bool isOut) {
    if (TutorialManager::Instance().CurrentStep >= TutorialSteps::PhoneHome) return false;
    RunWhileAlive(SaveTutorialStep(TutorialSteps::PhoneHome, isSkip, isOut));
    return true;
}

void CMobileCanvasManager::EndTutorial(bool isSkip) {
    // At most one step is saved per call. The second is tried only if the first was saved earlier.
    if (!EndTutorial700(isSkip, true)) EndTutorial800(isSkip, true);
}

Async<> CMobileCanvasManager::SaveTutorialStep(int step, bool isSkip, bool isOut) {
    co_await TutorialManager::SaveTutorialStep(step, isSkip, true);
    // Both flags must be cleared before BackEventProcess below. With IsMainTuto still set, it
    // would take the tutorial path again instead of going back.
    if (step == TutorialSteps::PhoneHome) {
        CPauseManager::Instance().IsStopEvent = false;
        Model().IsMainTuto = false;
    }
    CPopupManager::RemoveAllPopup();
    // Leaving counts as one back press, so it runs the top handler if there is one, and leaves the
    // phone only on an empty stack.
    if (isOut) BackEventProcess();
}

// Effects.

void CMobileCanvasManager::ShowIntimacyAni(int grade) {
    constexpr SoundEffectType Sounds[] = {UI_Intimacy_love, UI_Intimacy_love001, UI_Intimacy_love002};
    constexpr int BestGrade = 3;
    if (grade < 1) return;
    Ref<Template> pattern = Utility::LoadPrefab(CResourceData::FromPrefabPath(FxPath::MOBILE_HEART, false));
    if (!pattern) return;
    // The member points to the newest heart, so that a change of screen can hide it. The local
    // reference goes to the coroutine, which then removes its own heart even if another has been
    // shown since.
    Ref<Object> heart = hearts = pattern->Copy(mObjMobiePopupLayout);
    Ref<Animator> animator = heart->Find("Fx_MobileHeart01")->Get<Animator>();
    if (grade == BestGrade) heart->Find("Fx_MobileHeart01/Fx_Particle")->SetActive(true);
    // Grades 1 to 3 have a sound and a clip. Grade 2 takes the second sound and plays "Fx_Play02";
    // the check also keeps the index inside the array.
    if (grade <= BestGrade) {
        CSoundManager::PlayEffect(Sounds[grade - 1]);
        animator->Play(Format("Fx_Play{0:00}", grade));
    }
    RunWhileAlive(DestroyAfterAnimation(heart, animator));
}

Async<> CMobileCanvasManager::DestroyAfterAnimation(Ref<Object> heart, Ref<Animator> animator) {
    co_await animator->Reach();
    heart->Destroy();
}

void CMobileCanvasManager::SetPaused(bool paused) {
    MOBILE_UI_TYPE current = Model().CurrentUIType;
    // During a call the game sound is not resumed from here. The call screen is still told of the
    // change by the next line.
    if (!paused && current != MOBILE_UI_TYPE::CALL) CSoundManager::GameSoundPause(false);
    if (Ref<MobileUI> screen = CurrentMainUI(); screen && current != MOBILE_UI_TYPE::MAIN) screen->SetPaused(paused);
    if (subScreen) subScreen->SetPaused(paused);
}

// Closing.

void CMobileCanvasManager::OnDestroy() {
    if (!Stage::IsQuitting()) MobileCanvasManagerInit();
}

// The screens and the templates are children of this object, and go with it.
void CMobileCanvasManager::MobileCanvasManagerInit() {
    // The header finishes while the model still holds its state, which Clear then wipes. The badge
    // flags are not part of what Clear resets.
    if (_mobileHud) _mobileHud->OnFinish();
    UpdateLobbyBadge();
    Model().Clear();
    AssetBundleManager::Unload(CostumePackage);
    for (ThemedLayout* layout : {&header, &home, &messages}) layout->Release();
}

void CMobileCanvasManager::UpdateLobbyBadge() {
    auto& badge = CMainPageDataManager::Instance().Badge;
    if (!badge) return;
    // The lobby's count goes to zero only when messages, calls and feed have nothing new. If one
    // of them has, the count stays as it was and the dot remains on for a count other than 0.
    if (!Model().mIsNewSMS && !Model().mIsNewCall && !Model().mIsNewSNS) badge->mobile = 0;
    if (Ref<CMainPageManager> lobby = CMainPageManager::GetInstance())
        lobby->MainPageRedDotManualControl(CHECK_TYPES::MOBILE, badge->mobile != 0);
}

} // namespace game
