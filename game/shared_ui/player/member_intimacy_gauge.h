// A member's picture with a gauge of the intimacy.
#pragma once
#include "engine/core/component.h"
#include "game/player/state/player_db.h"

namespace engine {
class Image;
class Slider;
class Sprite;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMember;

class MemberIntimacyGauge : public Component {
    COMPONENT(MemberIntimacyGauge)
  public:
    void SetData(const Sprite& picture, Ref<CMember> member);
    // Shows the intimacy of another player. Its numbers have no group separators.
    void SetData(const Sprite& picture, const PlayerDB::intimacyDB& friendship);
    // Lets go of the sprites of its images.
    void Release();

  private:
    Ref<Image> MemberImage;
    Ref<Slider> ExpGauge;
    Ref<Text> LvValue, MemberName, IntimacyValue, IntimacyMaxValue;
};

} // namespace game
