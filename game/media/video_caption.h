// Shows the captions of a film, one at a time, by the film's clock.
#pragma once
#include "engine/core/component.h"
#include "game/media/srt_data.h"
#include <memory>
#include <vector>

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class VideoCaption : public Component {
    COMPONENT(VideoCaption)
  public:
    // Null for a film without captions.
    using Lines = std::shared_ptr<const std::vector<CSrtData>>;
    void SetLines(Lines lines);
    // Shows or hides the captions, as the player wishes. The box behind the text returns with the next caption.
    void SetOn(bool on);
    // Shows the caption that is due at this time, or none.
    void ShowAt(double milliseconds);
    void Place(bool isLandscape, bool isAboveButtons);

  private:
    void Show();
    void HideGround();
    Async<> ShowGroundSoon();
    Ref<Text> text;
    // The box behind the text. Some layouts have none.
    Ref<Image> ground;
    Lines lines;
    // The caption that is due, or null.
    const CSrtData* line = nullptr;
    bool isOn = true;
    Routine showingGround;
};

} // namespace game
