// One chapter on the second season's map: its wheel of markers, the buttons to its neighbours, and the effect at its end.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/callback.h"

namespace engine {
class Button;
} // namespace engine

namespace game {

class AnotherTwoCircleScrollViewControl;
struct AnotherTwoData;
class AnotherTwoMapObjectControl;

struct WheelTurn;

class AnotherTwoMapPanel : public Component {
    COMPONENT(AnotherTwoMapPanel)
  public:
    // Builds the wheel of a chapter. An unknown chapter changes nothing.
    void InitMap(long chapterIndex);
    // Builds the chapter at which the story stands, and hides both chapter buttons.
    void InitMap();
    void SetMapMoveObj(Ref<Object> background);
    // Both stay hidden where there is no chapter to go to.
    void ShowNextChapterButton(bool show);
    void ShowPrevChapterButton(bool show);
    // Celebrates the chapter's end. The action runs after the player's tap.
    void LastChapterMissionEffect(long chapterNumber, Callback action);
    // Offers to link an account that is linked to no sign-in channel.
    void ChannelConnect();
    // Ends the opening effects of all markers.
    void Remove();

  private:
    void OnDisable() override;
    void OnDestroy() override;
    Ref<AnotherTwoMapObjectControl> AddMarker(std::shared_ptr<const AnotherTwoData> mission, bool isOpen);
    void ObjectsRotate(WheelTurn turn);
    void GoOnToNextChapter();

    Ref<AnotherTwoCircleScrollViewControl> MapScroll;
    // Decorations that turn with the wheel.
    std::vector<Ref<Object>> Objects;
    Ref<Button> NextChapterButton, PrevChapterButton;
    Ref<Object> chapterEffect;
};

} // namespace game
