// The panel of a mission's four part scores. A stroke marks the parts that the mission emphasises, a highlight those in which the
// cards are strong, and the "Great" effects those where both meet. A part is numbered from 0 to 3.
#pragma once
#include "engine/core/object.h"
#include "game/story/missions/mission_concept_data.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItem;

class MissionParameter_Weighted : public Component {
    COMPONENT(MissionParameter_Weighted)
  public:
    using Scores = std::array<long, PartCount>;
    using Flags = std::array<bool, PartCount>;

    // Shows zeros without highlights and effects.
    void Init();
    // Makes a long press on a part tell of its ability.
    void InitToolTip();

    // Highlights every part that has the top score, unless that is 0.
    void SetScore(const Scores& scores);
    void SetScore_part(int part, long score, bool isStrong);
    void SetBonusScore(long score);

    // A part's own bonus is never written out.
    void ShowPartBonusScore(int part, int) { HidePartBonusScore(part); }

    void HidePartBonusScore(int part);

    void ShowPartScoreStrongly_ByCard(const Flags& strong);
    void ShowPartScoreStrongly_ByCard(int part, bool isStrong);
    void ShowPartScoreStrongly_ByMission();
    // Shows a card's abilities for its tooltip: the two highest with a stroke, and those that today's condition raises in colour.
    void ShowPartScoreStrong_ByHighest2nd(std::vector<int> scores, Ref<CMemberCardItem> card);

    // Only an emphasised part plays the effect. At the `end` of a selection it plays a second one.
    void ShowGreat_ByCard(int part, bool effect, bool end);
    void ShowGreat_ByCard(const Flags& effects, bool end);

    using Component::GetObject;

    Ref<Object> GetObject(int part) const { return Score_Part_List.at(part); }

  private:
    std::vector<Ref<Object>> Score_Part_List;
    Ref<Object> Great_Animations; // without it, no "Great" effect plays
    Ref<Text> BonusText;
    Flags strong_parts_mission{};
};

// Returns the second highest of four values, counting ties.
template <class T> T SecondHighest(std::array<T, PartCount> values) {
    std::ranges::sort(values);
    return values[PartCount - 2];
}

} // namespace game
