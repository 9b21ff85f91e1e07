// The half-circle gauge of a card mission: three bands around the goal, which bonus cards widen, and a needle for the player's score.
#pragma once
#include "engine/core/component.h"
#include "game/story/missions/mission_concept_data.h"

namespace engine {
class Image;
} // namespace engine

namespace game {

class AnotherTwoConceptArea;
struct AnotherTwoData;
class CMemberCardItem;

// Angles are in degrees, clockwise from the left end of the arc.
class AnotherTwoMissionGauge : public Component {
    COMPONENT(AnotherTwoMissionGauge)
  public:
    using Cards = std::vector<Ref<CMemberCardItem>>;
    static constexpr int DefaultDegree = 180;

    // Resets the gauge for a mission. The card selection shows no needle at the goal.
    void Init(std::shared_ptr<const AnotherTwoData> mission, bool isMemberCardSelect, const Cards& cards = {});
    // Returns the share by which these cards widen the bands.
    float GetHashTagAddPoint(const Cards& cards) const;
    // Redraws the bands for these cards. CheckInGauge goes on using those of Init.
    void SetAddHashTagCardUP(const Cards& cards);

    // These add or take away a card's abilities, and let the needle swing around the expected score.
    void SelectMoveArrow(const std::array<long, PartCount>& abilities);
    void RemoveArrow(const std::array<long, PartCount>& abilities);
    // Returns whether the needle's swing reaches the band of one star.
    bool CheckInGauge() const;

    void SetCurrentArrow(float score);
    void SetCurrentScore(float score);

  private:
    float DegreesOf(float score) const;
    int TargetDegree() const;
    float HalfWidth(int band, float bonus) const;
    void DrawBands(float bonus);
    void AddAbilities(const std::array<long, PartCount>& abilities, float sign);
    float Swing() const;
    float NeedleAngle() const;
    Async<> SwingNeedle(float first, float second);

    Ref<Image> m_Image_LowGauge, m_Image_MiddleGauge, m_Image_HighGauge, m_Image_CurrentGauge;
    Ref<Object> m_Arrow, m_TargetScoreArrow;
    Ref<AnotherTwoConceptArea> ConceptArea;

    std::shared_ptr<const AnotherTwoData> data;
    float TotalParaValue = 0; // the expected score
    float Degree1 = 0; // half the width of the band of one star
    Routine swinging;
};

} // namespace game
