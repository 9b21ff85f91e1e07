// Small selectable pictures of cards: one slot, and the list of all that can be the player's profile picture.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/value_callback.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace game {

class CItem;

// Its layout is UI/CardManagement/SlotProfile.
class SlotProfile : public Component {
    COMPONENT(SlotProfile)
  public:
    // Shows a card, or any other item's thumbnail. With `selectsOnPick`, a tap also marks the slot.
    void SetProfileImageSlot(CItem& item, bool selectsOnPick);
    // Marks the picture in use, which cannot be picked.
    void Equip();
    void UnEquip();
    void SelectProfile();
    void DeselectProfile();
    // Lets go of the picture.
    void Remove();

    // Receives the id of the item that was picked.
    ValueCallback<long> SelectCallback;

  private:
    void Pick(long id, bool selectsOnPick);

    Ref<Button> Btn;
    Ref<Image> ProfileImage, EquipedOutline;
    std::vector<Ref<Image>> ProfileImageBGList; // of the grades 1 to 3
    Ref<Object> SelectOutline, NewIcon;
};

// Its layout is UI/CardManagement/SlotProfileList.
class SlotProfileList : public Component {
    COMPONENT(SlotProfileList)
  public:
    // Adds a slot for the default picture, and one for every owned card.
    void SetProfileImageSlot();
    Ref<SlotProfile> MakeProfileSlotItem(CItem& item);
    // Remembers the id and deselects every slot.
    void SelectProfileImage(long id);

    // Returns the picked id; until a slot is picked, that of the picture in use, or 0.
    long GetSelectedProfileImage() const { return SelectedProfileImageIndex; }

    void Remove();
    void DestroyAllChild();

  private:
    Ref<Object> SlotItemPrefab;
    std::vector<Ref<SlotProfile>> m_SlotItemList;
    long SelectedProfileImageIndex = 0;
};

} // namespace game
