// stUISlot, one slot of a gacha board, with its four looks.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {

using namespace engine;

struct GachaBoardTable;

// Returns the resource id of a board reward's icon, or 0.
long GetRewardRes(int rewardType, long id);
// Plays the header's arrival effect if the reward is action points, gold or gems.
void UpdateHud(int rewardType);

class stUISlot : public Component {
    COMPONENT(stUISlot)
  public:
    // Shows the slot as hidden.
    void SetDefaultBG();
    // Shows what a pick of this slot costs.
    void ShowReady(const GachaBoardTable& board);
    // Shows the reward with its count, as it is found.
    void ShowRevealed(long icon, int count);
    // Shows the reward as it stays on the board.
    void ShowSettled(long icon);

    bool IsOpen() const { return isOpen; }

  private:
    enum Background { Hidden, Selected, Settled };

    // Hides everything that lies on the background. Every look begins with this.
    void DeActive();
    void SetBG(Background state);
    void SetOpenText();
    void SetPriceIcon(int priceType);
    void SetPriceValue(int price);
    void SetRewardIcon(long icon);
    void SetRewardIconBig(long icon);
    void SetRewardCount(int count);

    Ref<Image> bg, priceIcon, rwIcon, rwIconBig;
    Ref<Text> openText, priceValue, rwCount;
    bool isOpen = false;
};

} // namespace game
