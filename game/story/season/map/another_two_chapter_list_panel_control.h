// The head of the second season's map: the chapter in play with its stars, and a fold-out list of all chapters.
#pragma once
#include "game/story/map/chapters/chapter_header_base.h"
#include "game/story/map/chapters/map_total_score_control.h"
#include "game/story/map/chapters/star_rewards.h"
#include "game/story/season/another_two_chapter_data.h"

namespace engine {
class Button;
} // namespace engine

namespace game {

class AnotherTwoMapTotalScoreControl : public MapTotalScoreControl {
    COMPONENT(AnotherTwoMapTotalScoreControl)
  private:
    StarRewards Rewards() const override;
};

class AnotherTwoChapterListPanelControl : public ChapterHeaderBase {
    COMPONENT(AnotherTwoChapterListPanelControl)
  public:
    using Chapter = std::shared_ptr<const AnotherTwoChapterData>;

    // Draws the panel for the chapter in play, with the list folded away.
    void Init();
    void InitLoadedChapter();
    void InitChapterListPanel();
    // Loads a chapter and redraws for it. When the chapter is closed or the server refuses, the panel stays as it is.
    Async<> OnSelectChapter(Chapter chapter);
    void SetChapterTitle(const AnotherTwoChapterData& chapter);

  private:
    void OnStart() override;
    void SelectRow(const ChapterListItemControl& row) override;
    void ShowChapter(const AnotherTwoChapterData& chapter, std::string_view headerTitle);
    Async<> StepTo(Chapter neighbour);
};

} // namespace game
