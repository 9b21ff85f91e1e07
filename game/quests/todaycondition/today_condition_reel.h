// One reel of the roulette. Its children are its items, one for each slot row. It stops at once, without easing.
#pragma once
#include "engine/core/component.h"
#include "engine/core/describe.h"

namespace game {
using namespace engine;

class CSoundObject;

enum class REELTYPE { MEMBER = 0, STAT_TYPE = 1, STAT_VALUE = 2 };
const EnumName* NamesOf(REELTYPE);

class TodayConditionReel : public Component {
    COMPONENT(TodayConditionReel)
  public:
    // Fills the items from the slot table and lines them up. Items beyond the table's rows are hidden.
    void SetPosition();
    // Puts the current condition's item on the centre row, and its two neighbours beside it.
    void StopPosition();

    bool spin = false;

  private:
    void OnFrame() override;

    REELTYPE RouletteType = REELTYPE::MEMBER;
    // Holds the heights of the rows. Items that are out of sight wait on the first.
    std::vector<int> rectPosY;
    // This is in world units a second.
    int speed = 15;
    std::vector<Ref<Object>> items;
};

// Plays the sounds that the popup's clips ask for.
class TodayConditionAniSound : public Component {
    COMPONENT(TodayConditionAniSound)
  public:
    void OnPlayClock();
    void OnPlayIconTextSound();

  private:
    void OnDisable() override;

    Ref<CSoundObject> cSoundObject;
};

} // namespace game
