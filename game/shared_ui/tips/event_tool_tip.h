// Shows a tooltip while a finger rests on this icon.
#pragma once
#include "engine/core/value.h"
#include "game/common/types/reward_type.h"
#include "game/data/tables/drop_table.h"
#include <memory>
#include <string>
#include <variant>

namespace engine {
class PointerEvents;
}

namespace game {

class CMemberCardItem;
class PopupToolTip;
enum class MEMBER_ABILITY_TYPE;

class EventToolTip : public Component {
    COMPONENT(EventToolTip)
  public:
    // What the icon stands for; a card's thumbnail knows it by itself.
    void ClearData() { what = {}; }

    void SetItemInfo(long itemIndex, ITEM_TYPE itemType) { what = Item{itemIndex, itemType}; }

    void SetItemInfo(std::shared_ptr<const DropTable> dropTable) { what = dropTable; }

    void SetItemInfo(REWARD_TYPE type) { what = type; }

    void SetCardInfo(Ref<CMemberCardItem> card) { what = card; }

    void SetAbilityType(MEMBER_ABILITY_TYPE type) { what = type; }

    void SetTextInfo(std::string desc, std::string title) { what = Words{desc, title}; } // string keys, or texts as they are

    // Returns whether the present touch, or the one that has just ended, brought up the tooltip.
    bool ShowedInLastTouch() const { return showed; }

  private:
    Ref<CMemberCardItem> CardToShow() const; // Defined in wiring/ui.cpp.

    struct Item {
        long index;
        ITEM_TYPE type;
    };

    struct Words {
        std::string desc, title;
    };

    void OnWake() override;

    void OnDisable() override { Close(); }

    void OnDestroy() override { Close(); }

    Async<> Open();
    Ref<PopupToolTip> Show() const;
    void Close();

    std::variant<std::monostate, Item, std::shared_ptr<const DropTable>, REWARD_TYPE, Ref<CMemberCardItem>, MEMBER_ABILITY_TYPE, Words>
        what;
    float _holdTime_second = 0.5f;
    Ref<PointerEvents> finger;
    Routine hold;
    Ref<PopupToolTip> _popupUI;
    bool showed = false;
};

} // namespace game
