// The panel below the gacha's banners: the centred page's title, buttons and countdowns, and the player's mileage.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/countdown.h"
#include "game/gacha/gacha_data.h"

namespace engine {
class Button;
class Image;
class ScrollView;
class Text;
} // namespace engine

namespace game {

class GachaAdButton;
class GachaDrawButton;
class GachaVipButton;

class GachaUI : public Component {
    COMPONENT(GachaUI)
  public:
    void Init();
    // Shows a page. Its first product is the basic draw, and its second, if there is one, the large draw.
    void SetData(const std::vector<GachaData>& products);
    void SetVipBtn();
    void SetPremiumBtn();
    // Hides everything that belongs to a page.
    void HideBottomUI();
    // Ends the panel's countdowns.
    void Release();

    // Copies the first page dot until there are this many.
    void CreateDotObj(int count);
    void SetDotColor();

  private:
    enum DrawButton { FreeButton, FirstButton, SecondButton };

    void OnEnable() override;
    void OnFrame() override;

    const GachaData& First() const { return _curPackageDB.front(); }

    bool BelongsToPage(const std::optional<GachaData>& product) const;
    void ShowMileage(long mileage);
    void CheckMileageNewIcon();
    void ShowMileageBonus();
    void ShowDescription();
    void ShowFirstDraw();
    void ShowSecondDraw();
    void ShowFreeTimer(bool isCentred);
    void SetTimer(long serverTime);
    Async<> TimeInvoke();
    void GetTimeStreamEventGacha();
    void OnPageTick(const TimeStreamData& time);
    Async<> OnClickGacha(int button);

    Color SelectedColor, NonSelectedColor;
    std::vector<Ref<Image>> _dotList;
    Ref<Button> mileageButton;
    Ref<Object> _goMileageNewIcon, titleBox, _goPlusMileage, _goBuffPlusMileage, _goEventGachaDec, _goDecAlert, remainTimeBox;
    Ref<Text> _mileageValue, _gachaDec, _txtBuffPlusMileage, _eventRemainTime, _eventGachaDec;
    Ref<ScrollView> descriptionView;
    Ref<Object> drawRow, goTimer, ticketGold, ticketCristal, ticketItem, goBubble;
    Ref<Text> timeValue, starValue, bubbleDec;
    std::vector<Ref<GachaDrawButton>> gachaBtns;
    Ref<GachaAdButton> _uiADBtn;
    Ref<GachaVipButton> _uiVipBtn, _uiPremiumBtn;

    std::vector<GachaData> _curPackageDB;
    Vec3 _vt3TimePos;
    // This is the server's time of the next free draw while it is being counted down.
    std::optional<long> _today_free_tb_paied;
    Routine freeDrawTick;
    Countdown pageEnd;
};

} // namespace game
