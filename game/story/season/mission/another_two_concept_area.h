// The four parts of a concept as a row of icons, the heaviest first. Emphasised parts have their colour, and the others are grey.
#pragma once
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/widgets/mission_keyword_panel_control.h"

namespace game {

// Returns the parts by their weights, the heaviest first; equal ones keep their order.
std::array<int, PartCount> PartsByWeight(const PartWeights& weights);

// These return this season's colour and picture of a part, which is numbered from 0 to 3.
Color SeasonPartColor(int part);
Sprite SeasonPartIcon(int part);

// Its positions are the base's keywords. The parent of each holds the image "Icon".
class AnotherTwoConceptArea : public MissionKeywordPanelControl {
    COMPONENT(AnotherTwoConceptArea)
  public:
    // Shows the icons alone.
    void ShowConcept(const MissionConceptData& data) override { InitKeyword(data.Concept_Params); }

    void InitKeyword(const PartWeights& weights) override;
};

} // namespace game
