#pragma once
#include "game/scenario/narvo/core/command.h"

namespace game {

class VideoPlayer_Common;
}

namespace game::Narvo {

// Plays a film of the story's download over the stage, and continues when it has ended or has failed.
class PlayVideo : public Command {
    COMPONENT(PlayVideo)
  public:
    // Returns where the film of a story lies, relative to the data folder.
    static std::string MoviePath(const std::string& storyName, const std::string& videoPath);

    std::string GetSummary() const override { return videoPath.empty() ? "Error: No video path." : "Play : " + videoPath; }

    std::string videoPath;
    bool useSimpleBack = false;
    bool useEndUI = false; // Only stored.
    // Null while no film runs.
    Ref<VideoPlayer_Common> VideoPlayer;

  private:
    Step OnEnter() override;
    void Play(Vec2 screenSize);

    bool isFinished = false;
};

} // namespace game::Narvo
