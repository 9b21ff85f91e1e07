/*
 * Takes the player from the choice of cards to the reward of the mission, for story missions and
 * event stages alike. Init opens the card selection, whose NextState leads to the result
 * presentation; when that closes, the plan part follows if the mission uses it. Every path ends in
 * this class's NextPage, which requests the reward and moves on only once the server has granted
 * it. The tutorial and TmpProcess pick cards themselves and join at that same point.
 */
#include "game/story/missions/pages/mission_member_select_page.h"
#include "engine/core/async.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/is_granted.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/missions/present/mission_member_card_result_control.h"
#include "game/story/missions/present/mission_plan_part_control.h"
#include "game/story/missions/select/mission_member_card_select_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/ui/feedback/fade_fx_animation_control.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(MissionMemberSelectPage, BaseMissionSubPage, FIELD(CloseButton, "SafeArea/CloseButton"), FIELD(TitleText, "SafeArea/Title"),
         FIELD(MemberCardSelectPanel, "SafeArea/CardSelect"), FIELD(MemberCardResultPanel, "SafeArea/CardResult"),
         FIELD(PlanPartControl, "SafeArea/PlanPart"), FIELD(PreventTouch, "PreventTouch"), FIELD(FadeEffect, "Fade"), METHOD(TmpProcess));
DESCRIBE(MissionMemberListPopup, Component);

// Takes cards in the order of the inventory. The list is shorter than count if the player owns
// fewer, so callers must not rely on its size.
static std::vector<Ref<CMemberCardItem>> FirstOwnedCards(size_t count) {
    std::vector<Ref<CMemberCardItem>> cards;
    for (Ref<CItem> item : CInventoryManager::GetInventoryItems(ITEM_TYPE::MEMBER_CARD))
        if (cards.size() < count) cards.push_back(item->Casting<CMemberCardItem>());
    return cards;
}

void MissionMemberSelectPage::OnWake() { CloseButton->Bind(this, &Self::OnClose); }

void MissionMemberSelectPage::OnClose() {
    // The tutorial holds the player on this page, so the button does nothing until it is over.
    if (!MissionManager::IsTutorial()) NavigationManager::BackEventProcess();
}

CONTENTS_TYPE MissionMemberSelectPage::GetContents() const {
    return IsEventStage() ? CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION : CONTENTS_TYPE::MAINSTREAM_MISSION;
}

void MissionMemberSelectPage::SetTitle() {
    TitleText->SetText(IsEventStage() ? GetString(EventStageMissionManager::GetEventStageCurrentData().title)
                                      : MissionManager::Instance().Current.Data->GetFullTitle());
}

void MissionMemberSelectPage::Init(int) {
    SetTitle();
    CloseTooltips();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    MemberSelectState();
    MissionManager::AddTutorialFunction(MissionManager::MISSION_TUTORIAL_400, {this, &Self::TutorialSkip300});
    FadeEffect->SetDeactive();
}

void MissionMemberSelectPage::MemberSelectState() {
    PreventTouch->SetActive(false);
    CloseButton->SetActive(true);
    PlanPartControl->SetActive(false);
    MemberCardResultPanel->SetActive(false);
    MemberCardSelectPanel->SetActive(true);
    // The callback is set before the panel is started, so the panel has it from the beginning.
    MemberCardSelectPanel->NextState = {this, [this] { RunWhileShown(MemberCardResultState()); }};
    MemberCardSelectPanel->Init();
}

Async<> MissionMemberSelectPage::MemberCardResultState() {
    CloseTooltips();
    // The button stays hidden from here through the presentation and the plan part. Only a refused
    // result or a new selection brings it back.
    CloseButton->SetActive(false);
    Shown cover(PreventTouch);
    // The panels change places after this wait, and the cover blocks touches until the result
    // panel has been started.
    co_await FadeEffect->Play();
    PlanPartControl->SetActive(false);
    MemberCardSelectPanel->SetActive(false);
    MemberCardSelectPanel->HideEffect();
    MemberCardResultPanel->SetActive(true);
    MemberCardResultPanel->CloseAction = {this, &Self::OnPresentationEnd};
    MemberCardResultPanel->Init();
}

void MissionMemberSelectPage::OnPresentationEnd() {
    if (MissionManager::IsUsePlanPart()) PlanPart_State();
    else NextPage(0);
}

void MissionMemberSelectPage::PlanPart_State() {
    CloseButton->SetActive(false);
    MemberCardResultPanel->SetActive(false);
    MemberCardSelectPanel->SetActive(false);
    // The plan part is the last step, so closing it goes straight on to the request.
    PlanPartControl->CloseAction = {this, [this] { NextPage(0); }};
    PlanPartControl->SetActive(true);
}

void MissionMemberSelectPage::NextPage(int) {
    // Several callbacks lead here, and a second call while the request runs is dropped, so that
    // the reward is not requested twice. The page argument is ignored.
    if (!isSending) RunWhileAlive(SendResult());
}

Async<> MissionMemberSelectPage::SendResult() {
    ScopedValue sending(isSending, true, false);
    // The base class must be named: a plain NextPage would call the override above, which does
    // nothing while isSending is set, and the page would never change.
    if (co_await IsGranted(RequestResult())) BaseMissionSubPage::NextPage(0);
    else OnResultRefused();
}

Async<> MissionMemberSelectPage::RequestResult() {
    return IsEventStage() ? EventStageMissionManager::EventStageMission_Reward() : MissionManager::Mission_Reward();
}

void MissionMemberSelectPage::OnResultRefused() {
    MissionManager::IsTutorial(false); // A tutorial would keep the close button from working.
    CPopupManager::RemovePopupType(POPUP_TYPE::MISSION_TUTORIAL);
    // The presentation had hidden the button; without it the player could not leave after a
    // refusal.
    CloseButton->SetActive(true);
}

void MissionMemberSelectPage::TutorialSkip300() {
    std::vector<Ref<CMemberCardItem>> cards = FirstOwnedCards(1);
    // Without a card there is nothing to send, so the page stays as it is.
    if (cards.empty()) return;
    MissionManager::Instance().Current.SetSelectCard(cards.front());
    NextPage(0);
}

void MissionMemberSelectPage::TmpProcess() {
    // Adds up to two cards to the play state, and goes on even if the player owns none.
    for (Ref<CMemberCardItem> card : FirstOwnedCards(2)) CurrentPlayState().AddSelectCard(card);
    NextPage(0);
}

} // namespace game
