// The lobby's banner strip. It shows one banner at a time, rolls on by itself, and pages with a swipe.
#pragma once
#include "engine/input/pointer.h"
#include "engine/tween/tween.h"
#include "game/app/system/time_stream.h"
#include "game/mainpage/main_page_records.h"

namespace engine {
class Image;
}

namespace game {

class BannerItem;

class MainPageMenuBanner : public Component {
    COMPONENT(MainPageMenuBanner)
  public:
    static constexpr int MAX_BANNER_COUNT = 12;

    // Replaces the banners, and shows the first. Without any, the strip is hidden.
    void Setitems(const std::vector<ScrollBanner>& banners);
    // Removes all banners. The timer runs on.
    void ScrollBannetInit();
    // Adds one banner, unless it is unusable or the strip is full.
    void SetScrollBannerDB(const ScrollBanner& record);
    void Release();

    // Follows the link of the banner on show.
    void BUttonAction();
    // These two do not wrap around.
    void next();
    void prev();
    void ShowImage(bool isNext);

    // Starts the automatic roll.
    void BannerAutoMove();
    // Stops listening to the timer.
    void BannerAutoInit();
    void RemoveTimer();

  private:
    void OnStart() override;
    void OnEnable() override;

    void OnDisable() override { RemoveTimer(); }

    void OnTouchUp(Touch touch);
    void OnTick(TimeStreamData time);
    void ResetRollTiming();
    void SelectDot(int index, float scale);

    int Count() const { return int(m_ScorllBanerList.size()); }

    Ref<PointerEvents> Btn;
    std::vector<Ref<Image>> DotList;
    Color DotSelect, DotDim;
    Ref<Object> m_ObjBannerItem, m_tParent;
    int m_Sensitivity = 10; // the largest movement that is still a tap, in pixels

    std::vector<Ref<BannerItem>> m_ScorllBanerList;
    int currentIndex = 0;
    Tween fadeOut, fadeIn;
    Ref<TimeStream> OnTimeStream;
    bool isBannerEnd = false; // the next page change goes back to the start
    float bannerNextTime = 0; // seconds from one automatic change to the next
    std::optional<double> deadline; // of the next automatic change; the next tick sets an empty one
};

} // namespace game
