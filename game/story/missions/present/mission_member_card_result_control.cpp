/*
 * Presents the selected cards one by one and counts their values up on the score gauge. Init
 * resets the display and starts Effect, at once or, in the tutorial, on a press of the skip
 * button. Effect awaits PresentCard for each card, which steps through the lines with CountLine;
 * TextEffect notes the starting totals in count and starts a tween whose ShowCount calls derive
 * the running totals from them. Waits and tweens run side by side, and skipRatio scales only the
 * waits. Close ends the presentation and hands over to CloseAction.
 */
#include "game/story/missions/present/mission_member_card_result_control.h"
#include "engine/anim/clip_player.h"
#include "engine/core/async.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/system/defines.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/present/mission_card_stage.h"
#include "game/story/missions/tutorial/mission_tutorial_ids.h"
#include "game/story/missions/widgets/mission_keyword_panel_control.h"
#include "game/story/missions/widgets/mission_parameter_weighted.h"
#include "game/story/missions/widgets/mission_ui.h"

namespace game {

DESCRIBE(MissionMemberCardResultControl, Component, FIELD(cardStage, "Cards"), FIELD(m_moveSlider, "Gauge/Slider"),
         FIELD(TotalScoreText, "Total/Text"), FIELD(SuccessScoreText, "Gauge/Slider/Line/Text"),
         FIELD(SuccessFlagObject, "Gauge/Slider/Line"), FIELD(MovingEffectObject, "Gauge/Slider/HeadArea/Head"),
         FIELD(m_SliderSaveFill, "Gauge/Slider/Fill/Saved"), FIELD(m_MainCardImageTween, "Total"),
         FIELD(MissionParameterObject, "Parameters"), FIELD(KeywordPanel, "Keywords"), FIELD(m_Text_AttributeArray),
         FIELD(m_Text_AttributeAddArray), FIELD(m_TweenTimeArray), FIELD(m_StartTime), FIELD(m_effect_Bonus), FIELD(tutoAni_list),
         FIELD(SkipButtonObject, "SkipButton"));

using Helper = GameObjectHelperUtils;

void MissionMemberCardResultControl::Init() {
    const MissionConceptData& goal = CurrentConcept();
    CloseTooltips();
    cardStage->Clear();
    MissionParameterObject->Init();
    MissionParameterObject->ShowPartScoreStrongly_ByMission();
    SuccessScoreText->SetNumber(goal.Mission_Score1);
    // The flag marks Mission_Score1 on a gauge that ends at Mission_Score3: with 3000 and 10000 it
    // belongs at three tenths.
    PlaceOnGauge(SuccessFlagObject, float(goal.Mission_Score1), float(goal.Mission_Score3));
    m_moveSlider->SetInteractable(false);
    m_moveSlider->SetLimits(0, float(goal.Mission_Score3));
    // The totals are cleared and the slider's limits set before UpdateSlider, which draws from
    // both.
    accumValue = 0;
    partTotals = {};
    UpdateSlider();
    m_SliderSaveFill->SetActive(false);
    ResetGaugeHead(MovingEffectObject);
    ResetLines();
    KeywordPanel->ShowConcept(goal);
    Helper::SetCanvasGroupAlpha(&m_moveSlider->GetObject().Parent(), 1);
    // This comes last because it may start Effect, which needs everything above to be reset.
    BindSkipButton();
}

// Used once per presentation, whereas Clear alone runs before each card. The weight labels start
// invisible, and TextEffect reveals the ones that matter.
void MissionMemberCardResultControl::ResetLines() {
    Clear();
    for (Ref<Text> value : m_Text_AttributeArray) value->SetAlpha(0);
    for (Ref<Text> weight : m_Text_AttributeAddArray) Helper::SetCanvasGroupAlpha(weight->ObjectRef(), 0);
}

// A line is the parent object of its value text. It is rewound and hidden here, and TextEffect
// switches it on again when its turn comes.
void MissionMemberCardResultControl::Clear() {
    for (Ref<Text> value : m_Text_AttributeArray) {
        Helper::RewindAllAnimation(&value->GetObject().Parent());
        value->GetObject().Parent().SetActive(false);
    }
    Helper::RewindAllAnimation(m_MainCardImageTween);
    for (Ref<Object> hint : tutoAni_list) Helper::RewindAllAnimation(hint);
}

// The button is bound before the tutorial opens, whose overlay takes over its handler.
void MissionMemberCardResultControl::BindSkipButton() {
    skipRatio = 1;
    // In the tutorial the first press starts the presentation. The handler removes itself first,
    // so a second press cannot start another run beside it.
    SkipButtonObject->Bind(this, [this] {
        SkipButtonObject->onClick = {};
        RunWhileShown(Effect());
    });
    auto prepare = [this] {
        MissionManager::AddTutorialObject(MissionTutorialWidget::SkipButtonAndGauge,
                                          std::vector<Ref<Object>>{SkipButtonObject->ObjectRef(), &m_moveSlider->GetObject().Parent()});
    };
    MissionManager::TutorialCheckAndShow(MissionTutorialEntry::Gauge, {this, prepare});
    if (MissionManager::IsTutorial()) return;
    // Outside the tutorial this handler replaces the one above. The setting is a percentage: 20
    // gives a ratio of 0.2, and 0 makes each slice last a single frame.
    SkipButtonObject->Bind(this, [this] { skipRatio = float(CDefines::GetConfigureValue(CONFIGURE_TYPE::MISSION_SKIP_TIME)) * 0.01f; });
    RunWhileShown(Effect());
}

// The wait is cut up so that a press on skip takes effect at the next slice instead of after the
// whole wait. One second in 10 slices takes 0.1 seconds a slice, and 0.02 each once the ratio is
// 0.2.
Async<> MissionMemberCardResultControl::SlicedWait(float seconds, int slices) {
    for (int slice = 0; slice < slices; ++slice) {
        if (skipRatio > 0) co_await Seconds(seconds / float(slices) * skipRatio);
        else co_await NextFrame();
    }
}

Async<> MissionMemberCardResultControl::Effect() {
    music.emplace();
    // ScoreEventBonus adds to this value card by card, so it must start at 0 for each
    // presentation.
    if (IsEventStage()) EventStageMissionManager::Instance().m_StageMissionCardBonusValue = 0;
    // The loop runs over a copy, so a change to the selection during the waits cannot disturb it.
    std::vector<Ref<CMemberCardItem>> card_list = CurrentPlayState().Selected_Cards;
    for (Ref<CMemberCardItem> card : card_list) co_await PresentCard(card);
    // After skipping, the last count-up can still be running when the waits are over.
    count.tween.Finish();
    cardStage->Clear();
    co_await EndOfFrame();
    // Outside the tutorial the page closes by itself. In the tutorial it stays until the skip
    // button, now bound to Close, is pressed.
    if (!MissionManager::IsTutorial()) {
        Close();
        co_return;
    }
    SkipButtonObject->Bind(this, &Self::Close);
    MissionManager::TutorialCheckAndShow(
        MissionTutorialEntry::Score,
        {this, [this] { MissionManager::AddTutorialObject(MissionTutorialWidget::SkipButton, SkipButtonObject->ObjectRef()); }});
}

Async<> MissionMemberCardResultControl::PresentCard(Ref<CMemberCardItem> card) {
    constexpr float CardLineLead = 0.1f, RestSeconds = 0.5f;
    // A ratio of 1 means that nothing has been skipped, so the sound is left out once the player
    // hurries on.
    if (skipRatio == 1) CSoundManager::PlayEffect(effect_card_Mission);
    Clear();
    // The hints play only when ShowCard reports a still picture.
    if (cardStage->ShowCard(*card))
        for (Ref<Object> hint : tutoAni_list) Helper::PlayAllAnimation(hint);
    PlayTweensForward(m_MainCardImageTween);
    co_await SlicedWait(m_StartTime);

    // The card line counts to 0, so it appears without adding to the score. The later CountLine
    // with -1 only waits out its time.
    TextEffect(CardLine, 0);
    co_await SlicedWait(CardLineLead);
    MovingEffectObject->SetActive(false);
    co_await CountLine(CardLine, -1);
    std::array<long, PartCount> values = LineValues(*card);
    for (int part = 0; part < PartCount; ++part) co_await CountLine(part + 1, LineWeights()[part] > 0 ? values[part] : -1);
    // A layout without a bonus line leaves out the step and its wait. ScoreEventBonus also adds to
    // the stage's score, so it must be called just once per card.
    if (int(m_Text_AttributeArray.size()) > BonusLine) co_await CountLine(BonusLine, IsEventStage() ? ScoreEventBonus(*card) : -1);

    co_await SlicedWait(CardLineLead, 1);
    m_SliderSaveFill->SetActive(true);
    co_await SlicedWait(RestSeconds);
}

PartWeights MissionMemberCardResultControl::LineWeights() const { return CurrentConcept().Concept_Params; }

std::array<long, PartCount> MissionMemberCardResultControl::LineValues(const CMemberCardItem& card) const {
    std::array<long, PartCount> values;
    for (int part = 0; part < PartCount; ++part) values[part] = card.GetAbilityAddValue(part, CurrentConcept().Concept_Params[part]);
    return values;
}

// A negative target shows nothing, but the line takes its time all the same.
Async<> MissionMemberCardResultControl::CountLine(int line, long target) {
    constexpr float PauseSeconds = 0.2f;
    if (target >= 0) TextEffect(line, target);
    // The pause on top of the tween's time lets an unskipped count-up end before the next line
    // begins.
    co_await SlicedWait(m_TweenTimeArray.at(line) + PauseSeconds);
    MovingEffectObject->SetActive(false);
}

// Counting. Skipping shortens the waits but not the count-ups, so each one first finishes the one before it.

void MissionMemberCardResultControl::TextEffect(int line, long target) {
    // Finishing the earlier tween first brings accumValue and partTotals to their final values,
    // which are copied as the new starting point. Otherwise the rest of that count would be lost.
    count.tween.Finish();
    bool isPart = line != CardLine && line != BonusLine;
    // With accumValue 1200, a part total of 300 and a target of 150, the tween ends at 1350 and
    // 450.
    count = {.totalBefore = accumValue, .partBefore = isPart ? partTotals[line - 1] : 0, .target = target};

    Ref<Text> weightLabel = m_Text_AttributeAddArray.at(line);
    if (isPart) {
        long weight = LineWeights()[line - 1];
        // The percentage is written for each part but visible only where the weight is emphasised.
        // A weight equal to NeutralWeight reads 100%.
        Helper::SetCanvasGroupAlpha(weightLabel->ObjectRef(), IsEmphasised(int(weight)) ? 1 : 0);
        weightLabel->SetText(Format("{0}%", weight * 100 / NeutralWeight));
    } else if (line == BonusLine) {
        Helper::SetCanvasGroupAlpha(weightLabel->ObjectRef(), 1);
        // The label shows the whole bonus at once, while the value beside it counts up.
        weightLabel->SetText(std::to_string(target));
    }
    Object& lineObject = m_Text_AttributeArray.at(line)->GetObject().Parent();
    lineObject.SetActive(true);
    PlayTweensForward(&lineObject);
    MovingEffectObject->SetActive(true);
    if (line == BonusLine && m_effect_Bonus) {
        m_effect_Bonus->Play("FX_EventStage_AddPoint01");
        CSoundManager::PlayEffect(effect_Gacha_touch2);
    }
    count.tween = Tween::Of(this, 0, double(target), m_TweenTimeArray.at(line), [this, line](double value) { ShowCount(line, value); });
}

void MissionMemberCardResultControl::ShowCount(int line, double value) {
    // The cast cuts off fractions, so 149.9 shows as 149. The totals below are set from the saved
    // start instead of being added to, so the number of steps does not affect the result.
    long counted = long(value);
    m_Text_AttributeArray[line]->SetText(line == CardLine ? "" : Format("+{0}", counted));
    if (line != CardLine) ticker.Step();
    // The bonus has a display of its own and belongs to no part total, but it does count towards
    // accumValue.
    if (line == BonusLine) {
        MissionParameterObject->SetBonusScore(counted);
    } else if (line != CardLine) {
        partTotals[line - 1] = count.partBefore + counted;
        MissionParameterObject->SetScore_part(line - 1, partTotals[line - 1], false);
    }
    accumValue = count.totalBefore + counted;
    UpdateSlider();
}

void MissionMemberCardResultControl::UpdateSlider() {
    m_moveSlider->SetActive(true);
    m_moveSlider->SetValue(float(accumValue));
    PlaceOnGauge(MovingEffectObject, float(accumValue), m_moveSlider->maximum);
    TotalScoreText->SetNumber(accumValue);
}

void MissionMemberCardResultControl::Close() {
    // Finishing the tween completes the totals before the page goes. Hiding the page then releases
    // the music guard through OnDisable, and CloseAction runs last, when everything is put away.
    count.tween.Finish();
    cardStage->Clear();
    SetActive(false);
    CloseAction();
}

// The guard taken in Effect is released here, so it also ends when the page is hidden by other
// means than Close.
void MissionMemberCardResultControl::OnDisable() { music.reset(); }

// The bonus of an event stage.

int MissionMemberCardResultControl::EventStageCardCurretnBonusCheck(long cardId) {
    // The first entry that lists the card wins if several do. The result is an index into
    // bonus_Info, or -1.
    const auto& entries = EventStageMissionManager::GetEventStageCurrentData().bonus_Info;
    for (int i = 0; i < int(entries.size()); ++i)
        if (std::ranges::count(entries[i].cards, cardId) > 0) return i;
    return -1;
}

// Adds the card to the stage's card score. Returns the bonus that is to be counted up, or -1.
long MissionMemberCardResultControl::ScoreEventBonus(const CMemberCardItem& card) {
    const PartWeights& weights = CurrentConcept().Concept_Params;
    const auto& entries = EventStageMissionManager::GetEventStageCurrentData().bonus_Info;
    // The entry is looked up by the id of the stage on show, not by the item id. An entry at index
    // 2 counts only if entries 0 and 1 both list cards.
    int entry = IsBonusCard(card.GetItemID()) ? EventStageCardCurretnBonusCheck(MissionCardStage::ShownCardId(card)) : -1;
    // The list ends at its first entry without cards.
    bool earnsBonus =
        entry >= 0 && std::none_of(entries.begin(), entries.begin() + entry, [](const auto& one) { return one.cards.empty(); });
    long base = 0;
    long bonus = 0;
    // The same abilities are valued twice: with the concept's weight for the base, and with the
    // entry's single para for the bonus.
    for (int part = 0; part < PartCount; ++part) {
        base += card.GetAbilityAddValue(part, weights[part]);
        if (earnsBonus) bonus += card.GetAbilityAddValue(part, entries[entry].para);
    }
    // The stage's score takes base and bonus even when the result is -1. With a base of 900 and a
    // bonus of 120 it grows by 1020, and 120 is returned only if the last weight is above 0.
    EventStageMissionManager::Instance().m_StageMissionCardBonusValue += base + bonus;
    return bonus > 0 && weights.back() > 0 ? bonus : -1;
}

} // namespace game
