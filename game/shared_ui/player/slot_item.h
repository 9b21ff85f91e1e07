// Shows one item in a frame: its picture, stars, name and count. While it is held down, a bubble describes it.
#pragma once
#include "engine/core/value.h"
#include "engine/render/sprite.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CItem;
class CNormalItem;
class CNormalItemAttr;
class SlotItemDetailPopup;

// The looks of the count.
enum class SLOT_ITEM_TYPE { Default, Shop, CardManagement, Mail };

class SlotItem : public Component {
    COMPONENT(SlotItem)
  public:
    // Makes a slot. Throws LayoutError.
    static Ref<SlotItem> Create(Ref<Object> parent);

    // These fill the whole slot.
    void SetItemSlot(Ref<CNormalItem> item);
    // The bubble shows the item's name.
    void SetItemSlot(const CNormalItemAttr& item, int count);
    void SetItemSlotItem(Ref<CNormalItem> item, long count);
    void SetItemSlotImage(long resourceID, long value);
    // Taps pass the item to TouchCallBack.
    void SetAPSlot(Ref<CItem> item);

    void SetItemImage(long resourceID);
    void SetItemImage(const Sprite& picture);
    // Shows the card of which the item is a piece.
    void SetPieceItemImage(const CNormalItemAttr& piece);

    Ref<Image> GetItemImage() const { return ItemImg; }

    void SetStarGrade(int grade);
    void SetNewIcon(bool isNew);
    void SetItemName(std::string key);
    // The text replaces the count in the look CardManagement.
    void SetCountText(SLOT_ITEM_TYPE type, long count, std::string text = "");
    void DisableCountText();
    // Sets the string key of the text in the bubble.
    void SetBasePopup(std::string key);

    void Select();
    void Deselect();
    void Enable();
    void Disable();
    // Lets go of the sprites of its images.
    void Release();

    Ref<CItem> GetData() const { return ItemData; }

    Event<Ref<CItem>> TouchCallBack;

  private:
    void OnWake() override;
    void Clear();
    void ShowPicture(Ref<Object> shown);
    void ShowCount(Ref<Text> shown, std::string_view text);
    void Tap();
    Ref<Button> m_SlotButton;
    // Each count stands in a badge, its parent.
    Ref<Text> m_TextDesc, m_TextCountType1, m_TextCountType2, m_TextCountType3;
    std::vector<Ref<Image>> m_StarGradeArray;
    Ref<Image> m_NewIcon, m_CheckOutline, CardImg, ItemImg;
    Ref<Object> m_goPiece, m_goItemImg;
    // The bubble and the string key of its text. It is null until a key has been set.
    Ref<SlotItemDetailPopup> m_SlotDetailPopup;
    std::string detail;
    Ref<CItem> ItemData;
};

} // namespace game
