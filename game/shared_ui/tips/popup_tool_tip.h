// Says what an icon stands for, beside the finger that rests on it.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Image;
class Sprite;
class Text;
} // namespace engine

namespace game {

class CMemberCardItem;
enum class ITEM_TYPE;
enum class MEMBER_ABILITY_TYPE;
enum class REWARD_TYPE;
struct DropTable;

class PopupToolTip : public Popup {
    POPUP(PopupToolTip)
  public:
    void OpenUI(long itemIndex, ITEM_TYPE itemType);
    void OpenUI(REWARD_TYPE type);
    void OpenUI(const DropTable& dropTable);
    void OpenUI(Ref<CMemberCardItem> card);
    void OpenUI(MEMBER_ABILITY_TYPE type);
    // With isKey, both texts are string keys.
    void OpenUI(const std::string& desc, const std::string& title, bool isKey);
    // Each shows the text of a string key, or hides its line if that text is blank.
    void SetTitle(std::string_view key);
    void SetInfo(std::string_view key);

    // Returns whether the item lies left of the screen's middle, so that there is more room to its right.
    static bool IsLeftPosition(Ref<Object> item);
    // Moves the tooltip, scaled to 0, to the item's upper corner: the right one for an item on the left.
    void SetPositionToItem(Ref<Object> item, bool isLeft);

    // The back key does nothing, because the tooltip goes when the finger lifts.
    void OnBackKeyPress() override {}

  private:
    void ShowAbilities(std::vector<int> scores, Ref<CMemberCardItem> card); // Defined in wiring/ui.cpp.

    void Show(const std::string& title, const std::string& info);
    void ShowPicture(const Sprite& picture);
    void ShowCardPiece(long card);
    void SetPositionToTouch();

    Ref<Object> Box, ItemBox, IconArea;
    Ref<Text> ItemTitle, Info;
    Ref<Image> Img, CardImg, CardBg;
    // The panel of a card's abilities.
    Ref<Object> Layout;
};

} // namespace game
