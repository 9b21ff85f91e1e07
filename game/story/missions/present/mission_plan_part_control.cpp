/*
 * Counts up the four part scores, plays their stars by rank, flies them to the gauge and moves the
 * total from the card score to the sum of card and plan scores. Enabling the component leads
 * through Init, which resets the display, to ApplyParameterValues, which runs the steps in turn
 * and closes at the end. The scores are read from the current play state at each step and not
 * stored here.
 */
#include "game/story/missions/present/mission_plan_part_control.h"
#include "engine/anim/clip_player.h"
#include "engine/core/async.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/graphic.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/present/mission_plan_effects.h"
#include "game/story/missions/widgets/mission_keyword_panel_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include <numeric>

namespace game {

DESCRIBE(MissionPlanPartControl, Component, FIELD(KeywordPanel, "Keywords"), FIELD(PreventTouch, "PreventTouch"),
         FIELD(ScoreText, "Total/Text"), FIELD(SuccessScoreText, "Gauge/Slider/Line/Text"), FIELD(SuccessFlagObject, "Gauge/Slider/Line"),
         FIELD(m_moveSlider, "Gauge/Slider"), FIELD(m_destSlider, "Gauge/Slider/CardScore"),
         FIELD(MovingEffectObject, "Gauge/Slider/HeadArea/Head"), FIELD(property, "Property"), FIELD(AddedScoreTextObjects, "Parts"),
         FIELD(ScoreEffects, "Parts"));

constexpr const char* PropertyOutClip = "FX_Mission_AgencyPartInfo_property_out";

static const MissionPlayState& Play() { return CurrentPlayState(); }

// Parts are counted from 0 here and from 1 in the play state, so part 0 asks for score 1. When
// plan parts are not in use each part counts to 0.
static long PartScore(int part) { return MissionManager::IsUsePlanPart() ? Play().GetPlanPartScore(part + 1) : 0; }

// This is where the gauge starts, before the plan adds to it: an event stage uses its card bonus
// and other stages the summed card values.
static long CardScore() {
    return IsEventStage() ? EventStageMissionManager::Instance().m_StageMissionCardBonusValue : Play().GetCardAddedSumValue();
}

static Ref<Text> ValueTextOf(const Object& part) { return part.Find("TextArea/Text01")->Get<Text>(); }

// Child names count from 1, so index 0 finds PlusScore01.
static Ref<Object> BadgeOf(const Object& part, int index) { return part.Find(Format("PlusScore0{0}", index + 1)); }

Async<> MissionPlanPartControl::InitWhenPartsAreAwake() {
    // Init reaches into the children and clips of the parts, so it waits for the end of the frame
    // in which the step was shown.
    co_await EndOfFrame();
    Init();
}

void MissionPlanPartControl::Init() {
    const MissionConceptData& goal = CurrentConcept();
    CloseTooltips();
    SuccessScoreText->SetNumber(goal.Mission_Score1);
    PlaceOnGauge(SuccessFlagObject, float(goal.Mission_Score1), float(goal.Mission_Score3));
    ResetGaugeHead(MovingEffectObject);
    for (int part = 0; part < PartCount; ++part) ResetPart(part);
    property->Play(PropertyOutClip);
    property->SetSpeed(0);
    KeywordPanel->ShowConcept(goal);
    ScoreText->SetNumber(CardScore());
    // Both sliders start at the card score, but only m_moveSlider moves later, so m_destSlider
    // keeps marking the share of the cards. The limits are set before the value, so that the score
    // is placed in this mission's range.
    for (Ref<Slider> slider : {m_destSlider, m_moveSlider}) {
        slider->SetInteractable(false);
        slider->SetLimits(0, float(goal.Mission_Score3));
        slider->SetValue(float(CardScore()));
    }
    ApplyPlanPartValue();
}

void MissionPlanPartControl::ApplyPlanPartValue() {
    PreventTouch->SetActive(true);
    RunWhileShown(ApplyParameterValues());
}

void MissionPlanPartControl::ResetPart(int part) {
    Object& object = *AddedScoreTextObjects.at(part);
    object.SetActive(true);
    ValueTextOf(object)->SetText("0");
    object.Find("Stroke")->SetActive(IsEmphasised(CurrentConcept().Concept_Params[part]));
    BadgeOf(object, part)->SetActive(false);
    // The stars wait out of sight. The last mission may have been given up while they floated.
    Ref<ClipPlayer> stars = ScoreEffects.at(part)->GetPrevEffect()->Get<ClipPlayer>();
    stars->Play("FX_Mission_count_star_floating_idle");
    stars->SetSpeed(0);
}

// The whole run takes about 7 seconds: 2 for the counts, 0.4 of lead, 1.2 for the ranking, 0.8 for
// the launches, 0.5 of waiting, and 2.1 for the gauge.
Async<> MissionPlanPartControl::ApplyParameterValues() {
    constexpr float PartSeconds = 0.5f, RankingLead = 0.4f, FlightSeconds = 1, LaunchInterval = 0.2f;
    for (int part = 0; part < PartCount; ++part) {
        // The count is not awaited. Its 0.3 seconds fit into the 0.5 given to each part, while the
        // fade of a badge runs on into the next parts.
        CountPartUp(part);
        co_await Seconds(PartSeconds);
    }
    co_await Seconds(RankingLead);
    co_await PlayRanking();
    CSoundManager::PlayEffect(agency_score_effect02);
    for (int part = 0; part < PartCount; ++part) {
        ScoreEffects.at(part)->SetDestPosition(part, FlightSeconds);
        co_await Seconds(LaunchInterval);
    }
    // The gauge starts 1.3 seconds after the first launch. The flights land at 1.0, 1.2, 1.4 and
    // 1.6 seconds, so it moves in the middle of the arrivals.
    co_await Seconds(FlightSeconds / 2);
    CSoundManager::PlayEffect(agency_score_effect01);
    co_await GaugeEffect(CardScore(), CardScore() + Play().GetPlanPartScore());
    Close();
}

void MissionPlanPartControl::CountPartUp(int part) {
    constexpr float CountSeconds = 0.3f, BadgeFadeSeconds = 1.5f, BadgeFadeDelay = 0.5f;
    // The part is captured by value, because the steps run after this method has returned. The
    // fraction is cut off for display.
    Tween::Of(this, 0, double(PartScore(part)), CountSeconds, [this, part](double value) {
        ValueTextOf(*AddedScoreTextObjects[part])->SetNumber(long(value));
        ticker.Step();
    });
    int weight = CurrentConcept().Concept_Params[part];
    // Without emphasis the badge stays hidden, as ResetPart left it.
    if (!IsEmphasised(weight)) return;
    Ref<Object> badge = BadgeOf(*AddedScoreTextObjects[part], part);
    badge->SetActive(true);
    GameObjectHelperUtils::PlayAllAnimation(badge);
    Ref<Text> percent = badge->Find("UP")->Get<Text>();
    // The weight is shown as a share of the denominator in whole percent, so a weight of a quarter
    // of it reads +25%.
    percent->SetText(Format("+{0}%", int(float(weight) / MissionConceptData::MULTIPLY_SCORE_RATIO_DENOMINATOR * 100.f)));
    Ref<Group> group = percent->GetObject().GetOrAdd<Group>();
    // An earlier run has faded this group to 0, so it is made opaque again before the new fade.
    group->SetAlpha(1);
    group->FadeTo(0, BadgeFadeSeconds).After(BadgeFadeDelay);
}

std::array<int, PartCount> MissionPlanPartControl::RankParts() {
    std::array<int, PartCount> parts;
    std::iota(parts.begin(), parts.end(), 0);
    // The score is the sort key. Scores of 30, 10, 20 and 10 give the order 1, 3, 2, 0, and four
    // equal scores leave 0, 1, 2, 3.
    std::ranges::stable_sort(parts, {}, PartScore);
    return parts;
}

Async<> MissionPlanPartControl::PlayRanking() {
    static constexpr const char* RankSuffixes[] = {"", "_X2", "_X4", "_X6"};
    static constexpr const char* Phases[] = {"idle", "in", "out"};
    constexpr float PhaseSeconds = 0.4f;
    property->Play(PropertyOutClip);
    std::array<int, PartCount> ranking = RankParts();
    // The four parts go through each phase together. The rank picks the clip, so the smallest
    // score plays the plain one and the largest the one with _X6. RankSuffixes therefore needs an
    // entry for each part.
    for (const char* phase : Phases) {
        for (int rank = 0; rank < PartCount; ++rank) {
            Ref<ClipPlayer> stars = ScoreEffects.at(ranking[rank])->GetPrevEffect()->Get<ClipPlayer>();
            stars->Play(Format("FX_Mission_count_star_floating_{0}{1}", phase, RankSuffixes[rank]));
        }
        co_await Seconds(PhaseSeconds);
    }
}

Async<> MissionPlanPartControl::GaugeEffect(long from, long to) {
    constexpr float HoldSeconds = 2;
    co_await MoveTotal(from, to);
    // The final total stays readable for this time, since the caller closes the step straight
    // afterwards.
    co_await Seconds(HoldSeconds);
}

Tween MissionPlanPartControl::MoveTotal(long from, long to) {
    constexpr float MoveSeconds = 0.1f;
    // The moving head is shown only if the count starts below the end of the gauge.
    MovingEffectObject->SetActive(float(from) < m_moveSlider->maximum);
    ScoreText->GetObject().Parent().Get<ClipPlayer>()->Play();
    return Tween::Of(this, double(from), double(to), MoveSeconds, [this](double value) {
        m_moveSlider->SetValue(float(value));
        ScoreText->SetNumber(long(value));
        PlaceOnGauge(MovingEffectObject, float(value), m_moveSlider->maximum);
        ticker.Step();
    });
}

void MissionPlanPartControl::Close() {
    // Close can come at the end of the presentation or from outside in the middle of it, so
    // running routines are stopped first. CloseAction is called while the step is still active.
    StopRoutines();
    CloseAction();
    SetActive(false);
}

} // namespace game
