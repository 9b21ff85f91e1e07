// The page of one styling set: the member wearing all of it, its hashtags, and a slot for each piece.
#pragma once
#include "engine/core/object.h"
#include "game/collections/pictorial/pictorial_book_manager.h"

namespace engine {
class Image;
} // namespace engine

namespace game {

class CCometicItemAttr;

// Writes a set's number and name into the "CosmeticNumber" of a title bar. An unknown set leaves it as it is.
void ShowSetTitle(const Object& titleBar, const MemberCollectData& set);

class PictorialBookCosmeticDetailSetInfoUI : public Component {
    COMPONENT(PictorialBookCosmeticDetailSetInfoUI)
  public:
    enum class ENTRY_PAGE { ENTRY_NONE = -1, ENTRY_COLLECTION, ENTRY_COSMETIC };
    static constexpr int MAX_TAG_COUNT = 3;

    // Only the first call counts.
    void Initialize();
    // A set without entries is ignored.
    void SetData(std::shared_ptr<MemberCollectData> set);
    void Release();

    // These three serve a page that is shown alone, outside the paged view.
    void OpenDetailSetInfo(ENTRY_PAGE entryPage);
    void CloseDetailSetInfo();
    void CloseBackCosmeticPage();

  private:
    struct uiSlot {
        Ref<Object> goBase, goDimmed, complete;
        Ref<Image> img;
        std::shared_ptr<CCometicItemAttr> itemAttr;
    };

    void HideFigureAndSlots();
    void ShowTags(long setId);
    void FillSlot(uiSlot& slot, const CollectionData& entry);
    void OnBtnSetSlot(int index);
    void ShowPartInfo(int index);
    void OnBack();

    ENTRY_PAGE entry_page_type = ENTRY_PAGE::ENTRY_NONE;
    std::map<int, Ref<Image>> _dicBody; // the figure's layers, by COSMETIC_ITEM_TYPE
    std::vector<uiSlot> _arrSlot;
    std::shared_ptr<MemberCollectData> _setData;
};

} // namespace game
