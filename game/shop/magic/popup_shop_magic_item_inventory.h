// Lists each member's star powders with the owned counts.
#pragma once
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/ui/popup/popup.h"
#include <map>

namespace engine {
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class ItemSlot;

using PowderList = std::vector<std::shared_ptr<CNormalItemAttr>>;

// One member's row.
class InventoryScroll : public Component {
    COMPONENT(InventoryScroll)
  public:
    // Hides the slots that are left over.
    void SetUI(MEMBER_TYPE member, const PowderList& powders);

  private:
    Ref<Text> title;
    std::vector<Ref<ItemSlot>> listSlot;
};

class PopupShopMagicItemInventory : public Popup {
    POPUP(PopupShopMagicItemInventory)
  public:
    void Initialize();

  private:
    void SetData();
    Component* RowAt(int index);

    std::map<MEMBER_TYPE, PowderList> dicInvenData;
    Ref<ListView> list;
};

} // namespace game
