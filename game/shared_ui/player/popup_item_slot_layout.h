// A row of item slots, as standard popups have one.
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
        long Item = 0; // one that there is not gets no slot
        int Count = 0;
        long Resource = 0; // 0: the item's own thumbnail
    };

    void SetItemSlot(int count, int grade, std::string key, long resourceID); // the same one several times, all new
    void SetItemSlot(const RewardDB& reward); // its items; an unknown one leaves its slot unfilled
    void SetItemSlot(const std::vector<Entry>& entries);
    void SetItemSlot(const std::vector<Ref<CNormalItem>>& items); // none: an empty place
    void SetItemSlot(const Sprite& picture);
    void SetItemSlot(long resourceID);
    void ChangeSlotItemCount(const std::vector<int>& counts); // of the entries, in their order
    void DestroyAllChild();

    // What the forms for owned items and for a resource id copy. It stands outside the row. Without it they only empty the row.
    Ref<ItemSlot> _ItemSlot;

  private:
    struct Made {
        Ref<SlotItem> Slot;
        int Entry; // which of those that were given
    };

    Ref<SlotItem> Add(bool isNew, int grade);
    Ref<ItemSlot> CopyItemSlot();
    std::vector<Made> _listSlotItem;
};

} // namespace game
