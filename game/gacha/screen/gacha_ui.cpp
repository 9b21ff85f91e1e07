/*
 * Turns a page's product list into the state of the whole panel. SetData stores the list and works
 * out the kind of page first, because the steps after it read both. ShowFirstDraw then chooses
 * between the advert, free and priced buttons and may start the countdown to the next free draw,
 * while taps go through OnClickGacha to CGachaManager. When that countdown or the page's own one
 * ends, the panel does not change itself but asks GachaCanvasManager to reload.
 */
#include "game/gacha/screen/gacha_ui.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"
#include "game/gacha/gacha_canvas_manager.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/purchase/shortage.h"
#include "game/gacha/screen/gacha_ad_button.h"
#include "game/gacha/screen/gacha_draw_button.h"
#include "game/gacha/screen/gacha_vip_button.h"
#include "game/mainpage/main_page_records.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(GachaUI, Component, FIELD(SelectedColor), FIELD(NonSelectedColor), FIELD(gachaBtns), FIELD(_dotList, "List"),
         FIELD(mileageButton, "Mileage/Box"), FIELD(_goMileageNewIcon, "Mileage/Box/NewIcon"),
         FIELD(_mileageValue, "Mileage/MileagePoint/Value"), FIELD(titleBox, "TextArea"), FIELD(_gachaDec, "TextArea/Text"),
         FIELD(_goPlusMileage, "TextArea/Mileage"), FIELD(_goBuffPlusMileage, "TextArea/MileageBuff"),
         FIELD(_txtBuffPlusMileage, "TextArea/MileageBuff/Value"), FIELD(remainTimeBox, "RemainTime"),
         FIELD(_eventRemainTime, "RemainTime/Text"), FIELD(_goEventGachaDec, "DecTextBox"), FIELD(descriptionView, "DecTextBox/ScrollView"),
         FIELD(_eventGachaDec, "DecTextBox/ScrollView/Content/Text"), FIELD(_goDecAlert, "DecTextBox/TouchAlert"),
         FIELD(drawRow, "Buttons"), FIELD(goTimer, "Buttons/time"), FIELD(timeValue, "Buttons/time/Text"),
         FIELD(ticketGold, "Buttons/time/ticket/ticketGold"), FIELD(ticketCristal, "Buttons/time/ticket/ticketCristal"),
         FIELD(ticketItem, "Buttons/time/ticket/ticketItem"), FIELD(goBubble, "Buttons/bubble"),
         FIELD(starValue, "Buttons/bubble/Star/Text"), FIELD(bubbleDec, "Buttons/bubble/Text"), FIELD(_uiADBtn, "Buttons/GachaAdsButton"),
         FIELD(_uiVipBtn, "VIP"), FIELD(_uiPremiumBtn, "Premium"));

void GachaUI::Init() {
    // Remembered before ShowFreeTimer can move the timer to the centre, since the layout's own x
    // could not be read back afterwards.
    _vt3TimePos = goTimer->GetPlacement().position;
    CPlayer::Instance().GachaMileage.Bind(this, &Self::ShowMileage);
    mileageButton->Bind(this, [] { GachaPopups::ShowGachaLuckyBoxPopup(); });
    for (int button : {FreeButton, FirstButton, SecondButton})
        gachaBtns[button]->TapArea->Bind(this, [this, button] { OnClickGacha(button); }, LongRest);
    // No page is set yet, so the parts that need one stay hidden until SetData.
    HideBottomUI();
}

// A draw's result hides the panel, which ends its routines. The result's "OK" lies over a draw button, and gold is spent without a
// question.
void GachaUI::OnEnable() {
    IgnoreTapsAtFirst(*drawRow);
    // The end time outlives the stopped routine, so the countdown resumes with the right time
    // left. It is empty when nothing was being counted down.
    if (_today_free_tb_paied) SetTimer(*_today_free_tb_paied);
}

void GachaUI::OnFrame() {
    constexpr float LeastHiddenText = 5;
    // A bonus can run out while the page is open. This just hides the mark, and SetData is what
    // shows it again.
    if (_goBuffPlusMileage->IsActive() && !CGachaManager::RunningMileageBonus()) _goBuffPlusMileage->SetActive(false);
    if (!_goEventGachaDec->IsActive()) return;
    // The height of the text still hidden below the view. Content of 300 in a view of 200,
    // scrolled by 40, leaves 60 and shows the alert. Scrolled by 97 it leaves 3, which is too
    // little to show it.
    float below = descriptionView->content->GetSize().y - descriptionView->GetObject().GetSize().y - descriptionView->GetOffset().y;
    _goDecAlert->SetActive(below >= LeastHiddenText);
}

// The list must not be empty, because First() reads its front without a check.
void GachaUI::SetData(const std::vector<GachaData>& products) {
    _curPackageDB = products;
    _isGemPage = First().z.price_type == CASH_TYPE::GEM;
    // A page with neither flag set is treated as a gold page.
    _isItemPage = First().z.price_type == CASH_TYPE::NULL_;
    CheckMileageNewIcon();
    SetVipBtn();
    SetPremiumBtn();
    titleBox->SetActive(true);
    _gachaDec->SetText(GetString(First().z.title_string_ID));
    _goPlusMileage->SetActive(First().z.mileage_point > 0);
    ShowMileageBonus();
    ShowDescription();
    GetTimeStreamEventGacha();
    drawRow->SetActive(true);
    ShowFirstDraw();
    ShowSecondDraw();
}

