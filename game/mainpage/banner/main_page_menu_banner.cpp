/*
 * Keeps a strip of banner pages in step with its dots, and moves between them by touch and by
 * clock. Setitems() clears the old pages and copies the template for each record that is accepted.
 * A swipe or a due tick ends in ShowImage(), which crossfades from the page at currentIndex to
 * another one and marks its dot. Enabling starts a fresh time stream and disabling removes it,
 * while a tap or swipe pushes the next automatic change back through ResetRollTiming().
 */
#include "game/mainpage/banner/main_page_menu_banner.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/defines.h"
#include "game/app/system/global_timer.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/banner/banner_item.h"
#include "game/tutorial/tutorial_manager.h"
#include <cmath>
#include <utility>

namespace game {

DESCRIBE(MainPageMenuBanner, Component, FIELD(Btn, "Btn"), FIELD(DotList, "Dots"), FIELD(DotSelect), FIELD(DotDim),
         FIELD(m_ObjBannerItem, "BannerItem"), FIELD(m_tParent, "Items"), FIELD(m_Sensitivity));

static constexpr float FadeSeconds = 0.5f;

// The seconds until the first automatic change after a reset, and between the later ones.
static float FirstRollSeconds() { return float(Extensions::ToInt32(CDefines::GetConfigureString(CONFIGURE_TYPE::Banner_Rolling_Time))); }

static float LaterRollSeconds() { return float(CDefines::GetConfigureValue(CONFIGURE_TYPE::Banner_Rolling_Time)); }

void MainPageMenuBanner::OnStart() {
    currentIndex = 0;
    ResetRollTiming();
    Btn->up.Bind(this, &Self::OnTouchUp);
}

void MainPageMenuBanner::OnEnable() {
    RemoveTimer();
    BannerAutoMove();
}

// The copies go before the template and the parent they were created under.
void MainPageMenuBanner::Release() {
    RemoveTimer();
    ScrollBannetInit();
    m_ObjBannerItem->Destroy();
    m_tParent->Destroy();
}

// Filling.

void MainPageMenuBanner::Setitems(const std::vector<ScrollBanner>& banners) {
    ScrollBannetInit();
    for (const ScrollBanner& record : banners) SetScrollBannerDB(record);
    SetActive(Count() > 0);
}

// The fades are stopped before the banners go, because both work on pictures that are about to be
// destroyed. Taking the list out with exchange leaves Count() at 0 while the loop runs.
void MainPageMenuBanner::ScrollBannetInit() {
    constexpr float FirstDotScale = 1.5f;
    fadeOut.Stop();
    fadeIn.Stop();
    for (Ref<BannerItem> banner : std::exchange(m_ScorllBanerList, {})) {
        banner->Release();
        banner->GetObject().DetachAndDestroy();
    }
    for (Ref<Image> dot : DotList) dot->SetActive(false);
    SelectDot(0, FirstDotScale);
    currentIndex = 0;
    isBannerEnd = false;
    ResetRollTiming();
}

// A step equal to the configured one still counts as closed: with a value of 7, step 7 is refused
// and step 8 let in.
static bool LeadsToClosedEventStage(const ScrollBanner& record) {
    bool isEventStage =
        record.event_type == BannerItem::PlaceInGame && Extensions::ToInt32(record.event_value) == int(BannerItem::Place::EventStage);
    return isEventStage &&
           TutorialManager::Instance().CurrentStep <= CDefines::GetConfigureValue(CONFIGURE_TYPE::EVENT_STAGE_OPEN_CONDITION);
}

// A record needs a whole number as its picture, an event type of at least 1 and a free place.
// Count() is read before the push, so it is the index of the new banner and of its dot; the third
// banner switches on dot 2. DotList therefore needs a dot for each banner.
void MainPageMenuBanner::SetScrollBannerDB(const ScrollBanner& record) {
    std::optional<long> picture = ToInteger(record.resource_id);
    if (Count() >= MAX_BANNER_COUNT || LeadsToClosedEventStage(record) || !picture || record.event_type < 1) return;
    Ref<BannerItem> banner = m_ObjBannerItem->Copy(m_tParent, record.string_id)->Get<BannerItem>();
    ResourceLookups::GetSprite(*picture, banner->m_image, false);
    banner->m_Text->SetText(record.string_id.empty() ? "" : GetString(record.string_id));
    banner->m_ScrollEventType = record.event_type;
    banner->m_EventValue = record.event_value;
    banner->SetActive(m_ScorllBanerList.empty());
    DotList.at(Count())->SetActive(true);
    m_ScorllBanerList.push_back(banner);
}

// Touches.

void MainPageMenuBanner::OnTouchUp(Touch touch) {
    constexpr float SwipePixels = 100;
    // Positive when the finger moved left, which pages forward. With the default sensitivity, 8
    // pixels is a tap, 150 a swipe, and 60 neither, so that last one leaves the roll undisturbed.
    float leftward = (touch.startPosition.x - touch.position.x) * Screen::PixelsPerUnit();
    if (std::abs(leftward) <= float(m_Sensitivity)) BUttonAction();
    else if (leftward > SwipePixels) next();
    else if (leftward < -SwipePixels) prev();
    else return;
    ResetRollTiming();
}

void MainPageMenuBanner::BUttonAction() {
    if (currentIndex < Count()) m_ScorllBanerList[currentIndex]->ButtonClick();
}

// The automatic roll.

void MainPageMenuBanner::BannerAutoMove() {
    // A deadline from an earlier stream means nothing on the new one, whose time starts at 0.
    deadline.reset();
    OnTimeStream = GlobalTimer::GetTimeStream("BannerTime");
    OnTimeStream->SetTimeInfinite(0, TimeStreamType::INCREASE)->OnTimeStreamObservable.Bind(this, &Self::OnTick);
}

void MainPageMenuBanner::BannerAutoInit() {
    if (OnTimeStream) OnTimeStream->OnTimeStreamObservable.Unbind(this);
}

void MainPageMenuBanner::RemoveTimer() {
    BannerAutoInit();
    if (OnTimeStream) OnTimeStream->Remove();
    OnTimeStream = {};
}

void MainPageMenuBanner::ResetRollTiming() {
    bannerNextTime = FirstRollSeconds();
    deadline.reset();
}

// The first tick after a reset sets the deadline, since the tick carries the stream's time. If it
// comes at 20 with a wait of 5, the page changes at the first tick from 25 on. Clearing the
// deadline afterwards makes the following tick start the next wait.
void MainPageMenuBanner::OnTick(TimeStreamData time) {
    if (!deadline) deadline = time.CurrentTime + bannerNextTime;
    if (time.CurrentTime < *deadline) return;
    bool isFirstChange = bannerNextTime == FirstRollSeconds();
    if (isFirstChange) bannerNextTime = LaterRollSeconds();
    if (isFirstChange || currentIndex == Count() - 1) {
        isBannerEnd = true;
        ShowImage(true);
    } else {
        next();
    }
    deadline.reset();
}

// Paging.

void MainPageMenuBanner::next() {
    if (currentIndex < Count() - 1) ShowImage(true);
}

void MainPageMenuBanner::prev() {
    if (currentIndex > 0) ShowImage(false);
}

// Callers check that there is a page to go to, or set isBannerEnd, because the current page begins
// to fade out before the new index is tested.
void MainPageMenuBanner::ShowImage(bool isNext) {
    constexpr float SelectedDotScale = 1.2f;
    if (Count() < 2 || currentIndex >= Count()) return;
    Ref<BannerItem> leaving = m_ScorllBanerList[currentIndex];
    if (fadeOut.IsPlaying() && fadeIn.IsPlaying()) {
        // The banner on show has only begun to appear. Fading out from there would leave the strip blank for a moment.
        for (Ref<BannerItem> banner : m_ScorllBanerList) banner->SetActive(banner == leaving);
        leaving->m_image->SetAlpha(1);
        leaving->m_Text->SetAlpha(1);
    }
    fadeOut.Stop();

    fadeOut = leaving->m_image->FadeTo(0, FadeSeconds).AtEnd(leaving.Get(), [leaving] { leaving->SetActive(false); });
    leaving->m_Text->FadeTo(0, FadeSeconds);

    // A start of -1 makes the step forward land on the first page: from index 3 with the flag set,
    // -1 + 1 gives 0. At index 0 the flag is spent without effect and the step goes to 1.
    int from = std::exchange(isBannerEnd, false) && currentIndex != 0 ? -1 : currentIndex;
    int index = from + (isNext ? 1 : -1);
    if (index < 0 || index >= Count()) return;
    currentIndex = index;

    Ref<BannerItem> coming = m_ScorllBanerList[index];
    // The new banner is made transparent before it is switched on, so it doesn't flash at full
    // strength.
    coming->m_image->SetColor(Color().WithAlpha(0));
    coming->m_Text->SetAlpha(0);
    coming->SetActive(true);
    fadeIn.Stop();
    fadeIn = coming->m_image->FadeTo(1, FadeSeconds);
    coming->m_Text->FadeTo(1, FadeSeconds);
    SelectDot(index, SelectedDotScale);
}

void MainPageMenuBanner::SelectDot(int index, float scale) {
    for (int i = 0; i < int(DotList.size()); ++i) {
        DotList[i]->SetColor(i == index ? DotSelect : DotDim);
        DotList[i]->GetObject().SetScale(Vec3(1, 1, 1) * (i == index ? scale : 1));
    }
}

} // namespace game
