// The subtitles of a film: one line at a time, as its clock says.
#pragma once
#include "engine/core/component.h"
#include "game/media/srt_data.h"
#include <memory>
#include <vector>

namespace engine {
class Text;
}

namespace game {
using namespace engine;

class VideoCaption : public Component {
    COMPONENT(VideoCaption)
  public:
    using Lines = std::shared_ptr<const std::vector<CSrtData>>; // none: the film has none
    void SetLines(Lines lines);
    void SetOn(bool on); // as the player wishes
    void ShowAt(double milliseconds);
    void Place(bool isLandscape, bool isAboveButtons);

  private:
    void Show();
    Ref<Text> text;
    Lines lines;
    const CSrtData* line = nullptr; // that is due; none: nobody speaks
    bool isOn = true;
};

} // namespace game
