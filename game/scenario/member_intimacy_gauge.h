// A member's picture with his intimacy.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Sprite;
}

namespace game {
using namespace engine;

class CMember;

class MemberIntimacyGauge : public Component {
    COMPONENT(MemberIntimacyGauge)
  public:
    void SetData(const Sprite& picture, Ref<CMember> member);
    void Release(); // its pictures
};

} // namespace game
