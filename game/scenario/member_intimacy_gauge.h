// A member's picture with his intimacy.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Image;
class Slider;
class Sprite;
class Text;
}

namespace game {
using namespace engine;

class CMember;

class MemberIntimacyGauge : public Component {
    COMPONENT(MemberIntimacyGauge)
  public:
    // Reads the member once and keeps no reference to him, so a later change of his intimacy shows
    // only after another call.
    void SetData(const Sprite& picture, Ref<CMember> member);

  private:
    Ref<Image> MemberImage;
    Ref<Slider> ExpGauge;
    Ref<Text> LvValue, MemberName, IntimacyValue, IntimacyMaxValue;
};

} // namespace game
