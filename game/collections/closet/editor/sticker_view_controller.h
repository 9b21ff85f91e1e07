// The closet's decoration panel: the owned stickers or speech bubbles by set, and all that concerns those on the current page.
// Without a current page, the operations on it do nothing.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/cosmetic_item_type.h"
#include <map>

namespace engine {
class Button;
class ListView;
} // namespace engine

namespace game {

class CCometicItemAttr;
class CItemAttr;
class CosmeticStickerObj;

class StickerViewController : public Component {
    COMPONENT(StickerViewController)
  public:
    enum class StickerPanelState { NONE, STICKER, SPEECH };
    static constexpr int ItemCountPerRow = 6;
    // The set id of the tab that lists all sets.
    static constexpr long AllSets = 0;

    // Returns the closet's panel, or null outside the closet.
    static Ref<StickerViewController> Current();
    // Puts the closet into its sticker edit mode, unless it is there.
    static void EnterEditMode();

    void Initialized();
    void SetTabMode(StickerPanelState mode);
    void onClickTab(long setId);

    // Puts a new sticker beside the member, unless the page has as many as allowed.
    void AddSticker(const CItemAttr& item);
    // Replaces the speech bubble by one of this type, and keeps its texts.
    void AddSpeech(long type);
    // Deselects all stickers and brings this one to the front.
    void ClickStickerSelected(Ref<CosmeticStickerObj> sticker);
    // Deselects all stickers.
    void AllStickerUndo();
    void DeleteSticker(Ref<CosmeticStickerObj> sticker);
    void DeleteSpeech();
    // Removes all stickers or the speech bubble, if the player agrees.
    Async<> AllDelete();
    void ActiveSpeechDelBtn(bool isShown);

    StickerPanelState eStickerPanelState = StickerPanelState::NONE;
    long SelectedTabID = AllSets;

  private:
    bool IsSpeechMode() const { return eStickerPanelState == StickerPanelState::SPEECH; }

    void OnToggleTapped();
    // Marks the toggle if the other mode has unseen items.
    void ShowToggleMark();
    Component* onGetTabItemByIndex(int index);
    Component* onGetItemByIndex(int row);

    Ref<Button> btnTabToggle, btnAllDelete;
    Ref<Object> TabToggle_Sticker_Obj, TabToggle_Speech_Obj, TabToggle_NewIcon, EmptyScroll;
    Ref<ListView> mLoopListView_Tab, mLoopListView;
    std::vector<long> tabList;
    std::vector<std::shared_ptr<CCometicItemAttr>> setDataList;
    bool isInit = false;
};

} // namespace game
