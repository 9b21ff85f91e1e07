/*
 * Holds the drawing steps and questions that the shop's tiles, lists and popups share, so that
 * limits, tags, gem balances and notices look the same wherever they appear. The functions keep no
 * state of their own: they write to the widgets they are given or open a popup, and
 * ShowGemBalances also ties its texts to the player's balances.
 */
#include "game/shop/product_views.h"
#include "engine/core/object.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/player/state/player.h"
#include "game/settings/alram_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

int GridRowsFor(size_t productCount) { return RowsFor(int(productCount), ProductsPerGridRow); }

void RestartList(ListView& list, int rows) {
    list.SetCount(rows);
    // An empty list has no first row to move to.
    if (rows > 0) list.MoveTo(0);
}

void ShowLimitText(Text& text, const ShopData& product) {
    constexpr const char* KeyOfPeriod[] = {"Shop_PriceLimit_All", "Shop_PriceLimit_Day", "Shop_PriceLimit_Week", "Shop_PriceLimit_Month",
                                           "Shop_PriceLimit_All"};
    int period = product.TableData->Price_Init_Type;
    // Periods 0 to 4 are known, and 0 and 4 share a caption. Period 1 with 2 purchases left of 5
    // gives the daily text with 2 and 5; period 5 hides the text.
    bool isKnown = period >= 0 && period < std::ssize(KeyOfPeriod);
    text.SetActive(isKnown);
    if (isKnown) text.SetText(GetStringFormat(KeyOfPeriod[period], product.buy_leave_user, product.TableData->Price_Limit));
}

static const char* CaptionOf(TAG_TYPE tag) {
    switch (tag) {
        case TAG_TYPE::HOT: return "Shop_Hot";
        case TAG_TYPE::NEW: return "Shop_New";
        default: return "Shop_Sale";
    }
}

void ShowTagMark(Ref<Object> mark, TAG_TYPE markTag, TAG_TYPE productTag) {
    if (!mark) return;
    mark->SetActive(markTag == productTag);
    // The caption follows the mark's own tag, not the product's.
    mark->Find("Text")->Get<Text>()->SetText(GetString(CaptionOf(markTag)));
}

void ShowGemBalances(Text& paidCaption, Text& paid, Text& freeCaption, Text& free) {
    paidCaption.SetText(GetString("Shop_item_pay"));
    freeCaption.SetText(GetString("Shop_item_free"));
    CPlayer::Instance().Gem_PAY.Bind(&paid, &Text::SetNumber);
    CPlayer::Instance().Gem_FREE.Bind(&free, &Text::SetNumber);
}

Ref<BasePopup> ShowTimeOverNotice(bool isOnScreenTop) {
    return CPopupManager::ShowTitleNotice("Shop_Price_TimeOver", "Shop_Price_TimeOver_Desc", ButtonLayOutType::ONE, "Common_OK", "",
                                          isOnScreenTop);
}

// The keys are taken by value, so they last through the wait for the answer.
Async<bool> AskToOpenMailbox(std::string titleKey, std::string messageKey) {
    AlarmsHeldBack alarms; // Whoever opened a message would never see the offer that may follow.
    Ref<BasePopup> question = CPopupManager::ShowTwoButton(messageKey, "Shop_PackageBuy_Later", "Shop_PackageBuy_Enter");
    question->SetTitle(titleKey);
    co_return co_await question->Confirmed();
}

} // namespace game
