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
    // These set what the tooltip describes, and forget what it described before. The thumbnail of a card needs none of them.
    void ClearData() { SetSubject({}); }

    void SetItemInfo(long itemIndex, ITEM_TYPE itemType) { SetSubject(Item{itemIndex, itemType}); }

    void SetItemInfo(std::shared_ptr<const DropTable> dropTable) { SetSubject(dropTable); }

    void SetItemInfo(REWARD_TYPE type) { SetSubject(type); }

    void SetCardInfo(Ref<CMemberCardItem> card) { SetSubject(card); }

    // With isKey, both texts are string keys.
    void SetTextInfo(std::string desc, std::string title, bool isKey = false) { SetSubject(Words{desc, title, isKey}); }

    // Keeps the other data. An item, a drop or a reward goes before the ability; a text or a card goes after it.
    void SetAbilityType(MEMBER_ABILITY_TYPE type) { _abilityType = type; }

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
        bool isKey;
    };

    using Subject = std::variant<std::monostate, Item, std::shared_ptr<const DropTable>, REWARD_TYPE, Ref<CMemberCardItem>, Words>;

    void SetSubject(Subject to);

    void OnWake() override;

    void OnDisable() override { Close(); }

    void OnDestroy() override { Close(); }

    Async<> Open();
    Ref<PopupToolTip> Show() const;
    void Close();

    Subject subject;
    MEMBER_ABILITY_TYPE _abilityType{};
    float _holdTime_second = 0.5f;
    Ref<PointerEvents> finger;
    Routine hold;
    Ref<PopupToolTip> _popupUI;
    bool showed = false;
};

} // namespace game
