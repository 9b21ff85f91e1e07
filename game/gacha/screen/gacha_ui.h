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

class stADBtn;
class stUIBtn;
class stUIVIPBtn;

class GachaUI : public Component {
    COMPONENT(GachaUI)
  public:
    void Init();
    // Shows a page. Its first product is the basic draw, and its second, if there is one, the large draw.
    void SetData(const std::vector<GachaData>& products);
    // These show the VIP and the premium product if they belong to the page, and hide their buttons if not.
    void SetVipBtn();
    void SetPremiumBtn();
    // Hides everything that belongs to a page.
    void HideBottomUI();
    // Ends the panel's countdowns.
    void Release();

    // Shows one dot for each of this many pages.
    void CreateDotObj(int count);
    // Gives the centred page's dot the selected colour.
    void SetDotColor();

  private:
    enum DrawButton { FreeButton, FirstButton, SecondButton };

    void OnEnable() override;
    void OnFrame() override;

    const GachaData& First() const { return _curPackageDB.front(); }

    bool WaitsForFreeDraw() const { return First().z.is_freegambling > 0 && First().today_free == 0; }

    bool BelongsToPage(const std::optional<GachaData>& product) const;
    void ShowMileage(long mileage);
    void CheckMileageNewIcon();
    void ShowMileageBonus();
    void ShowDescription();
    void ShowFirstDraw();
    void SetFreeBtn();
    void SetFreeItemBtn();
    void ShowSecondDraw();
    void ShowFreeTimer();
    void SetTimer(long serverTime);
    void StopFreeTimer();
    Async<> TimeInvoke();
    void GetTimeStreamEventGacha();
    void OnPageTick(const TimeStreamData& time);
    void OnClickGacha(int button);

    Color SelectedColor, NonSelectedColor;
    std::vector<Ref<Image>> _dotList;
    Ref<Button> mileageButton;
    Ref<Object> _goMileageNewIcon, titleBox, _goPlusMileage, _goBuffPlusMileage, _goEventGachaDec, _goDecAlert, remainTimeBox;
    Ref<Text> _mileageValue, _gachaDec, _txtBuffPlusMileage, _eventRemainTime, _eventGachaDec;
    Ref<ScrollView> descriptionView;
    Ref<Object> drawRow, goTimer, ticketGold, ticketCristal, ticketItem, goBubble;
    Ref<Text> timeValue, starValue, bubbleDec;
    std::vector<Ref<stUIBtn>> gachaBtns;
    Ref<stADBtn> _uiADBtn;
    Ref<stUIVIPBtn> _uiVipBtn, _uiPremiumBtn;

    std::vector<GachaData> _curPackageDB;
    bool _isGemPage = false, _isItemPage = false;
    Vec3 _vt3TimePos;
    // The server's time of the next free draw while it is being counted down.
    std::optional<long> _today_free_tb_paied;
    Routine freeDrawTick;
    Countdown pageEnd;
};

} // namespace game
