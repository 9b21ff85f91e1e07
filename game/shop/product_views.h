// What the shop's slots and popups show in the same way.
#pragma once
#include "engine/core/component.h"
#include "engine/core/object.h"
#include "engine/ui/list_view.h"
#include "game/common/types/shop_data.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class BasePopup;

constexpr int ProductsPerGridRow = 2;

// Returns the number of grid rows that so many products need.
int GridRowsFor(size_t productCount);
// Gives the list this many rows, and redraws it from the first.
void RestartList(ListView& list, int rows);

// Disposes of every row that the list has made, visible or pooled, and resets the list. The list may be null.
template <class RowType> void DisposeRows(Ref<ListView> list) {
    if (!list || !list->IsSetUp()) return;
    if (list->content)
        for (Ref<RowType> row : list->content->AllInChildren<RowType>(true)) row->Dispose();
    list->Reset();
}

// Shows the purchases left in the words of the product's limit period. An unknown period hides the text.
void ShowLimitText(Text& text, const ShopData& product);
// Shows or hides a tag's mark, and gives its child "Text" the tag's caption. The mark may be null.
void ShowTagMark(Ref<Object> mark, TAG_TYPE markTag, TAG_TYPE productTag);
// Sets the captions, and lets the values follow the player's paid and free gems for as long as they exist.
void ShowGemBalances(Text& paidCaption, Text& paid, Text& freeCaption, Text& free);
// Opens the notice that a sale has ended.
Ref<BasePopup> ShowTimeOverNotice(bool isOnScreenTop);
// Says that the goods are in the mailbox, and returns whether the player wants to go there.
Async<bool> AskToOpenMailbox(std::string titleKey = "Shop_PackageBuy_PopupTitle", std::string messageKey = "Shop_PackageBuy_PopupDesc");

} // namespace game
