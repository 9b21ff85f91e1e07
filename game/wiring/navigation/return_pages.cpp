// The pages to which the player returns, one after another, after following links.
#include "game/app/navigation/navigation_manager.h"
#include "game/data/shared_parameter.h"
#include "game/shared_ui/helpers/utility.h"

namespace game {

// Only a repetition of the last page is dropped. Opening SHOP, SHOP, FRIEND and SHOP leaves SHOP,
// FRIEND, SHOP.
void NavigationManager::SetGoPage(GOTO_PAGE page) {
    std::vector<GOTO_PAGE>& pages = Instance().GoPageList;
    if (pages.empty() || !pages.back().Equals(page)) pages.push_back(page);
}

std::optional<GOTO_PAGE> NavigationManager::GetGoPage() {
    std::vector<GOTO_PAGE>& pages = Instance().GoPageList;
    CONTENTS_TYPE here = CSharedParameter::Instance().CurrentContents;
    if (pages.empty()) return GOTO_PAGE{};
    // The player is back at the first page, so there is nothing to return to, and the list is
    // kept.
    if (pages.front().MainPage == here) return {};
    auto take = [&pages] {
        GOTO_PAGE page = pages.back();
        pages.pop_back();
        return page;
    };
    GOTO_PAGE page = take();
    // The last entry is usually the present page itself, which is dropped for the one before it.
    // With SHOP, FRIEND in the list and the player in FRIEND, both are taken and SHOP is returned.
    if (page.MainPage != here) return page;
    return pages.empty() ? std::nullopt : std::optional(take());
}

void NavigationManager::SetUIPage(int uiId) {
    switch (uiId) {
        case CUIId::MAIN_PAGE_UI: // No page is returned to from these.
        case CUIId::MAIN_STREAM_MAP:
        case CUIId::MAIN_STREAM_MISSON: return ReturnPageClear();
        // The cards clear the list and then enter themselves as its first page. Screens without a
        // case, such as SHOP_MAGIC, leave the list as it is.
        case CUIId::CARD_MANAGERMENT: ReturnPageClear(); [[fallthrough]];
        case CUIId::GACHA_UI:
        case CUIId::MAIN_STREAM_SCENARIO:
        case CUIId::AGENCY:
        case CUIId::FRIEND:
        case CUIId::COLLECTIONS:
        case CUIId::MOBILE:
        case CUIId::COSMETIC:
        case CUIId::SHOP:
        case CUIId::PHOTO_ALBUM:
        case CUIId::EVENT_STAGE:
        case CUIId::AGENCY_ROOMS:
        case CUIId::ARCHIVE: return SetGoPage({.MainPage = CSharedParameter::Instance().CurrentContents});
    }
}

// ConvertContentsTypeToUiid knows no screen for some contents, such as the second season's map.
static bool CanReturnTo(const GOTO_PAGE& page) {
    return page.MainPage != CONTENTS_TYPE::NONE && (!page.PageMove || NavigationManager::ConvertContentsTypeToUiid(page.MainPage) != -1);
}

bool NavigationManager::CheckReturnPage() {
    // GetGoPage has already removed the page from the list, even if CanReturnTo then rejects it.
    // The result is true only if a page was accepted.
    if (std::optional<GOTO_PAGE> page = GetGoPage(); page && CanReturnTo(*page)) {
        if (page->PageMove) GotoContent(ConvertContentsTypeToUiid(page->MainPage));
        if (page->_event) page->_event.Run(&page->Value);
        return true;
    }
    if (CSharedParameter::Instance().CurrentContents == CONTENTS_TYPE::MAIN_LOBBY) Utility::ShowExitPopup();
    return false;
}

} // namespace game
