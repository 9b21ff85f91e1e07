// The player's picture in its frame. It is drawn anew whenever it comes to the screen.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"

namespace engine {
class Image;
}

namespace game {
using namespace engine;

class ProfileImageControl : public Component {
    COMPONENT(ProfileImageControl)
  public:
    static long CurrentPicture(); // of the player: a member card or a resource; the usual one until he has chosen
    void SetProfileImage(long value); // the same

  private:
    void OnWake() override;
    void OnEnable() override;
    Ref<Image> ProfileImage;
    std::vector<Ref<Image>> ProfileImageBGList; // behind cards of the grades 1, 2 and 3; there may be none
    // Without this, the picture is another player's, and only SetProfileImage changes it.
    bool isOwn = true;
    float lift = 10; // how much further up a card stands here than it says itself
    Vec3 home; // of the picture
};

} // namespace game
