/*
 * Tracks the player's main tutorial step, saves progress on the server, turns the tutorial table
 * into unlock records and aims the touch guide. SetCurrentStep binds OnStepChanged to the player's
 * step. While that step is below the last one the guide is kept ready; once it is reached, the
 * guide is destroyed and the binding removed. Both kinds of save go through SendSave, which
 * returns the reward or, on a refusal, raises SaveRefused and ends.
 */
#include "game/tutorial/tutorial_manager.h"
#include "engine/ui/layout_group.h"
#include "game/data/tables/data_manager.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/tutorial/tutorial_touch_effect_controller.h"
#include "game/ui/canvas/static_canvas.h"
#include <algorithm>

namespace game {

// Lists the block starts in hundreds. GetTutorialLastNumber returns the last entry, so it equals
// Finished only if Finished lies a whole number of hundreds after FirstStory.
TutorialManager::TutorialManager() {
    constexpr int BlockLength = 100;
    for (int block = TutorialSteps::FirstStory; block <= TutorialSteps::Finished; block += BlockLength) TutorialList.push_back(block);
}

// The step.

void TutorialManager::SetCurrentStep() { CPlayer::Instance().TutorialStep.Bind(&Instance(), &TutorialManager::OnStepChanged); }

void TutorialManager::OnStepChanged(long step) {
    CurrentStep = int(step);
    // The comparison is strict: a step equal to the last number already counts as finished.
    IsTutorial = step < GetTutorialLastNumber();
    if (!IsTutorial) return Dispose();
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) canvas->AddStaticCanvasPluginObject(CStaticCanvas::TUTORIAL_TOUCH_EFFECT);
    if (Ref<TutorialTouchEffectController> guide = TutorialTouchEffectController::Instance()) guide->Initialize();
}

void TutorialManager::OnAccountChange() {
    Temp_MainLobbyTutorialContiuning = false;
    Temp_MemberStoryTutorialContiuning = false;
    Temp_MemberStoryTutorialSKip = false;
}

void TutorialManager::Dispose() {
    if (Ref<TutorialTouchEffectController> guide = TutorialTouchEffectController::Instance()) guide->GetObject().DetachAndDestroy();
    CPlayer::Instance().TutorialStep.Unbind(this);
}

bool TutorialManager::IsCompletedRandomTutorial(int number) { return std::ranges::count(CPlayer::TutorialRandom(), long(number)) > 0; }

// Saving.

static Async<RewardDB> SendSave(PACKET_ID packet, int tutorial, bool isSkip, bool isCompulsion) {
    CS_SAVE_TUTORIAL request;
    request.tutorial = tutorial;
    try {
        auto answer = co_await Send(packet, request);
        CorvaneLog::SendCorvaneLog_Tutorial(tutorial, isSkip, isCompulsion);
        co_return answer.Reward;
    } catch (const PacketException&) {
        TutorialManager::Instance().SaveRefused(tutorial);
    }
    // Ends the routines that await this one too, so after a refusal neither CurrentStep nor the
    // inventory is changed.
    co_await End();
    co_return {};
}

Async<RewardDB> TutorialManager::SaveTutorialStepGetReward(int tutorialStep, bool isSkip, bool isCompulsion) {
    // Keeps the routine going when its caller is gone, so that an accepted save still reaches
    // CurrentStep and the inventory.
    co_await Outlive();
    RewardDB reward = co_await SendSave(PACKET_ID::TUTORIAL_STEP_SAVE, tutorialStep, isSkip, isCompulsion);
    Instance().CurrentStep = tutorialStep;
    for (const RewardDB::itemReward& item : reward.items) CInventoryManager::SetNormalInvenItem(item.inven);
    for (const RewardDB::cardReward& card : reward.mcards) CInventoryManager::SetMemberCardInvenItem(card.inven);
    co_return reward;
}

Async<> TutorialManager::SaveTutorialStep(int tutorialStep, bool isSkip, bool isCompulsion) {
    co_await SaveTutorialStepGetReward(tutorialStep, isSkip, isCompulsion);
}

Async<> TutorialManager::SaveTutorialRandom(int tutorialStep, bool isSkip, bool isCompulsion) {
    co_await Outlive();
    co_await SendSave(PACKET_ID::TUTORIAL_RANDOM_SAVE, tutorialStep, isSkip, isCompulsion);
}

// The unlock table.

static TutorialManager::Contents ReadContents(const DataTable& table) {
    constexpr int NoUpperBound = -1;
    TutorialManager::Contents contents;
    for (DataRow row : table) {
        long index = row.Long("Index");
        int content = row.Int("OpenContents");
        // Drops rows without a positive content number. When an Index repeats, the first accepted
        // row wins.
        if (content <= 0 || contents.Has(index)) continue;
        contents[index] = {.Index = index,
                           .ContentsNumber = CHECK_TYPES(content),
                           .ContentsOpenReq = CHECK_TYPES::TUTORIAL,
                           .ContentsLvValue1 = row.Int("TutorialNumber"),
                           .ContentsLvValue2 = NoUpperBound,
                           .ContentsTitle = row.Text("ContentsTitle")};
    }
    return contents;
}

void TutorialManager::LoadTutorialData() {
    CDataManager::Table table = CDataManager::GetTable(EDataDefine::DATA_TUTORIAL);
    // Without the table the list becomes empty. It is built apart and then replaces the old one as
    // a whole, not row by row.
    Contents contents = table ? ReadContents(*table) : Contents();
    CDataManager::Publish([contents] { Instance().ContentOpenDataDic = contents; });
}

// The touch guide.

void TutorialManager::ShowTouchInduceEffect(Ref<Object> targetgo) {
    TutorialManager& self = Instance();
    if (self.effectTarget || !targetgo) return;
    self.effectTarget = targetgo;
    // The guide aims at a child stretched over the target, and MakeFlightPath reads that child's
    // position and width. The target itself is passed along because presses are matched by its
    // name.
    Ref<Object> aim = Object::Create("target_object", targetgo);
    aim->FillParent();
    aim->Add<LayoutElement>()->ignored = true; // The target may be a layout group.
    if (Ref<TutorialTouchEffectController> guide = TutorialTouchEffectController::Instance()) guide->SetTargetObject(aim, targetgo);
}

void TutorialManager::HideTouchInduceEffect() {
    // Cleared before the guide is looked up, so a new target is accepted even if no guide exists.
    // TouchGuideCleared is raised only if one does.
    Instance().effectTarget = {};
    Ref<TutorialTouchEffectController> guide = TutorialTouchEffectController::Instance();
    if (!guide) return;
    guide->SetTargetObject({}, {});
    Instance().TouchGuideCleared(true);
}

} // namespace game