// Mileage and texts.

void GachaUI::ShowMileage(long mileage) {
    _mileageValue->SetText(std::to_string(mileage));
    CheckMileageNewIcon();
}

void GachaUI::CheckMileageNewIcon() {
    auto canBuy = [](const auto& box) { return CanPay(CASH_TYPE::GACHA_MILEAGE, box.second.z.price); };
    // One affordable box is enough: with 500 mileage and boxes at 400 and 900, the icon is on.
    _goMileageNewIcon->SetActive(std::ranges::any_of(CGachaManager::Instance().GachaMileageListDic, canBuy));
}

void GachaUI::ShowMileageBonus() {
    const HotTimeDB* bonus = CGachaManager::RunningMileageBonus();
    _goBuffPlusMileage->SetActive(bonus && First().z.mileage_point > 0);
    if (bonus) _txtBuffPlusMileage->SetText(Format("+{0}%", bonus->value));
}

void GachaUI::ShowDescription() {
    const std::string& key = First().z.desc_string_ID;
    // The key "0" means no text, just as an empty key does.
    bool hasText = !key.empty() && key != "0";
    _goEventGachaDec->SetActive(hasText);
    if (!hasText) return;
    _eventGachaDec->SetText(GetString(key));
    // Returns to the top, so that a new text does not open at the scroll position of the one
    // before.
    descriptionView->SetOffset({});
}

// The buttons.

void GachaUI::ShowFirstDraw() {
    const GachaData& product = First();
    // Everything the first draw can show is switched off here, since the branches below mostly
    // switch things on. The old countdown has to stop before ShowFreeTimer stores a new end time,
    // because stopping clears it.
    gachaBtns[FreeButton]->SetActive(false);
    gachaBtns[FirstButton]->SetActive(false);
    goTimer->SetActive(false);
    StopFreeTimer();
    // An advert page leaves here without the free timer. Its button gets the remaining time from
    // the product itself.
    if (_isItemPage && product.z.IsPaidByAdvert()) return _uiADBtn->Show(product);

    _uiADBtn->Hide();
    if (_isItemPage) {
        SetFreeItemBtn();
    } else if (product.today_free >= 1) {
        SetFreeBtn();
    } else {
        gachaBtns[FirstButton]->SetActive(true);
        gachaBtns[FirstButton]->ShowPrice(product, product.z.gambling_time);
    }
    // On a gold or gem page the countdown stands beside the priced button, and on an item page
    // beside the dimmed free one.
    if (WaitsForFreeDraw()) ShowFreeTimer();
}

void GachaUI::SetFreeBtn() {
    gachaBtns[FreeButton]->SetActive(true);
    gachaBtns[FreeButton]->ShowFree(_isGemPage ? CASH_TYPE::GEM : CASH_TYPE::GOLD, false);
}

void GachaUI::SetFreeItemBtn() {
    gachaBtns[FreeButton]->SetActive(true);
    // An item page has no priced button to fall back on, so the free one stays visible and is
    // dimmed until the next free draw.
    gachaBtns[FreeButton]->ShowFree(CASH_TYPE::NULL_, WaitsForFreeDraw());
}

void GachaUI::ShowSecondDraw() {
    bool hasSecond = _curPackageDB.size() >= 2;
    gachaBtns[SecondButton]->SetActive(hasSecond);
    // The size is tested first, so the second product is not read when there is none.
    goBubble->SetActive(hasSecond && _curPackageDB[1].z.bonus_add >= 1);
    if (!hasSecond) return;
    const GachaData& product = _curPackageDB[1];
    gachaBtns[SecondButton]->ShowPrice(product, product.z.DrawCount());
    starValue->SetText(std::to_string(product.z.gambling_add_p_rating));
    bubbleDec->SetText(GetStringFormat("Shop_Definite_Reward_1", product.z.bonus_add));
}

void GachaUI::OnClickGacha(int button) {
    CGachaManager& gacha = CGachaManager::Instance();
    // The free and the first button stand for the same product, the page's first. The second
    // button takes the next one.
    size_t position = button == SecondButton ? 1 : 0;
    // The position is checked because Release empties the list, after which a tap must do nothing.
    if (!gacha.IsWaitClickGacha() && position < _curPackageDB.size()) {
        CSoundManager::PlayTouchSound();
        gacha.GachaButtonClick(_curPackageDB[position]);
    }
}

// A product without a page of its own stands on every gem page.
bool GachaUI::BelongsToPage(const std::optional<GachaData>& product) const {
    // The empty list has to be ruled out before First() is read below.
    if (!product || _curPackageDB.empty()) return false;
    // A Page_type of 3, for example, matches just the page whose first product has 3 as well.
    return product->z.Page_type < 1 ? _isGemPage : product->z.Page_type == First().z.Page_type;
}

