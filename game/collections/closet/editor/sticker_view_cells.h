// The cells of the decoration panel's two lists: the tab of a set, and a row of six items.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Image;
} // namespace engine

namespace game {
using namespace engine;

class CItemAttr;

class StickerViewTabObj : public Component {
    COMPONENT(StickerViewTabObj)
  public:
    void SetData(long setId, bool isSpeech, bool isNew);
    void Seleced(bool isSelected);

    long SetID = 0;

  private:
    void OnWake() override;
    void OnTapped();

    Ref<Image> img_Thum;
    Ref<Object> img_TabBG, dimObj, redDot;
};

class StickerViewScrollItem : public Component {
    COMPONENT(StickerViewScrollItem)
  public:
    enum class ScrollItemType { NONE, STICKER, SPEECH };

    // Shows a sticker or a speech bubble. A null item hides the cell.
    void SetData(ScrollItemType type, std::shared_ptr<const CItemAttr> item);

  private:
    void OnWake() override;
    void OnTapped();

    Ref<Image> img_Thum;
    ScrollItemType eItemType = ScrollItemType::NONE;
    std::shared_ptr<const CItemAttr> _item;
};

class StickerViewScrollBigSlot : public Component {
    COMPONENT(StickerViewScrollBigSlot)
  public:
    std::vector<Ref<StickerViewScrollItem>> ItemList;
};

} // namespace game
