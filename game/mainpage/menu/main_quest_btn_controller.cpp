/*
 * Draws the main-quest button from a stored state. SetInfoData checks and stores a number,
 * SetState clears the old look and draws the new one, and SetBadgeDataChangeState does both. A tap
 * sends a request, whose answer opens the quest popup and comes back as a new state along the same
 * path. While the opening is owed, the popup comes first and EndOpenAni draws the button
 * afterwards.
 */
#include "game/mainpage/menu/main_quest_btn_controller.h"
#include "engine/anim/animator.h"
#include "engine/data/preferences.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/fx_path.h"
#include "game/data/resources/resource_data.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/send.h"
#include "game/quests/packets.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include <utility>

namespace game {

DESCRIBE(MainQuestBtnController, Component, FIELD(BtnMainQuest, "."), FIELD(background, "BG"), FIELD(icon, "Icon"),
         FIELD(iconNew, "IconNew"), FIELD(effectTrs, "effectTrs"));

using enum MainQuestBtnController::MAINQUEST_STATE;

static bool HasTutorialReachedMainQuest() { return TutorialManager::Instance().CurrentStep >= TutorialSteps::Gacha; }

void MainQuestBtnController::Initialized() {
    m_isSendPacket = false;
    if (!HasTutorialReachedMainQuest()) SetActive(false);
    // SetState comes through here at every redraw, so the exchange keeps the tap from being bound
    // twice.
    if (!std::exchange(mInit, true)) BtnMainQuest->Bind(this, &Self::OnTap, ShortRest);
}

void MainQuestBtnController::SetInfoData(int state) {
    // The drawable states run from 1 to 3, so a 0 or a 4 is stored as NONE and hides the button at
    // once, without waiting for SetState.
    if (!HasTutorialReachedMainQuest() || state < int(QUEST_OPEN) || state > int(QUEST_COMPLETE)) {
        _mainQuestState = NONE;
        return SetActive(false);
    }
    // The saved flag outranks a valid state: while it is 1, an incoming 2 or 3 is stored as
    // QUEST_OPEN.
    bool isOpeningOwed = Preferences::Int(CMainPageDataManager::SHOW_OPEN_MAIN_QUEST) == 1;
    _mainQuestState = isOpeningOwed ? QUEST_OPEN : MAINQUEST_STATE(state);
}

void MainQuestBtnController::SetBadgeDataChangeState(int state) {
    SetInfoData(state);
    RunWhileAlive(SetState());
}

// Drawing.

Async<> MainQuestBtnController::SetState() {
    Initialized();
    // Everything is hidden first, so NONE needs no branch of its own: the button just stays
    // hidden.
    SetActive(false);
    iconNew->SetActive(false);
    ClearEffects();
    if (_mainQuestState == QUEST_OPEN) return ShowOpenAni();
    if (_mainQuestState == QUEST_ING) ShowFace(false, "Fx_Play02");
    if (_mainQuestState == QUEST_COMPLETE) ShowFace(true, "Fx_Play03");
    return {};
}

Async<> MainQuestBtnController::ShowOpenAni() {
    // Without the popup, nobody else would show the button.
    if (!EventPopups::ShowMainQuestOpen(BtnMainQuest->ObjectRef(), ObjectRef())) EndOpenAni();
    return Until([] { return !CPopupManager::FindShowPopup(POPUP_TYPE::MAIN_QUEST_OPEN); });
}

void MainQuestBtnController::EndOpenAni() {
    ClearEffects();
    ShowFace(false, "Fx_Play01");
}

void MainQuestBtnController::ClearEffects() {
    // The effect hangs under the background when the quest is complete and under effectTrs
    // otherwise, so both are emptied before another is added.
    ObjectHelpers::DestroyAllChild(effectTrs);
    ObjectHelpers::DestroyAllChild(background->ObjectRef());
}

void MainQuestBtnController::ShowFace(bool isComplete, const char* animation) {
    SetActive(true);
    // Only the image is disabled, not its object, because the effect of a complete quest is a
    // child of that object and would vanish with it.
    background->SetEnabled(!isComplete);
    icon->SetActive(!isComplete);
    iconNew->SetActive(isComplete);
    Ref<Template> effect = ResourceLookups::LoadPrefab(CResourceData::FromPrefabPath(FxPath::MAINQUEST_BUTTON_EFFECT, false));
    // Without the prefab the button still shows its face, only with no effect.
    if (!effect) return;
    Ref<Object> parent = isComplete ? background->ObjectRef() : effectTrs;
    Ref<Animator> animator = ObjectHelpers::AddChild(parent, effect)->Get<Animator>();
    animator->Set("complete", isComplete); // It starts over whenever the lobby is shown again, and this leads it back.
    animator->Play(animation);
}

// Asking the server.

void MainQuestBtnController::OnTap() {
    CSoundManager::PlayTouchSound();
    SendQuestInfo();
}

void MainQuestBtnController::SendQuestInfo() {
    if (!m_isSendPacket) RunWhileAlive(RequestQuest());
}

Async<> MainQuestBtnController::RequestQuest() {
    std::optional<MainQuestCurrntInfo> quest;
    try {
        // The flag is up only inside this block. It falls on an exception too, so a failed request
        // does not block the next tap.
        ScopedValue inFlight(m_isSendPacket, true, false);
        CS_MAINQUEST_INFO request;
        if (auto answer = co_await Send(request)) quest = answer->cur;
    } catch (const PacketException&) {
        co_return; // The player has been told.
    }
    // Without a quest, NONE fails the range check in SetInfoData and the button is hidden.
    if (!quest) co_return SetBadgeDataChangeState(int(NONE));
    EventPopups::ShowMainQuestInfo(*quest);
    // A cur of 5 with a tar of 5 gives QUEST_COMPLETE, a cur of 4 gives QUEST_ING.
    SetBadgeDataChangeState(int(quest->cur == quest->tar ? QUEST_COMPLETE : QUEST_ING));
}

} // namespace game
