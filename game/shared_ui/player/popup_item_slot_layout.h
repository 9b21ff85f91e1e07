// The row of item slots in a standard popup.
#pragma once
#include "engine/core/component.h"
#include "engine/render/sprite.h"

namespace game {
using namespace engine;

class CNormalItem;
class ItemSlot;
class SlotItem;
struct RewardDB;

class PopupItemSlotLayOut : public Component {
    COMPONENT(PopupItemSlotLayOut)
  public:
    struct Entry {
        long Item = 0;
        int Count = 0;
        // Replaces the item's thumbnail, unless it is 0.
        long Resource = 0;
    };

    // Adds several slots of the same thing, all marked as new.
    void SetItemSlot(int count, int grade, std::string key, long resourceID);
    // Adds the reward's items. An unknown item leaves its slot unfilled.
    void SetItemSlot(const RewardDB& reward);
    // Adds a slot for each entry that has a picture.
    void SetItemSlot(const std::vector<Entry>& entries);
    // Replaces the row by these items. A null item leaves a gap.
    void SetItemSlot(const std::vector<Ref<CNormalItem>>& items);
    // Adds a slot with just a picture.
    void SetItemSlot(const Sprite& picture);
    // Replaces the row by one picture.
    void SetItemSlot(long resourceID);
    // Changes the counts of the entries, given in the order of the entries.
    void ChangeSlotItemCount(const std::vector<int>& counts);
    void DestroyAllChild();

    // The two forms that replace the row copy this slot, which stands outside the row. Without it they only empty the row.
    Ref<ItemSlot> _ItemSlot;

  private:
    struct Made {
        Ref<SlotItem> Slot;
        // The index among the given entries.
        int Entry;
    };

    Ref<SlotItem> Add(bool isNew, int grade);
    Ref<ItemSlot> CopyItemSlot();
    std::vector<Made> _listSlotItem;
};

} // namespace game
