// One row of the chapter list, in its open, selected or closed look.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"

namespace engine {
class Text;
}

namespace game {

struct AnotherTwoChapterData;
struct ChapterData;

class ChapterListItemControl : public Component {
    COMPONENT(ChapterListItemControl)
  public:
    enum class ChapterItemState { NORMAL, SELECTED, DISABLED };

    void SetData(std::shared_ptr<const ChapterData> chapter) { Data = std::move(chapter); }

    void SetData(std::shared_ptr<const AnotherTwoChapterData> chapter) { AnotherTwoData = std::move(chapter); }

    // Shows the chapter as the one in play, as another open one, or with what the player lacks for it.
    template <class Chapter> void ShowAvailability(const Chapter& chapter, bool isInPlay) {
        if (chapter.IsOpen()) return SetState(isInPlay ? ChapterItemState::SELECTED : ChapterItemState::NORMAL);
        SetState(ChapterItemState::DISABLED);
        if (chapter.CheckEnterableByRequire()) SetNotYetArrive();
        else if (chapter.GetMemberScenarioChapter()) SetIntimacyNotEnough();
        else SetUserLevelNotEnough();
    }

    // Shows the look of the state, and fills its texts and its round icon.
    void SetState(ChapterItemState state);
    // These say on the closed look what the player lacks: a level (in the second season an intimacy level), or a member's intimacy.
    void SetUserLevelNotEnough();
    void SetIntimacyNotEnough();
    // The player lacks nothing but an earlier chapter's end.
    void SetNotYetArrive();

    // Tells the player why the chapter is closed.
    void ExplainClosed() const;

    long ChapterIndex() const;

    ChapterItemState State = ChapterItemState::NORMAL;
    Callback ClickFunc;
    std::shared_ptr<const ChapterData> Data;
    // When set, the row shows this chapter of the second season instead.
    std::shared_ptr<const AnotherTwoChapterData> AnotherTwoData;

  private:
    void OnStart() override;
    void OnTap();
    void FillText(Text& text) const;
    int ChapterNumber() const;

    Ref<Object> NormalStateObject, DisableObject, SelectedObject, ActiveObject;
    Ref<Text> LabelText;
};

} // namespace game
