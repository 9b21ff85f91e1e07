/*
 * Shows the player's gacha mileage and the boxes it can buy. OnWake binds the buttons once, and
 * SetData copies the manager's mileage products and fills the rows from them. Row number and
 * position in _mileageDataList are the same thing: a tap carries only the row number, and
 * OnBtnMileage finds the product by it. From there the tap leads to a shortage message, a draw or
 * the card chooser.
 */
#include "game/gacha/boxes/popup_gacha_lucky_box.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/data/resources/strings.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/purchase/shortage.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupGachaLuckyBox::Kind = POPUP_TYPE::GACHA_LUCKYBOX_POPUP;
DESCRIBE(PopupGachaLuckyBox, Popup, FIELD(_mileageValue, "Box/Wallet/MileagePoint/Value"), FIELD(infoButton, "Box/Wallet/Btn_Info"),
         FIELD(closeButton, "Box/CloseBtn"), FIELD(_uiBoxList, "Box/List"));

void PopupGachaLuckyBox::OnWake() {
    // Keeps the number in the wallet up to date. The prices and icons of the rows are set by
    // SetData alone.
    CPlayer::Instance().GachaMileage.Bind(this, [this] { SetMileage(); });
    // Each handler holds its row number by value and looks the product up when tapped, so SetData
    // can replace the products without binding again.
    for (int row = 0; row < int(_uiBoxList.size()); ++row)
        _uiBoxList[row]->Find("Mileagebox")->Get<Button>()->Bind(this, [this, row] { OnBtnMileage(row); });
    infoButton->Bind(this, &Self::OnBtnWebview);
    closeButton->Bind(this, &Self::OnBackKeyPress);
}

int PopupGachaLuckyBox::SetMileage() {
    int mileage = int(CPlayer::GetStatusValue(PLAYER_STATUS::GACHA_MILEAGE));
    _mileageValue->SetText(std::to_string(mileage));
    return mileage;
}

// A row shows the price before any sale.
static void ShowBox(Object& row, const GamblingData& box, int mileage) {
    // Exactly enough counts as enough: 300 mileage for a price of 300 gives a plain price and the
    // icon, while 299 gives a red price and no icon.
    bool canPay = mileage >= box.price;
    row.Find("Text")->Get<Text>()->SetText(GetString(box.title_string_ID));
    row.Find("Text_Dec")->Get<Text>()->SetText(GetString(box.desc_string_ID));
    row.Find("Mileagebox/Value")->Get<Text>()->SetText(canPay ? std::to_string(box.price) : CountTexts::GetTextOfRedColor(box.price));
    row.Find("Mileagebox/NewIcon")->SetActive(canPay);
}

void PopupGachaLuckyBox::SetData() {
    int mileage = SetMileage();
    // SetData may run again on the same popup, and without this the products would be added a
    // second time.
    _mileageDataList.clear();
    for (const auto& [gdid, product] : CGachaManager::Instance().GachaMileageListDic) _mileageDataList.push_back(product);
    // Rows without a product are hidden: two products in three rows leave the third one off.
    // Products beyond the last row stay in the list but have no row.
    for (size_t row = 0; row < _uiBoxList.size(); ++row) {
        _uiBoxList[row]->SetActive(row < _mileageDataList.size());
        if (row < _mileageDataList.size()) ShowBox(*_uiBoxList[row], _mileageDataList[row].z, mileage);
    }
}

void PopupGachaLuckyBox::OnBtnMileage(int row) {
    CSoundManager::PlayTouchSound();
    CGachaManager& gacha = CGachaManager::Instance();
    const GachaData& product = _mileageDataList.at(row);
    // GachaPrice decides here, not the box.price that ShowBox displays, so the two can differ
    // during a sale.
    if (!CanPay(CASH_TYPE::GACHA_MILEAGE, CGachaManager::GachaPrice(product))) return ShowMileageShortage();
    // A tap is dropped while the manager is still busy with an earlier one, so that it does not
    // start a second draw.
    if (gacha.IsWaitClickGacha()) return;
    // This type is drawn at once. Any other opens the card chooser, and the draw waits for the
    // choice made there.
    if (product.z.gambling_type == GAMBLING_TYPE::NOMAL) gacha.GachaButtonClick(product);
    else GachaPopups::ShowGachaPremiumLuckyBoxPopup(product);
}

Async<> PopupGachaLuckyBox::OnBtnWebview() {
    // front() needs at least one product. The first product's page serves for the whole popup.
    if (_mileageDataList.empty()) return {};
    return CCorvaneSDK::ShowPromotion(_mileageDataList.front().z.webview_number);
}

void PopupGachaLuckyBox::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    Close();
}

} // namespace game
