/*
 * Holds small list helpers and a popup opener shared by the collection screens.
 */
#include "game/collections/collection_widgets.h"
#include "engine/ui/list_view.h"
#include "game/shared_ui/player/popup_item_detail_info.h"
#include "game/ui/openers/player_popups.h"
#include <algorithm>

namespace game {

void RefillFromStart(ListView& list, int rows) {
    list.SetCount(rows);
    list.MoveTo(0);
}

bool HasRowTemplate(const ListView& list, std::string_view name) {
    // Empty entries are skipped before their name is read.
    return std::ranges::any_of(list.templates, [name](const Ref<Object>& row) { return row && row->GetName() == name; });
}

bool IsScrolledFromTop(const ListView& list) {
    constexpr float Threshold = 5;
    // The comparison is strict, so an offset of exactly 5 still counts as the top.
    return list.GetOffset().y > Threshold;
}

void ShowWhereToGetCard(long card) {
    if (Ref<PopupItemDetailInfo> popup = PlayerPopups::ShowPopupItemDetailInfo()) popup->SetPhotoInfo(card);
}

} // namespace game
