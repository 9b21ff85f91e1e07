/*
 * Presents the result of a play with rows sorted by rank and a needle that follows the score. Init
 * prepares the gauge and the badges before the base takes over; from then on the base calls the
 * overrides for each row's weight and value, for each card and for each change of the total. The
 * plan step then moves the needle to its own final total.
 */
#include "game/story/season/mission/another_two_presentation.h"
#include "engine/core/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/story/current_play.h"
#include "game/story/missions/present/mission_card_stage.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/another_two_records.h"
#include "game/story/season/mission/another_two_concept_area.h"
#include "game/story/season/mission/another_two_mission_gauge.h"

namespace game {

DESCRIBE(AnotherTwoMissionMemberCardResultControl, MissionMemberCardResultControl, FIELD(MissionGauge), FIELD(Text_Load_desc));
DESCRIBE(AnotherTwoMissionPlanPartControl, MissionPlanPartControl, FIELD(m_AnotherTwoGauge));

void AnotherTwoMissionMemberCardResultControl::Init() {
    const AnotherTwoMissionPlayData& play = AnotherTwoMissionManager::Instance().Current;
    Text_Load_desc->GetObject().Parent().SetActive(true);
    MissionGauge->SetActive(true);
    // False shows the marker at the goal, and the played cards give the bands their bonus width.
    MissionGauge->Init(play.Data, false, play.Selected_Cards);
    SetTextParaColor();
    MissionMemberCardResultControl::Init();
    SuccessScoreText->SetNumber(play.Data->ClearScoreGoal);
}

// The weights that will show stand side by side in the middle.
void AnotherTwoMissionMemberCardResultControl::SetTextParaColor() {
    constexpr float Distance = 215;
    const PartWeights& weights = CurrentConcept().Concept_Params;
    // Three emphasised weights start at 215 * (1 - 3) / 2 = -215 and stand at -215, 0 and 215; a
    // single one stands at 0. This counts on the emphasised weights being the heaviest, as those
    // get the first places.
    float place = Distance * float(1 - std::ranges::count_if(weights, IsEmphasised)) / 2;
    int line = CardLine;
    for (int part : PartsByWeight(weights)) {
        // The parts' badges follow the entry at CardLine, hence the increment before the access.
        Ref<Text> badge = m_Text_AttributeAddArray.at(++line);
        badge->GetObject().Parent().SetPosition({place, 0});
        place += Distance;
        badge->SetColor(SeasonPartColor(part));
        Ref<Image> icon = badge->Find<Image>("Image");
        icon->SetSprite(SeasonPartIcon(part));
        icon->SetColor(SeasonPartColor(part));
    }
}

PartWeights AnotherTwoMissionMemberCardResultControl::LineWeights() const {
    PartWeights weights = MissionMemberCardResultControl::LineWeights();
    std::ranges::sort(weights, std::greater());
    return weights;
}

// Weights and values are sorted separately. Weights {10, 40, 30, 20} and values {5, 2, 9, 1} give
// the rows 40 with 9, 30 with 5, 20 with 2 and 10 with 1. A row's index is therefore a rank and
// must not be used as a part number.
std::array<long, PartCount> AnotherTwoMissionMemberCardResultControl::LineValues(const CMemberCardItem& card) const {
    std::array<long, PartCount> values = MissionMemberCardResultControl::LineValues(card);
    std::ranges::sort(values, std::greater());
    return values;
}

// A card's large picture is let go of before the next is loaded.
Async<> AnotherTwoMissionMemberCardResultControl::PresentCard(Ref<CMemberCardItem> card) {
    co_await MissionMemberCardResultControl::PresentCard(card);
    cardStage->Clear();
    co_await EndOfFrame();
}

void AnotherTwoMissionMemberCardResultControl::UpdateSlider() {
    MissionMemberCardResultControl::UpdateSlider();
    MissionGauge->SetCurrentArrow(float(accumValue));
}

// The step ends as soon as the total has moved.
Async<> AnotherTwoMissionPlanPartControl::GaugeEffect(long from, long to) {
    // The needle jumps to the final score at once, while the number counts up from the old one.
    m_AnotherTwoGauge->SetCurrentArrow(float(to));
    co_await MoveTotal(from, to);
}

} // namespace game
