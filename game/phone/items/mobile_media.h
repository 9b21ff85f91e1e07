// The pictures, voices and videos of a phone event, which all share one download tag.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "game/patch/lists/resource_update_data.h"
#include <string>

namespace game {
using namespace engine;

// Follows the media of one event for the widget that it is added to, and can fetch or delete them.
class MobileMedia : public Component {
    COMPONENT(MobileMedia)
  public:
    // Takes an event, and reads the state of its media.
    void Follow(long gdid);
    // Reads the state again.
    void Update();
    // Asks the player and downloads the media in the foreground, in place of a queued job. The player is told if that fails.
    // It does nothing if they are on the device, or no event has been taken.
    Async<> Download();
    void Delete();

    bool IsOnDevice() const { return State == DownloadItemState::CAN_DELETE; }

    // If this is true, media of which the CDN has a newer version count as CAN_UPDATE. Otherwise they are shown as they are.
    bool wantsNewest = false;
    // Is NONE until an event has been taken.
    Value<DownloadItemState> State{DownloadItemState::NONE};

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnQueueChanged(const std::string& tag);
    std::string Tag() const;
    DownloadItemState ReadState() const;

    long event = 0;
};

} // namespace game
