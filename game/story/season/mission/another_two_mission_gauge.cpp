/*
 * Turns scores into angles on a half circle and draws bands, a goal marker and a needle with them.
 * Init takes the mission that the other methods read, so it has to come first. Selecting and
 * removing cards changes one running total, from which the needle's swing and CheckInGauge are
 * both worked out. During the presentation, SetCurrentArrow places the needle directly instead.
 */
#include "game/story/season/mission/another_two_mission_gauge.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "game/app/system/defines.h"
#include "game/player/items/member_card_item.h"
#include "game/story/season/another_two_data.h"
#include "game/story/season/mission/another_two_concept_area.h"

namespace game {

DESCRIBE(AnotherTwoMissionGauge, Component, FIELD(m_Image_LowGauge, "Dial/Low"), FIELD(m_Image_MiddleGauge, "Dial/Middle"),
         FIELD(m_Image_HighGauge, "Dial/High"), FIELD(m_Image_CurrentGauge, "Dial/Current"), FIELD(m_Arrow, "Arrow"),
         FIELD(m_TargetScoreArrow, "Target"), FIELD(ConceptArea, "Concept"));

static float Share(int value) { return float(value) / AnotherTwoData::MULTIPLY_SCORE_RATIO_DENOMINATOR; }

// Angles here grow clockwise while the object's z angle has the opposite sign. NeedleAngle undoes
// the same change of sign.
static void PointAt(Object& object, float degrees) { object.SetAngles({0, 0, -degrees}); }

// A mission without a maximum has an empty gauge.
float AnotherTwoMissionGauge::DegreesOf(float score) const {
    return data->ClearScoreMAX == 0 ? 0 : score * DefaultDegree / float(data->ClearScoreMAX);
}

// The product comes before the division, since the integer quotient goal / maximum would be 0 for
// a goal below the maximum. A fraction of a degree is dropped: a goal of 700 out of 1100 gives
// 114.
int AnotherTwoMissionGauge::TargetDegree() const {
    return data->ClearScoreMAX == 0 ? 0 : int(long(data->ClearScoreGoal) * DefaultDegree / data->ClearScoreMAX);
}

void AnotherTwoMissionGauge::Init(std::shared_ptr<const AnotherTwoData> mission, bool isMemberCardSelect, const Cards& cards) {
    // This has to precede the rest, because the angles and the bonus are computed from data.
    data = std::move(mission);
    TotalParaValue = 0;
    ConceptArea->InitKeyword(data->Concept_Params);
    float bonus = std::max(GetHashTagAddPoint(cards), 0.f);
    // Kept for CheckInGauge; a negative bonus counts as none.
    Degree1 = HalfWidth(0, bonus);
    DrawBands(bonus);
    m_Image_CurrentGauge->SetFill(0);
    m_Image_CurrentGauge->SetActive(false);
    PointAt(*m_TargetScoreArrow, float(TargetDegree()));
    m_TargetScoreArrow->SetActive(!isMemberCardSelect);
    // A swing left running would move the needle away from zero again.
    swinging.Stop();
    PointAt(*m_Arrow, 0);
    m_Arrow->SetActive(true);
}

// The bands.

float AnotherTwoMissionGauge::GetHashTagAddPoint(const Cards& cards) const {
    std::vector<std::vector<long>> groups = data->GetHashTagCards();
    float bonus = 0;
    for (size_t group = 0; group < groups.size(); ++group)
        for (const Ref<CMemberCardItem>& card : cards)
            bonus += float(std::ranges::count(groups[group], card->GetItemID())) * Share(data->HashTagAddPoint[group]);
    return bonus;
}

// The bonus widens a band in proportion. With a range share of 0.1, a bonus of 0.5, a goal of 600
// and a maximum of 1000, the half width is 0.15 * 600 = 90 points, or 16.2 degrees.
float AnotherTwoMissionGauge::HalfWidth(int band, float bonus) const {
    float range = Share(data->ClearScoreRange[band]);
    return DegreesOf((range + bonus * range) * float(data->ClearScoreGoal));
}

void AnotherTwoMissionGauge::DrawBands(float bonus) {
    int band = 0;
    // The order of the images has to match that of ClearScoreRange, as band indexes it.
    for (Ref<Image> image : {m_Image_LowGauge, m_Image_MiddleGauge, m_Image_HighGauge}) {
        float halfWidth = HalfWidth(band++, bonus);
        // A fill of 1 covers the half circle. For a goal at 108 degrees and a half width of 16.2,
        // the fill is 0.18 and the band starts at 91.8.
        image->SetFill(2 * halfWidth / DefaultDegree);
        PointAt(image->GetObject(), float(TargetDegree()) - halfWidth);
    }
}

void AnotherTwoMissionGauge::SetAddHashTagCardUP(const Cards& cards) { DrawBands(GetHashTagAddPoint(cards)); }

// The needle.

void AnotherTwoMissionGauge::AddAbilities(const std::array<long, PartCount>& abilities, float sign) {
    for (int part = 0; part < PartCount; ++part) TotalParaValue += sign * Share(data->Concept_Params[part]) * float(abilities[part]);
}

// Returns how far the needle swings to each side. The tables' values count on this second division.
float AnotherTwoMissionGauge::Swing() const {
    constexpr float SwingDivisor = 10000;
    return TotalParaValue * (Share(data->ClearExpectRange) / SwingDivisor);
}

void AnotherTwoMissionGauge::SelectMoveArrow(const std::array<long, PartCount>& abilities) {
    constexpr float ArcEnd = DefaultDegree;
    AddAbilities(abilities, 1);
    float angle = DegreesOf(TotalParaValue);
    // Neither end passes the arc's end: an angle of 175 with a swing of 10 moves between 180 and
    // 165.
    swinging = SwingNeedle(std::min(angle + Swing(), ArcEnd), std::min(angle - Swing(), ArcEnd));
}

void AnotherTwoMissionGauge::RemoveArrow(const std::array<long, PartCount>& abilities) {
    AddAbilities(abilities, -1);
    float angle = DegreesOf(TotalParaValue);
    // The old swing must end before the needle is placed, or it would go on moving it.
    swinging.Stop();
    PointAt(*m_Arrow, angle);
    swinging = SwingNeedle(angle - Swing(), angle + Swing());
}

float AnotherTwoMissionGauge::NeedleAngle() const { return -m_Arrow->GetPlacement().angles.z; }

Async<> AnotherTwoMissionGauge::SwingNeedle(float first, float second) {
    constexpr double TurnSeconds = 0.5;
    double MoveTime = double(CDefines::GetConfigureValue(CONFIGURE_TYPE::ANOTEHERSTORY_S2_SCORE_ANI_TIME));
    auto point = [this](double angle) { PointAt(*m_Arrow, float(angle)); };
    // Starts from wherever the needle stands, so a swing that was cut short goes on without a
    // jump. A MoveTime of zero leaves the needle resting at first.
    co_await Tween::Of(this, NeedleAngle(), first, TurnSeconds, point);
    if (MoveTime > 0) co_await Tween::Of(this, first, second, MoveTime, point).Repeat(-1, Loop::ToAndFro);
}

bool AnotherTwoMissionGauge::CheckInGauge() const {
    float angle = DegreesOf(TotalParaValue);
    // Two intervals meet if each starts before the other ends, and touching counts. With a goal at
    // 108 and Degree1 at 16.2, the band starts at 91.8, so an angle of 85 with a swing of 8
    // reaches it.
    return angle + Swing() >= float(TargetDegree()) - Degree1 && angle - Swing() <= float(TargetDegree()) + Degree1;
}

void AnotherTwoMissionGauge::SetCurrentArrow(float score) { PointAt(*m_Arrow, std::min<float>(DegreesOf(score), DefaultDegree)); }

// The degrees cancel out, leaving score / ClearScoreMAX, or 0 without a maximum.
void AnotherTwoMissionGauge::SetCurrentScore(float score) { m_Image_CurrentGauge->SetFill(DegreesOf(score) / DefaultDegree); }

} // namespace game
