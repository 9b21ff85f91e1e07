/*
 * Fills the lobby's drawer with buttons and animates them. OpenContent makes a button at the next
 * free slot and stores its resting place in TargetPosition; OpenEffect and CloseEffect then move
 * the buttons between that place and the shared point effectOffset. Each button runs two routines
 * side by side, a fade and a flight, staggered by delays. The order of BtnGoList decides both slot
 * and delay. The sizes must be measured by Init before the first button is made.
 */
#include "game/mainpage/menu/main_page_menu_hide.h"
#include "engine/ui/button.h"
#include "game/app/helpers/object_helpers.h"
#include "game/data/resources/strings.h"
#include "game/events/attendance_data_manager.h"
#include "game/mainpage/content_title.h"
#include "game/mainpage/main_page_manager.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/mainpage/menu/menu_button.h"
#include "game/player/state/player.h"
#include "game/ui/canvas/static_canvas.h"
#include <algorithm>
#include <utility>

namespace game {

DESCRIBE(MainPageMenuHide, Component, FIELD(CloseBtn, "CloseBtn"), FIELD(ButtonSpriteSerializableDictionary.list), FIELD(ButtonColumns),
         FIELD(BtnPrefab, "BtnPrefab"), FIELD(ButtonContainer, "ButtonContainer"));

void MainPageMenuHide::OnWake() { CloseBtn->Bind(this, &Self::OnCloseTapped, ShortRest); }

void MainPageMenuHide::OnCloseTapped() { MainPageMenuBottom::FoldingState() = false; }

// Empties the containers but not BtnGoList, so it has to run before the first button is made.
// Later it would leave the list pointing at destroyed buttons.
void MainPageMenuHide::ClearColumns() {
    for (Ref<Object> column : ButtonColumns) ObjectHelpers::DestroyAllChild(column);
    ObjectHelpers::DestroyAllChild(ButtonContainer);
}

void MainPageMenuHide::Release() {
    // This walks BtnGoList, so it must come before the list is cleared.
    StopAnimations();
    for (Ref<AMenuButton> button : BtnGoList)
        if (button) button->Release();
    BtnGoList.clear();
    ButtonSpriteSerializableDictionary.Release();
    CloseBtn->GetObject().Destroy();
}

// The buttons.

void MainPageMenuHide::MakeButtonPosition() {
    buttonSize = BtnPrefab->GetPlacement().size;
    // The point lies half a screen width to the right of the container's origin and one button
    // height below it.
    effectOffset = {CStaticCanvas::Instance()->CurResolutionSize().x / 2, -buttonSize.y};
}

Vec2 MainPageMenuHide::GetButtonPosition(int index) const {
    // Slots fill a row of five before the next row starts. Index 7 gives cell (2, 1); with buttons
    // of 100 by 100 its centre is at 50 + 2 * 130 = 310 across and 50 + 130 = 180 up.
    Vec2 cell(float(index % NumPerRow), float(index / NumPerRow));
    return buttonSize * 0.5f + cell * (buttonSize + Vec2(BtnSpace, BtnSpace));
}

Ref<Object> MainPageMenuHide::OpenContent(CHECK_TYPES type) {
    if (type == CHECK_TYPES::FRIEND && CPlayer::GetCoppaState() != COPPA_STATUS::ADULT) return {};
    // Contents may be opened more than once. A second button of the same type would take another
    // slot, so the call ends here.
    if (std::ranges::any_of(BtnGoList, [type](Ref<AMenuButton> button) { return button->Get_Type() == type; })) return {};
    const std::map<CHECK_TYPES, Sprite>& sprites = ButtonSpriteSerializableDictionary.GetTable();
    return MakeButton(type, sprites.contains(type) ? sprites.at(type) : Sprite(), ContentTitleKey(type));
}

Ref<Object> MainPageMenuHide::MakeButton(CHECK_TYPES type, Sprite sprite, std::string_view titleKey) {
    // The list's size is the index of the new button, so the slot must be taken before push_back.
    Vec2 slot = GetButtonPosition(int(BtnGoList.size()));
    Ref<Object> object = BtnPrefab->Copy(ButtonContainer, NameOf(NamesOf(type), long(type)));
    object->SetSiblingIndex(0); // On its way to its place, it flies below the buttons that can already be tapped.
    object->SetActive(true);
    object->SetPosition(slot);
    if (type == CHECK_TYPES::COSTUME) {
        Ref<AMenuButton> cardButton = GetObject().InParents<MainPageMenuBottom>()->GetCardBtn();
        // Measured from the button's own place, so the object must already stand at its slot. The
        // result is the sideways distance to the card button, and buttons made afterwards use it
        // too.
        startXoffset = object->ToLocal(cardButton->GetObject().GetWorldPosition()).x;
    }

    Ref<AMenuButton> button = object->Get<AMenuButton>();
    button->Init();
    button->SetButton(type, sprite, GetString(titleKey));
    button->SetCallback(this, &Self::BtnClick);
    if (type == CHECK_TYPES::ATTENDENCE) object->Add<AttendanceCheck>();
    button->TargetPosition = slot + Vec2(startXoffset, 0);
    BtnGoList.push_back(button);
    return object;
}

void MainPageMenuHide::BtnClick(CHECK_TYPES type) { CMainPageManager::OpenWithTouchSound(type); }

void MainPageMenuHide::SetBadgeInfo(const OptionalBadges& info) {
    for (Ref<AMenuButton> button : BtnGoList) button->SetBadgeInfo(info);
}

// The attendance button's own check rests while the drawer is closed.
bool MainPageMenuHide::HasNews() const {
    return std::ranges::any_of(BtnGoList, [](Ref<AMenuButton> button) {
        return button->Get_Type() == CHECK_TYPES::ATTENDENCE ? AttendanceDataManager::HasAttendance() : button->HasBadge();
    });
}

// Opening and closing.

static constexpr float SecondsBetweenButtons = 0.05f;

// One button's fade, with a punch of its scale when the alpha passes a threshold.
struct MainPageMenuHide::Fade {
    float from, to;
    Ease ease;
    float punchAtAlpha, punchStrength, punchSeconds, punchElasticity;
    float seconds = 0, delay = 0;
};

static void SetButtonAlpha(const AMenuButton& button, float alpha) {
    for (const char* name : {"BG", "Text", "Icon", "NewIcon"})
        if (Ref<Graphic> part = button.Find<Graphic>(name)) part->SetAlpha(alpha);
}

static void PrepareButton(const AMenuButton& button, Vec2 position, float alpha) {
    // A button cannot be tapped in flight; the flight's end makes it tappable again.
    button.Btn->SetInteractable(false);
    button.GetObject().SetPosition(position);
    // A punch that was stopped halfway leaves the scale off 1, so it is set back before the next
    // effect.
    button.GetObject().SetScale({1, 1, 1});
    SetButtonAlpha(button, alpha);
}

void MainPageMenuHide::StopAnimations() {
    for (Ref<AMenuButton> button : BtnGoList) {
        if (!button) continue;
        // The fade is tied to the component and the flight to its object, so both have to be
        // stopped. Otherwise a quick reopening would leave two animations pulling at one button.
        Tween::StopAll(button);
        Tween::StopAll(button->ObjectRef());
    }
}

Async<> MainPageMenuHide::FadeButton(Ref<AMenuButton> button, Fade fade) {
    constexpr int PunchVibrations = 2;
    bool hasPunched = false;
    // The step refers to locals of this coroutine, which must therefore stay suspended until the
    // fade has ended.
    auto step = [button, &fade, &hasPunched](double alpha) {
        SetButtonAlpha(*button, float(alpha));
        // The threshold works in both directions. Opening, the alpha rises and the punch comes at
        // 51 / 255 = 0.2; closing, it falls from 1 and the punch comes at about 0.98, right after
        // the start.
        bool hasPassed = fade.to > fade.from ? alpha >= fade.punchAtAlpha : alpha <= fade.punchAtAlpha;
        // The exchange lets the punch through at the first step past the threshold and blocks it
        // at later ones.
        if (!hasPassed || std::exchange(hasPunched, true)) return;
        PunchScale(button->GetObject(), Vec3(1, 1, 1) * fade.punchStrength, fade.punchSeconds, PunchVibrations, fade.punchElasticity);
    };
    Tween fading = Tween::Of(button.Get(), fade.from, fade.to, fade.seconds, step, fade.ease).After(fade.delay);
    co_await fading;
}

Async<> MainPageMenuHide::FlyOut(Ref<AMenuButton> button, float seconds, float delay) {
    Tween flight = MoveTo(button->GetObject(), button->TargetPosition, seconds, Ease::OutExpo).After(delay);
    co_await flight;
    button->Btn->SetInteractable(true);
}

Async<> MainPageMenuHide::FlyBack(Ref<AMenuButton> button, float seconds, float delay) {
    Tween flight = MoveTo(button->GetObject(), effectOffset, seconds, Ease::InExpo).After(delay);
    co_await flight;
    button->Btn->SetInteractable(true);
    // The count meets 0 once. Flights that end later take it below 0 and hide nothing.
    if (--movesUntilHidden == 0) SetActive(false);
}

void MainPageMenuHide::OpenEffect() {
    constexpr float FirstRowSeconds = 0.2f, SecondsPerRow = 0.05f;
    Fade fade{.from = 0,
              .to = 1,
              .ease = Ease::InExpo,
              .punchAtAlpha = 51 / 255.f,
              .punchStrength = 0.1f,
              .punchSeconds = 0.15f,
              .punchElasticity = 0.02f};
    StopAnimations();
    for (int index = 0; index < int(BtnGoList.size()); ++index) {
        Ref<AMenuButton> button = BtnGoList[index];
        // Later rows fly longer, and each button starts 0.05 s after the one before. Index 7, in
        // row 1, takes 0.25 s after a delay of 0.35 s.
        fade.seconds = FirstRowSeconds + float(index / NumPerRow) * SecondsPerRow;
        fade.delay = float(index) * SecondsBetweenButtons;
        // Set at once, since the tween may still have its delay ahead and the button would show at
        // its old place until then.
        PrepareButton(*button, effectOffset, 0);
        RunWhileAlive(FadeButton(button, fade));
        RunWhileAlive(FlyOut(button, fade.seconds, fade.delay));
    }
}

void MainPageMenuHide::CloseEffect() {
    constexpr float FirstRowFadeSeconds = 0.175f, FadeSecondsPerRow = 0.05f, FirstRowMoveSeconds = 0.25f, MoveSecondsPerRow = 0.075f;
    constexpr int MovesNotWaitedFor = 2;
    Fade fade{.from = 1,
              .to = 0,
              .ease = Ease::InQuad,
              .punchAtAlpha = 249 / 255.f,
              .punchStrength = 0.2f,
              .punchSeconds = 0.125f,
              .punchElasticity = 0.05f};
    int count = int(BtnGoList.size());
    // Without buttons no flight would count down to the hiding, so the drawer is hidden directly.
    if (count == 0) return SetActive(false);
    StopAnimations();
    // Seven buttons give 5. The last button leaves first, and the fifth flight to end is that of
    // index 2, after 0.2 + 0.25 = 0.45 s. The drawer then hides without waiting for the last two.
    // With one or two buttons it waits for all of them.
    movesUntilHidden = count > MovesNotWaitedFor ? count - MovesNotWaitedFor : count;
    for (int index = count - 1; index >= 0; --index) {
        Ref<AMenuButton> button = BtnGoList[index];
        float row = float(index / NumPerRow);
        fade.seconds = FirstRowFadeSeconds + row * FadeSecondsPerRow;
        fade.delay = float(count - 1 - index) * SecondsBetweenButtons;
        PrepareButton(*button, button->TargetPosition, 1);
        RunWhileAlive(FadeButton(button, fade));
        RunWhileAlive(FlyBack(button, FirstRowMoveSeconds + row * MoveSecondsPerRow, fade.delay));
    }
}

} // namespace game
