/*
 * Shows one step of the event's ladder and sends the claim for its rewards. Init fills the texts,
 * the reward slots and the buttons from the step, and binds the claim to the step's id and index.
 * Once the answer is in, UpdateLadder passes the new state to the front page. Only if the answer
 * holds such a state are the buttons put away and the rewards played.
 */
#include "game/story/event/popup_accumulate_reward.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/shared_ui/widgets/reward_holder.h"
#include "game/story/event/event_stage_canvas_manager.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/text_from_code.h"

namespace game {

const POPUP_TYPE PopupAccumulateReward::Kind = POPUP_TYPE::EVENT_STAGE_ACCUMULATE;
DESCRIBE(PopupAccumulateReward, Popup, FIELD(m_Text_Title, "Box/Title/Text"), FIELD(m_Text_Desc, "Box/Desc"),
         FIELD(m_Text_Desc2, "Box/Desc2", Optional), FIELD(m_Text_Ok, "Box/Claim/Ok/Text"), FIELD(m_Text_No, "Box/Claim/Cover/Text"),
         FIELD(m_Text_Gatch, "Box/CouponNote"), FIELD(m_Button_OK, "Box/Claim/Ok"), FIELD(m_Button_Close, "Box/CloseBtn"),
         FIELD(m_obj_NO, "Box/Claim/Cover"), FIELD(m_RewardTrf, "Box/Rewards"));

void PopupAccumulateReward::Init(const MissionEventStage::Achieve& step, int index) {
    TextFromCode::SetText(m_Text_Title, "Achieve_Popup_Reward_Title");
    // The step's title serves as the pattern, into which its name and target are put.
    m_Text_Desc->SetText(GetStringFormat(step.title, step.name, step.tar));
    for (Ref<Text> note : {m_Text_Desc2, m_Text_Gatch}) TextFromCode::SetText(note, "Common_Popup_GachaCoupon_Get_MailBox");
    // The cover over the button has a label of its own, so both get the same text and the wording
    // does not depend on which one is seen.
    for (Ref<Text> label : {m_Text_Ok, m_Text_No}) TextFromCode::SetText(label, "Common_Item_Get_Reward");
    ShowRewards(step);
    SetButtonState(step);
    m_Button_Close->Bind(this, [this] { Close(); });
    // The id and the index are captured by value, because step is a reference that may no longer
    // be valid when the player taps. A step without rewards gets no handler, so its button claims
    // nothing.
    if (!step.reward.empty()) m_Button_OK->Bind(this, [this, id = step.gdid, index] { return Claim(id, index); });
}

// The last item decides whether the note about coupons shows.
void PopupAccumulateReward::ShowRewards(const MissionEventStage::Achieve& step) {
    // Hidden first, because a step without an ITEM reward never reaches the line below that sets
    // the note.
    m_Text_Gatch->SetActive(false);
    for (size_t slot = 0; slot < m_RewardTrf.size(); ++slot) {
        // With 2 rewards and 4 slots, slots 0 and 1 are shown and slots 2 and 3 are hidden.
        m_RewardTrf[slot]->SetActive(slot < step.reward.size());
        if (slot >= step.reward.size()) continue;
        const auto& reward = step.reward[slot];
        auto type = REWARD_TYPE(reward.type);
        m_RewardTrf[slot]->SetReward(type, reward.id, reward.cnt);
        if (type == REWARD_TYPE::ITEM) m_Text_Gatch->SetActive(IsCouponReward(type, reward.id));
    }
}

// There are three states. A received step shows neither the button nor the cover, a claimable one
// shows the button alone, and one that is not yet reached shows the button with the cover.
void PopupAccumulateReward::SetButtonState(const MissionEventStage::Achieve& step) {
    m_Button_OK->SetActive(!step.IsReceived());
    m_obj_NO->SetActive(!step.IsReceived() && !step.IsClaimable());
    if (!step.IsReceived()) return;
    for (Ref<RewardHolder> holder : m_RewardTrf) holder->PlayReceived();
}

// The button takes no tap while this runs, and is usable again after a refusal.
Async<> PopupAccumulateReward::Claim(long stepId, int index) { co_await IsGranted(Send_EventStageAchieveReward(stepId, index)); }

Async<> PopupAccumulateReward::Send_EventStageAchieveReward(long stepId, int index) {
    CS_EVENT_STAGE_ACHIEVE_REWARD request;
    request.gdid = stepId;
    auto answer = co_await Send(request);
    // If the event's data is not set, an empty record stands in, so the log entry is still sent.
    long accumulated = EventStageMissionManager::Instance().MissionEventStageData.value_or(MissionEventStage()).accum_money;
    // Logged before the answer is searched for the ladder, so an answer without one is logged as
    // well.
    CorvaneLog::SendCorvaneLog_EventStageReward(index, &answer.Reward, accumulated);
    if (!UpdateLadder(answer.Data[AnswerKeys::STR_RESP_EVENT_STAGE_MISSION_RESULT], index)) co_return;
    // The popup was filled from the step as it was before the claim, so the received state is set
    // by hand here.
    m_Button_OK->SetActive(false);
    m_obj_NO->SetActive(false);
    // Started but not waited for, so the marks on the holders and the display of the rewards run
    // side by side.
    effectCoroutine = EffectOn();
    PlayReward(answer.Reward, RewardOrder::AsRecorded);
}

bool PopupAccumulateReward::UpdateLadder(const Json& answer, int index) {
    Ref<EventStageCanvasManager> page = EventStageCanvasManager::Instance();
    // A single step updates one place on the ladder, while a list replaces the whole ladder and
    // the sum. The step is looked for first, so a list beside it is ignored.
    if (Json step = answer["achieve"]) {
        // The front page may not be loaded. The answer still counts as complete then, and the
        // popup goes on to show the rewards.
        if (page) page->SetAccumulateUI(step.As<MissionEventStage::Achieve>(), index);
        return true;
    }
    if (!answer["achieve_list"]) return false;
    auto event = answer.As<MissionEventStage>();
    if (page) page->ReSetEventStageMain(event.achieve_list, event.accum_money);
    return true;
}

Async<> PopupAccumulateReward::EffectOn() {
    co_await FixedStep();
    // Takes the holders one after another, unlike SetButtonState, which marks them in one go for a
    // step that was received earlier.
    co_await RewardHolder::PlayInTurn(m_RewardTrf);
}

} // namespace game
