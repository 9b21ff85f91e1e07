/*
 * Runs a row of content buttons, each paired with a title, and one play button that serves them
 * all. Building makes every button locked, and SetButtonLockState then frees the open ones and
 * picks the content to centre. A drag step aims all buttons at a neighbouring place and moves them
 * by the drag's fraction, and a release starts their snaps, which OnFrame steps until they arrive.
 * The buttons call back through Select and PlayBtnEffectIn, so the selection and the play button
 * follow a button's progress and not the finger.
 */
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "engine/anim/animator.h"
#include "engine/ui/button.h"
#include "game/app/helpers/object_helpers.h"
#include "game/mainpage/carousel/main_page_mid_button.h"
#include "game/mainpage/carousel/main_page_mid_button_title.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include <algorithm>
#include <cmath>
#include <ranges>
#include <utility>

namespace game {

DESCRIBE(MainPageMenuMidBrandNew, CarouselBase, FIELD(BtnPrefab, "BtnPrefab"), FIELD(TitlePrefab, "TitlePrefab"),
         FIELD(ButtonContainer, "ButtonContainer"), FIELD(TitleContainer, "TitleContainer"), FIELD(TouchArea, "TouchArea"));

using enum CHECK_TYPES;

void MainPageMenuMidBrandNew::OnWake() {
    // The length of a full drag, as a share of the touch area's width.
    constexpr float FullDragShare = 0.8f;
    // The width is read once, on waking. An area 1000 wide gives 800, so a finger that moves 400
    // to the left asks for the fraction 0.5.
    fullDragLength = FullDragShare * TouchArea->GetSize().x;
    StartListening();
    PlayBtn->Bind(this, &Self::OnPlayBtnClicked);
}

void MainPageMenuMidBrandNew::OnEnable() {
    CarouselBase::OnEnable();
    TouchArea->ToFront();
}

void MainPageMenuMidBrandNew::OnFrame() {
    CarouselBase::OnFrame();
    // A button without a running snap returns at once, so calling all of them in each frame is
    // cheap.
    for (Ref<MainPageMidButton> button : ButtonList) button->SnapMove();
}

void MainPageMenuMidBrandNew::Init(Ref<Animator> animator) {
    PlayBtnAnim = animator;
    if (PlayBtnAnim) PlayBtnAnim->Set("QueltStory", true);
}

void MainPageMenuMidBrandNew::Release() {
    // The list is emptied before the first button goes, so code that runs during the release meets
    // no dying buttons, and a second release finds nothing to do.
    for (Ref<MainPageMidButton> button : std::exchange(ButtonList, {})) button->Release();
    for (Ref<MainPageMidButtonTitle> title : std::exchange(TitleList, {})) title->Release();
}

// Building.

void MainPageMenuMidBrandNew::MakeButtonAndMakeTitleAndSetPosition() {
    // The old copies and both lists go first, so building again replaces the row instead of
    // doubling it.
    ObjectHelpers::DestroyAllChild(ButtonContainer);
    ObjectHelpers::DestroyAllChild(TitleContainer);
    ButtonList.clear();
    TitleList.clear();

    std::vector<MainLobbyMidButtonData> rows = CMainPageDataManager::GetSortedMainLobbyMidButtonData();
    auto memberStories = std::ranges::find(rows, SCENARIO_MISSION, &MainLobbyMidButtonData::ContentsID);
    // The row must go before the loop below, because each button learns from the count whether it
    // is the last. With four rows and this one removed, the count is 3 and the last index 2.
    if (memberStories != rows.end() && TutorialManager::Instance().CurrentStep < TutorialSteps::MemberStory) rows.erase(memberStories);
    for (const MainLobbyMidButtonData& row : rows) AddContent(row, int(rows.size()));
    // The play button must be at rest here, since every later slide ends at this place.
    playbtnOriginPosition = PlayBtn->GetObject().GetPlacement().position;
}

static Ref<Object> PlaceCopy(const Object& prefab, Ref<Object> parent, std::string_view name, Vec2 position) {
    Ref<Object> copy = prefab.Copy(parent, name);
    copy->SetPosition(position);
    copy->SetActive(true);
    return copy;
}

// The title is made first, because the button keeps a reference to it. The button must also stand
// in its place before its Init, which reads the position as its resting place. The index is the
// list's size before the push, so the buttons stand at 0, 540, 1080 and so on.
void MainPageMenuMidBrandNew::AddContent(const MainLobbyMidButtonData& row, int count) {
    constexpr Vec2 TitleOriginPosition{-220, 320};
    std::string name = NameOf(NamesOf(row.ContentsID), long(row.ContentsID));
    int index = int(ButtonList.size());

    auto title = PlaceCopy(*TitlePrefab, TitleContainer, name + "_Title", TitleOriginPosition)->Get<MainPageMidButtonTitle>();
    title->SetData(row, TitleOriginPosition);
    TitleList.push_back(title);

    auto button = PlaceCopy(*BtnPrefab, ButtonContainer, name, {float(index * padding), 0})->Get<MainPageMidButton>();
    button->Init(this, index, count, padding);
    button->SetData(row, title);
    button->Lock();
    ButtonList.push_back(button);
}

// Finding buttons.

Ref<MainPageMidButton> MainPageMenuMidBrandNew::FirstButton(CHECK_TYPES type) const {
    for (Ref<MainPageMidButton> button : ButtonList)
        if (button->ButtonCheckType() == type) return button;
    return {};
}

// Searches from the end. If two buttons had the same type, this would return the later one and
// FirstButton the earlier one.
Ref<MainPageMidButton> MainPageMenuMidBrandNew::GetButton(CHECK_TYPES type) const {
    for (Ref<MainPageMidButton> button : std::views::reverse(ButtonList))
        if (button->ButtonCheckType() == type) return button;
    return {};
}

bool MainPageMenuMidBrandNew::GetLockState(CHECK_TYPES type) const {
    Ref<MainPageMidButton> button = GetButton(type);
    return button && button->IsLock();
}

Ref<Object> MainPageMenuMidBrandNew::trPhotoAlbumButton() const {
    Ref<MainPageMidButton> button = GetButton(PHOTO_ALBUM);
    return button ? button->ObjectRef() : nullptr;
}

// Locks and selection.

void MainPageMenuMidBrandNew::SetButtonLockState() {
    // Only these four types are freed here. A button of another type stays locked until
    // OpenContent frees it.
    for (CHECK_TYPES type : {MAIN_STREAM_CHAPTER, SCENARIO_MISSION, MOBILE, PHOTO_ALBUM}) {
        Ref<MainPageMidButton> button = FirstButton(type);
        if (button && CMainPageDataManager::CheckForContentOpen(type)) button->UnLock();
    }
    // This comes after the unlocking, because a snap reads the lock to decide about the title and
    // the play button. If a content is already selected, the call moves nothing.
    WantToShowMidButton(SelectedType == NULL_ ? MAIN_STREAM_CHAPTER : SelectedType, false);
}

Async<> MainPageMenuMidBrandNew::OpenContent(CHECK_TYPES type, bool ShowOpenEffect) {
    Ref<MainPageMidButton> button = FirstButton(type);
    if (!button) co_return;
    co_await Outlive();
    // The effect plays on the lock icon, so it must end before UnLock hides that icon.
    if (ShowOpenEffect) co_await PlayUnlockEffect(button->LockIcon);
    button->UnLock();
    if (type != SelectedType) co_return;
    // The player has turned to it while it was locked, so it still lacks its title and the play button.
    button->TitleObj->TitleInEffectComplete(false);
    PlayBtnEffectIn(false);
}

void MainPageMenuMidBrandNew::WantToShowMidButton(CHECK_TYPES type, bool isForce) {
    // Taken before Select, so that the comparison below is with the former selection.
    CHECK_TYPES before = SelectedType;
    Select(type);
    if (type == before) return;
    Ref<MainPageMidButton> wanted = FirstButton(type);
    // A type without a button gives 0, which leaves the row where it is. Index 2 shifts each
    // button by 1080 to the left, so the one resting at 1080 comes to 0.
    int index = wanted ? int(std::ranges::find(ButtonList, wanted) - ButtonList.begin()) : 0;
    for (Ref<MainPageMidButton> button : ButtonList) {
        button->SetTargetPosition_Force(index);
        button->Snap(false, isForce);
        // Takes the forced snap's single step now instead of in the next frame.
        if (isForce) button->SnapMove();
    }
    if (wanted) wanted->GetObject().ToFront();
    for (Ref<MainPageMidButtonTitle> title : TitleList) title->SetActive(title->ButtonCheckType() == type);
}

// Dragging.

bool MainPageMenuMidBrandNew::CanStartDrag() const { return !ButtonList.empty() && !ButtonList.front()->IsActive(); }

void MainPageMenuMidBrandNew::OnDrag(float leftward) {
    if (CurrentEventTarget.GetDownTarget(TouchArea->GetName())) SwipeMove(DivideOrZero(leftward, fullDragLength));
}

void MainPageMenuMidBrandNew::SwipeMove(float nomalize) {
    constexpr float DeadZone = 0.02f, SnapBackLimit = 0.2f;
    if (ButtonList.empty()) return;
    float distance = std::abs(nomalize);
    if (distance > DeadZone) {
        bool isLeft = nomalize > 0;
        // Only the last button can refuse a left swipe and only the first a right one, so asking
        // these two is enough.
        if (isLeft ? !ButtonList.back()->LeftSwipeAble() : !ButtonList.front()->RightSwipeAble()) return TakeSwipeBack();
        PlayBtn->SetActive(false);
        // Each step aims anew from the resting places, so a finger that changes direction during a
        // drag turns the row round without drift.
        for (Ref<MainPageMidButton> button : ButtonList) button->SetTargetPosition(isLeft);
        for (Ref<MainPageMidButton> button : ButtonList) button->SwipeMove(distance);
        isDraging = true;
    }
    // A release at 0.1 goes back and one at 0.3 goes on to the next place. A finger that returns
    // into the dead zone also ends in a snap back.
    isSnapBack = distance <= SnapBackLimit;
}

void MainPageMenuMidBrandNew::TakeSwipeBack() {
    isSnapBack = true;
    if (!isDraging) return;
    // The fraction 0 is also what a release would start from, so the snap back then begins at 1,
    // the end of its way.
    for (Ref<MainPageMidButton> button : ButtonList) button->SwipeMove(0);
}

void MainPageMenuMidBrandNew::OnDragEnd() {
    // Every button takes its target as its resting place, even one whose last step fell short of
    // it. Otherwise the next aim would start from uneven places.
    for (Ref<MainPageMidButton> button : ButtonList) button->DragEndEffect();
}

void MainPageMenuMidBrandNew::OnRelease() {
    if (isDraging) {
        for (Ref<MainPageMidButton> button : ButtonList) button->Snap(isSnapBack, false);
    } else if (Ref<MainPageMidButton> centred = GetButton(SelectedType); centred && !centred->IsLock()) {
        PlayBtn->SetActive(true);
    }
}

// The play button.

void MainPageMenuMidBrandNew::OnTap(const EventTarget& gesture) {
    if (gesture.CheckTarget(PlayBtn->GetObject().GetName())) OnPlayTapped();
}

// While a tutorial has lifted the button out of the carousel, its touches do not reach OnTap.
void MainPageMenuMidBrandNew::OnPlayBtnClicked() {
    // Inside the carousel the tap arrives through OnTap, and acting here as well would handle one
    // press twice.
    if (!PlayBtn->GetObject().InParents<MainPageMenuMidBrandNew>()) ClickPlayBtn();
}

void MainPageMenuMidBrandNew::PlayBtnEffectIn(bool isLock) {
    constexpr float SlideDistance = 50, SlideSeconds = 0.3f;
    Object& button = PlayBtn->GetObject();
    // Buttons that arrive in the same drag step each call this, so a slide may still be running
    // and would pull against the new one.
    playbtnTweener.Stop();
    button.SetActive(!isLock);
    button.SetPosition(playbtnOriginPosition - Vec2(0, SlideDistance));
    playbtnTweener = MoveTo(button, playbtnOriginPosition, SlideSeconds, Ease::OutQuad);
    UpdatePlayButtonNewIcon();
}

void MainPageMenuMidBrandNew::SetBadgeInfo(const OptionalBadges& info) {
    for (Ref<MainPageMidButton> button : ButtonList) button->SetNew(HasNews(button->ButtonCheckType(), info));
    UpdatePlayButtonNewIcon();
}

void MainPageMenuMidBrandNew::SetBadgeInfo(CHECK_TYPES type, bool isNew) {
    if (Ref<MainPageMidButton> button = FirstButton(type)) button->SetNew(isNew);
    UpdatePlayButtonNewIcon();
}

void MainPageMenuMidBrandNew::UpdatePlayButtonNewIcon() {
    Ref<MainPageMidButton> centred = GetButton(SelectedType);
    // For other contents the mark on the play button stays off, even if their own button is marked
    // as new.
    bool canBeNew = SelectedType == PHOTO_ALBUM || SelectedType == MOBILE;
    PlayBtn->GetObject().Find("IconNew")->SetActive(canBeNew && centred && centred->IsNew());
}

} // namespace game