void GachaUI::SetVipBtn() {
    const std::optional<GachaData>& product = CGachaManager::Instance().VipData;
    _uiVipBtn->SetActive(BelongsToPage(product));
    // BelongsToPage is false without a product, so the optional is read only when it holds one.
    if (BelongsToPage(product)) _uiVipBtn->Show(*product);
}

void GachaUI::SetPremiumBtn() {
    const std::optional<GachaData>& product = CGachaManager::Instance().PremiumData;
    _uiPremiumBtn->SetActive(BelongsToPage(product));
    if (BelongsToPage(product)) _uiPremiumBtn->Show(*product);
}

// Countdowns.

void GachaUI::ShowFreeTimer() {
    // An item page with a single product has one draw button, so the timer moves to x = 0. Other
    // pages use the position saved by Init.
    bool isCentred = _isItemPage && _curPackageDB.size() < 2;
    goTimer->SetActive(true);
    ticketItem->SetActive(_isItemPage);
    ticketCristal->SetActive(_isGemPage);
    ticketGold->SetActive(!_isItemPage && !_isGemPage);
    goTimer->SetPosition({isCentred ? 0 : _vt3TimePos.x, _vt3TimePos.y, _vt3TimePos.z});
    SetTimer(First().today_free_tb_paied);
}

void GachaUI::SetTimer(long serverTime) {
    _today_free_tb_paied = serverTime;
    // On a hidden panel just the end time is stored, and OnEnable starts the countdown from it
    // later.
    if (GetObject().IsActive()) freeDrawTick = TimeInvoke();
}

void GachaUI::StopFreeTimer() {
    freeDrawTick.Stop();
    // Without this, OnEnable would start the stopped countdown again.
    _today_free_tb_paied.reset();
}

Async<> GachaUI::TimeInvoke() {
    constexpr double TickSeconds = 0.1;
    long freeAt = *_today_free_tb_paied;
    // The time left is worked out anew from the end time on each pass, so late ticks do not add up
    // to an error.
    for (TimeSpan left = TimeTexts::GetRemainTime(freeAt); left.Milliseconds > 0; left = TimeTexts::GetRemainTime(freeAt)) {
        timeValue->SetText(TimeTexts::GetHHMMSSTime(left));
        co_await RealSeconds(TickSeconds);
    }
    // Cleared before the reload, so that showing the panel again does not restart a countdown that
    // has ended.
    _today_free_tb_paied.reset();
    GachaCanvasManager::Instance()->ReloadSoon();
}

void GachaUI::GetTimeStreamEventGacha() {
    bool isLimited = First().z.Open_Type != 0;
    remainTimeBox->SetActive(isLimited);
    // The name contains the product's id, which keeps the countdowns of different pages apart.
    if (isLimited) pageEnd.Follow(Format("gachaPage_{0}", First().gdid), First().remain_time, this, &Self::OnPageTick);
}

void GachaUI::OnPageTick(const TimeStreamData& time) {
    _eventRemainTime->SetText(TimeTexts::GetTimeFormat(SecondsLeft(time)));
    if (time.IsEnd) GachaCanvasManager::Instance()->ReloadSoon();
}

void GachaUI::HideBottomUI() {
    for (Ref<Object> part : {titleBox, drawRow, remainTimeBox, _goEventGachaDec}) part->SetActive(false);
    _uiVipBtn->SetActive(false);
    _uiPremiumBtn->SetActive(false);
    // Otherwise the countdown of the hidden page could still end and ask for a reload.
    StopFreeTimer();
}

void GachaUI::Release() {
    StopFreeTimer();
    // From here on First() must not be called until SetData has stored a new page.
    _curPackageDB.clear();
    pageEnd.Remove();
    if (_uiADBtn) _uiADBtn->Release();
    for (Ref<stUIVIPBtn> button : {_uiVipBtn, _uiPremiumBtn})
        if (button) button->Release();
}

// Page dots.

void GachaUI::CreateDotObj(int count) {
    // The layout has to supply at least one dot, as this one is the pattern for the copies.
    Object& first = _dotList.front()->GetObject();
    while (int(_dotList.size()) < count) _dotList.push_back(first.Copy(&first.Parent())->Get<Image>());
    // Surplus dots are hidden and kept for later. Going from 5 pages to 3 leaves five dots in the
    // list, with the last two off.
    for (int i = 0; i < int(_dotList.size()); ++i) _dotList[i]->SetActive(i < count);
    SetDotColor();
}

void GachaUI::SetDotColor() {
    // The page index counts rows of the banner list, so the rows before the first banner are taken
    // off. If that banner were row 1, index 3 would select the dot at position 2. An index outside
    // the list selects no dot.
    int current = CGachaManager::Instance()._currentPageIndex - BannerScreen::FirstBannerRow;
    for (int i = 0; i < int(_dotList.size()); ++i) _dotList[i]->SetColor(i == current ? SelectedColor : NonSelectedColor);
}

} // namespace game
