// A row of item slots, as standard popups have one.
#pragma once
#include "engine/core/component.h"
#include "engine/render/sprite.h"

namespace game {
using namespace engine;

class CNormalItem;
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
    void SetItemSlot(const RewardDB& reward); // its items
    void SetItemSlot(const std::vector<Entry>& entries);
    void SetItemSlot(const std::vector<Ref<CNormalItem>>& items); // none: an empty place
    void SetItemSlot(const Sprite& picture);
    void SetItemSlot(long resourceID);
    void ChangeSlotItemCount(const std::vector<int>& counts); // of the entries, in their order
    void DestroyAllChild();

  private:
    struct Made {
        Ref<SlotItem> Slot;
        int Entry; // which of those that were given
    };

    Ref<SlotItem> Add(bool isNew, int grade);
    std::vector<Made> _listSlotItem;
};

} // namespace game
