// One item in a frame: its picture, stars, name and count. Held down, it tells what it is.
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

enum class SLOT_ITEM_TYPE { Default, Shop, CardManagement, Mail }; // how it shows the count

class SlotItem : public Component {
    COMPONENT(SlotItem)
  public:
    static Ref<SlotItem> Create(Ref<Object> parent); // a new one; throws LayoutError

    void SetItemSlot(Ref<CNormalItem> item);
    void SetItemSlot(const CNormalItemAttr& item, int count); // held down, it tells its name
    void SetItemSlotItem(Ref<CNormalItem> item, long count);
    void SetItemSlotImage(long resourceID, long value);
    void SetAPSlot(Ref<CItem> item); // a tap tells of it

    void SetItemImage(long resourceID);
    void SetItemImage(const Sprite& picture);
    void SetPieceItemImage(const CNormalItemAttr& piece); // the card that it is a piece of

    Ref<Image> GetItemImage() const { return ItemImg; }

    void SetStarGrade(int grade);
    void SetNewIcon(bool isNew);
    void SetItemName(std::string key);
    void SetCountText(SLOT_ITEM_TYPE type, long count, std::string text = "");
    void DisableCountText();
    void SetBasePopup(std::string key); // what it tells while it is held down

    void Select();
    void Deselect();
    void Enable();
    void Disable();
    void Release(); // lets all its pictures go

    Ref<CItem> GetData() const { return ItemData; }

    Event<Ref<CItem>> TouchCallBack;

  private:
    void OnWake() override;
    void Clear();
    void ShowPicture(Ref<Object> shown);
    void ShowCount(Ref<Text> shown, std::string_view text);
    Async<> Tap();
    Ref<Button> m_SlotButton;
    Ref<Text> m_TextDesc, m_TextCountType1, m_TextCountType2, m_TextCountType3; // each with its badge around it
    std::vector<Ref<Image>> m_StarGradeArray;
    Ref<Image> m_NewIcon, m_CheckOutline, CardImg, ItemImg;
    Ref<Object> m_goPiece, m_goItemImg;
    Ref<SlotItemDetailPopup> m_SlotDetailPopup; // none until it has something to tell
    std::string detail; // a string key
    Ref<CItem> ItemData;
};

} // namespace game
