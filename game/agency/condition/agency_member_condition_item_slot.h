// One condition item in the member's popup: a tap or a hold chooses units, and the mark takes them back.
#pragma once
#include "engine/core/component.h"
#include <memory>

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CItem;
class CItemAttr;
class CNormalItemAttr;
class PopupAgencyMemberCondition;
class PopupItemDetailInfo;

class AgencyMemberConditionItemSlot : public Component {
    COMPONENT(AgencyMemberConditionItemSlot)
  public:
    // Shows the item of the row's grade, as one that the player does not own.
    void Init(std::shared_ptr<CItemAttr> tableitemdata);
    void SetData(Ref<PopupAgencyMemberCondition> parent, Ref<CItem> itemdata);

    void Reset() { SetUseCount(0); }

    // Refuses the player's choices for as long as the popup lives.
    void SetDisable() { IsDisable = true; }

    // Chooses one more unit. Returns false if none is left, or the condition would be full without it.
    bool AddUseItem();

  private:
    void OnWake() override;
    int OwnedCount() const;
    void SetUseCount(int count);
    bool TakeBackUnit();
    void OnItemTapped();
    void OnItemHeld();
    void OnTakeBackTapped();
    void ShowItemDetails();

    Ref<PopupAgencyMemberCondition> Parent;
    Ref<CItem> ItemData; // null if the player owns none
    std::shared_ptr<CItemAttr> Tableitemdata;
    std::shared_ptr<CNormalItemAttr> normalItemAttr;
    int UseCount = 0;
    bool IsDisable = false;
    Ref<Button> Btn, UnSelectBtn;
    Ref<Image> ItemImage;
    Ref<Text> CurrentItemCount, MaxItemCount;
    Ref<Object> SelectIcon;
    Ref<PopupItemDetailInfo> details;
};

} // namespace game
