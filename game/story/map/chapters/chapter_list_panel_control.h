// The head of the story map: the chapter in play with its stars, and a fold-out list of the story's chapters.
#pragma once
#include "game/story/map/chapters/chapter_header_base.h"

namespace game {

struct ChapterData;
struct MissionData;

class ChapterListPanelControl : public ChapterHeaderBase {
    COMPONENT(ChapterListPanelControl)
  public:
    using Chapter = std::shared_ptr<const ChapterData>;

    // Draws the panel for the chapter in play, with the list folded away.
    void Init();
    void InitLoadedChapter();
    void InitChapterListPanel();
    // Loads a chapter and redraws for it. When the chapter is closed or the server refuses, the panel stays as it is.
    Async<> OnSelectChapter(Chapter chapter);
    void SetChapterTitle(const ChapterData& chapter);

  private:
    void OnStart() override;
    void SelectRow(const ChapterListItemControl& row) override;
    Async<> StepTo(Chapter neighbour);
    Async<> OpenMission(std::shared_ptr<const MissionData> mission);
    void ShowSeasonSelection();
    void ShowDescription();
    void ShowRewards();
};

} // namespace game
