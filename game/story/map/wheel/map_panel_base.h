// What the panels of all maps have in common: decorations that turn with the wheel, the buttons to the neighbouring chapters,
// and the effect at a chapter's end.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"

namespace engine {
class Button;
} // namespace engine

namespace game {

struct WheelTurn;

class MapPanelBase : public Component {
    COMPONENT(MapPanelBase)
  public:
    // Both stay hidden where there is no chapter to go to.
    virtual void ShowNextChapterButton(bool show) = 0;
    virtual void ShowPrevChapterButton(bool show) = 0;
    // Offers to link an account that is linked to no sign-in channel.
    void ChannelConnect();

  protected:
    void OnDestroy() override;
    // Turns the decorations, and shows a chapter button at either end of the wheel.
    void ObjectsRotate(WheelTurn turn);
    // Turns the decorations with a wheel that has moved by `delta` degrees, each more slowly than the one before.
    void TurnDecorations(float delta);
    void HideChapterButtons();
    // Shows the effect for a finished chapter in place of an earlier one. A tap destroys it and runs the callback.
    void ShowChapterEndEffect(long chapterNumber, Callback onDismissed);

    // The decorations of the map.
    std::vector<Ref<Object>> Objects;
    Ref<Button> NextChapterButton, PrevChapterButton;

  private:
    Ref<Object> chapterEffect;
};

} // namespace game
