// The concept panel of an entry page: the title, the keywords, what a play can bring, and the special reward.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

struct AnotherTwoData;
struct MissionConceptData;
struct MissionData;
class MissionKeywordPanelControl;
class MissionRewardItemControl;
class SelectItemControl;

class MissionRewardPageNavigationControl : public Component {
    COMPONENT(MissionRewardPageNavigationControl)
  public:
    void SetData(std::shared_ptr<const MissionData> mission);
    void SetData(std::shared_ptr<const AnotherTwoData> mission);

    // They page through the mission's concepts, and stop at the ends.
    void Next() { MoveTo(CurrentIndex + 1); }

    void Prev() { MoveTo(CurrentIndex - 1); }

    long GetSelectedConceptCode() const { return Index_List.at(CurrentIndex); }

    // Returns the event stage's drop table 1 to 5, or 0 for any other number.
    static long GetEventStageDropIndex(int slot);

    // Runs after Next or Prev has moved.
    Callback ValueChangeFunction;

  private:
    void OnWake() override;
    void MoveTo(int index);
    void ShowConcept();
    void ShowEventStage();
    void ShowSecondSeason();
    void ShowStory();
    void ShowHeading(const std::string& titleKey, const MissionConceptData& data);
    void ShowDrops(const MissionConceptData& data, bool hidesRepeats);
    void ShowSpecialArea(bool shown);
    void ShowStarReward();
    void ShowRateReward();

    Ref<Text> ConceptTitleText;
    Ref<SelectItemControl> NextButton, PrevButton;
    Ref<MissionKeywordPanelControl> KeywordPanel;
    Ref<Object> m_Rect_ScrollContent, m_obj_Special_Dim;
    std::vector<Ref<MissionRewardItemControl>> Reward_List;
    Ref<Text> m_Text_Special_Desc3, m_Text_Special_Count;
    Ref<Image> m_Image_Special;

    std::vector<long> Index_List;
    int CurrentIndex = 0;
    std::shared_ptr<const MissionData> Data;
    std::shared_ptr<const AnotherTwoData> AnothertwoData;
};

} // namespace game
