// The player's picture in its frame. It is drawn anew whenever it comes to the screen.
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
    void SetProfileImage(long value); // a member card or a resource; below 1: the usual one

  private:
    void OnEnable() override;
    Ref<Image> ProfileImage;
    std::vector<Ref<Image>> ProfileImageBGList; // behind cards of the grades 1, 2 and 3
};

} // namespace game
