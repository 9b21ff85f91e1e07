// A player's picture in its frame. The own picture is drawn anew whenever the component is enabled.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Image;
}

namespace game {
using namespace engine;

class ProfileImageControl : public Component {
    COMPONENT(ProfileImageControl)
  public:
    // Returns the player's picture: the id of a member card or of a resource. It is the default picture until one is chosen.
    static long CurrentPicture();
    // Shows a picture, given in the same way.
    void SetProfileImage(long value);

  private:
    void OnEnable() override;
    Ref<Image> ProfileImage;
    // The frames behind cards of the grades 1, 2 and 3. Some layouts have none.
    std::vector<Ref<Image>> ProfileImageBGList;
    // Without this, the picture is another player's, and only SetProfileImage changes it.
    bool isOwn = true;
    // How much further up a card stands here than its table says.
    float lift = 10;
};

} // namespace game
