/*
 * Turns a tap into a jump, from two plain values: m_ScrollEventType picks the kind of action, and
 * m_EventValue says which page, promotion or place. ButtonClick checks both, and GoNavi carries
 * out the jumps inside the game. A type or place outside the enums does nothing.
 */
#include "game/mainpage/banner/banner_item.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/extensions.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/mainpage/main_page_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shop/screen/shop_canvas_manager.h"
#include "game/ui/openers/event_popups.h"

namespace game {

DESCRIBE(BannerItem, Component, FIELD(m_image, "Image"), FIELD(m_Text, "Text"));

void BannerItem::Release() {
    // The sprite is cleared while the image can still be reached. After the first call m_image is
    // null, so a second one skips this.
    if (m_image) m_image->SetSprite({});
    m_image = {};
    m_Text = {};
}

void BannerItem::ButtonClick() {
    // The same text is read in two ways: as a number for places and promotions, and as it stands
    // for a web page.
    int number = Extensions::ToInt32(m_EventValue);
    if (m_ScrollEventType == PlaceInGame && number > 0) GoNavi();
    // The SDK's object runs this, so the page does not depend on the banner staying alive.
    if (m_ScrollEventType == WebPage && !m_EventValue.empty())
        CCorvaneSDK::Instance()->RunWhileAlive(CCorvaneSDK::ShowWebView(m_EventValue));
    if (m_ScrollEventType == Promotion && number > 0) CCorvaneSDK::Instance()->RunWhileAlive(CCorvaneSDK::ShowPromotion(number));
}

static void GoToShopTab(int tab) {
    // The tab is set before the jump, so that the shop finds it on opening.
    ShopCanvasManager::TabKind() = SUB_CATEGORY(tab);
    NavigationManager::GotoContent(CUIId::SHOP);
}

void BannerItem::GoNavi() {
    // The numbers of the shop tabs are not in order: "12" leads to tab 2, but tab 1 is "17".
    switch (Place(Extensions::ToInt32(m_EventValue))) {
        using enum Place;
        case GoldShop: HUDManager::Instance()->ShowMoneyPopup(CURRENCY_TYPE::GOLD); break;
        case ActionPointShop: HUDManager::Instance()->ShowMoneyPopup(CURRENCY_TYPE::AP); break;
        case GemShop: HUDManager::Instance()->ShowMoneyPopup(CURRENCY_TYPE::GEM); break;
        case Shop: NavigationManager::GotoContent(CUIId::SHOP); break;
        case ShopTab1: GoToShopTab(1); break;
        case ShopTab2: GoToShopTab(2); break;
        case ShopTab3: GoToShopTab(3); break;
        case ShopTab4: GoToShopTab(4); break;
        case ShopTab5: GoToShopTab(5); break;
        case StoryMap: NavigationManager::GotoContent(CUIId::MAIN_STREAM_MAP); break;
        case MemberStories: NavigationManager::GotoContent(CUIId::MAIN_STREAM_SCENARIO); break;
        case Gacha: NavigationManager::GotoContent(CUIId::GACHA_UI); break;
        case Cards: NavigationManager::GotoContent(CUIId::CARD_MANAGERMENT); break;
        case EventStage: NavigationManager::GotoContent(CUIId::EVENT_STAGE); break;
        case PhotoAlbum: NavigationManager::GotoContent(CUIId::PHOTO_ALBUM); break;
        case GachaBoard: NavigationManager::GotoContent(CUIId::GACHA_BOARD); break;
        case Archive: NavigationManager::GotoContent(CUIId::ARCHIVE); break;
        case Attendance: CMainPageManager::GetInstance()->MenuBtnCallback(CHECK_TYPES::ATTENDENCE); break;
        case Quests: EventPopups::ShowPopupDailyQuest(0); break;
        case Achievements: EventPopups::ShowPopupDailyQuest(1); break;
        case Bingo: CMainPageManager::GetInstance()->SendBingoTop(); break;
    }
}

} // namespace game
