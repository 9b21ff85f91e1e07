// One chapter on the story map: its wheel of mission markers, the buttons to its neighbours, and the effect at its end.
#pragma once
#include "engine/core/value.h"
#include "game/story/map/wheel/map_panel_base.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

class CircleScrollViewControl;
class NewMapObjectControl;
class SelectItemControl;
struct ChapterData;
struct MissionData;

class MapPanelControl : public MapPanelBase {
    COMPONENT(MapPanelControl)
  public:
    static constexpr int NUM_PER_ROW = 3;

    // Builds the wheel of a chapter. An unknown chapter leaves it empty.
    virtual void InitMap(long chapterIndex);
    // Builds the chapter at which the group's story stands, and keeps the chapter numbers up to date from then on.
    void InitMap();
    void InitChapterNumber();
    void ShowNextChapterButton(bool show) override;
    void ShowPrevChapterButton(bool show) override;
    // Celebrates the chapter's end. The action runs after the player's tap, unless a tutorial takes over.
    void LastChapterMissionEffect(int chapterNumber, Callback action);
    // Opens the tutorial of the members' stories if it is due, and returns whether it was.
    bool CheckAndIsShowMemberStoryTutorial();
    // Marks the next mission, where the build has left that to a tutorial.
    void PlayLastSlotEffect();
    static void SetTextColor(Ref<Text> text);

    Ref<Object> GetTutoTargetSlot() const { return m_TutoMoveTargetSlot; }

    void Release() { GetObject().Destroy(); }

    // Raised at the end of each build.
    Event<bool> UpdateFunc;

  protected:
    Ref<NewMapObjectControl> AddMarker(std::shared_ptr<const MissionData> mission, bool isOpen);
    void MarkIfNext(Ref<NewMapObjectControl> marker);
    void DismissChapterEffect();
    void GoOnToNextChapter();
    Async<> ExplainLevelShortage(int level);
    void LightUpNextButton();

    Ref<CircleScrollViewControl> MapScroll;
    Ref<SelectItemControl> ChapterNumPanel;
    // One number frame for each member.
    std::vector<Ref<Object>> ChapterNum;
    Ref<Object> ChapterNum2, m_TutoMoveTargetSlot, m_NextButtonEffect;
    Ref<NewMapObjectControl> MapLastSlot;
    Callback afterChapterEffect;
};

class MemberScenarioMapPanelControl : public MapPanelControl {
    COMPONENT(MemberScenarioMapPanelControl)
};

} // namespace game
