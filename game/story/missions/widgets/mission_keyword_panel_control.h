// The row of a concept's keywords: one for each emphasised part, the heaviest first.
#pragma once
#include "engine/core/object.h"
#include "game/story/missions/mission_concept_data.h"

namespace game {
using namespace engine;

class MissionKeywordPanelControl : public Component {
    COMPONENT(MissionKeywordPanelControl)
  public:
    // Calls InitKeyword and SetString with the concept's weights and stored names.
    virtual void ShowConcept(const MissionConceptData& data);
    virtual void InitKeyword(const PartWeights& weights);
    // Names the keywords that are on the screen.
    void SetString(const PartNames& names);
    // Makes room on the left when all four keywords are shown.
    void ShiftToRight();
    // Returns the keywords that are on the screen, in part order.
    std::vector<Ref<Object>> GetActiveObject() const;

  protected:
    float StartX();

    std::vector<Ref<Object>> Parameter_List;
    std::optional<float> initPosx;
    PartWeights weights{};
};

} // namespace game
