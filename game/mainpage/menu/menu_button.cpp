/*
 * Runs a lobby button: its tap, its lock overlay, its badge dot and its event mark. Init finds the
 * overlay that the lock methods test for, so it has to run before they have an effect. The type
 * set by the owner is handed to the callback at a tap and also selects the count that lights the
 * dot. The lock and mark methods skip parts that a layout lacks.
 */
#include "game/mainpage/menu/menu_button.h"
#include "engine/anim/particles.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/cards/card_management_manager.h"
#include "game/data/resources/fx_path.h"
#include "game/data/resources/resource_data.h"
#include <algorithm>
#include <utility>

namespace game {

DESCRIBE(AMenuButton, Component, FIELD(Btn, "."), FIELD(NewIcon, "NewIcon", Optional), FIELD(LockImage), FIELD(BtnImage, "Icon", Optional),
         FIELD(BtnText, "Text", Optional), FIELD(EventIcon, "EventIcon", Optional));

static constexpr const char* UnlockParticles = "Fx_unlock/unlock";

void AMenuButton::Init() {
    // An owner may have called this before the button woke. The later call from OnWake then
    // returns here and keeps the lock and badges set in between.
    if (std::exchange(IsInit, true)) return;
    if (LockImage) LockImage->SetActive(false);
    LockFx = GetObject().Find("IconLock");
    UnLock();
    HideMarks();
    Btn->Bind(this, &Self::OnTap, ShortRest);
}

void AMenuButton::Release() {
    // A tutorial may have lifted the text out of the button.
    if (BtnText) BtnText->GetObject().Destroy();
    GetObject().Destroy();
}

void AMenuButton::SetButton(CHECK_TYPES type, Sprite sprite, std::string_view text) {
    Type_ = type;
    if (sprite) BtnImage->SetSprite(sprite);
    BtnText->SetText(text);
}

void AMenuButton::OnTap() {
    // A tap on the mail button clears its marks at once; other types keep theirs here.
    if (Type_ == CHECK_TYPES::MAIL) HideMarks();
    if (BtnCallback) BtnCallback.Run(&Type_);
    TutorialGachaCallBack();
}

// The lock.

void AMenuButton::ShowLocked(bool isLocked) {
    // The face and the text give way to the overlay, and the button stops taking taps. Unlocking
    // reverses all of it.
    if (Ref<Object> face = GetObject().Find("Layout")) face->SetActive(!isLocked);
    if (BtnText) BtnText->SetActive(!isLocked);
    LockFx->SetActive(isLocked);
    Btn->SetInteractable(!isLocked);
}

void AMenuButton::Lock() {
    // LockFx is only found in Init, so a button that has never woken could not be locked without
    // this call.
    Init();
    if (!LockFx) return;
    ShowLocked(true);
    LockFx->Find(UnlockParticles)->Get<Particles>()->Stop();
    HideMarks();
}

void AMenuButton::UnLock() {
    if (LockFx) ShowLocked(false);
}

void AMenuButton::UnLockEffect() {
    if (LockFx) RunWhileAlive(PlayUnlock());
}

// The closed padlock stands for one second, then the sparks play for another. UnLock runs only
// after both, about two seconds after the start.
Async<> AMenuButton::PlayUnlock() {
    constexpr float TickSeconds = 1;
    Ref<Image> padlock = LockFx->Get<Image>();
    Ref<Particles> sparks = LockFx->Find(UnlockParticles)->Get<Particles>();
    LockFx->SetActive(true);
    padlock->SetEnabled(true);
    sparks->Stop();
    co_await Seconds(TickSeconds);
    // Only the image is disabled: the sparks are below LockFx, and hiding that object would hide
    // them too.
    padlock->SetEnabled(false);
    sparks->Play();
    co_await Seconds(TickSeconds);
    padlock->SetEnabled(true); // The next Lock shows it again.
    UnLock();
    HideMarks();
}

// The badge dot and the event mark.

void AMenuButton::HideMarks() {
    SetBadge(false);
    if (EventIcon) EventIcon->SetActive(false);
}

void AMenuButton::SetBadge(bool isOn) {
    if (NewIcon) NewIcon->SetActive(isOn);
}

bool AMenuButton::HasBadge() const { return NewIcon && NewIcon->GetObject().IsActiveSelf(); }

void AMenuButton::SetNewIcon() {
    constexpr float StartScale = 0.3f, PopSeconds = 0.4f;
    if (!NewIcon) return;
    NewIcon->SetActive(true);
    NewIcon->GetObject().SetScale(Vec3(1, 1, 1) * StartScale);
    // This is not awaited, so the caller goes on while the dot grows from 0.3 to full size.
    ScaleTo(NewIcon->GetObject(), {1, 1, 1}, PopSeconds, Ease::OutBounce);
}

static bool HasNews(CHECK_TYPES type, const MainPageBadgeInfo& info) {
    switch (type) {
        using enum CHECK_TYPES;
        case MAIL: return info.mail > 0;
        case SHOP: return info.shop > 0;
        case GACHA: return info.gacha > 0;
        case MOBILE: return info.mobile > 0;
        case FRIEND: return info.friendship > 0;
        case AGENCY: return info.agent > 0;
        // The card list is a second source here and can light the dot even when the count is 0.
        case MEMBER_CARD: return info.memcard > 0 || CardManagementManager::IsBadgeByCardList();
        case COSTUME: return info.costume > 0;
        case ATTENDENCE: return info.att > 0;
        case DAILY_WEEKLY_QUEST: return info.quest > 0;
        case BINGO: return info.chall_d > 0 || info.chall_l > 0;
        case TODAYCONDITION: return info.cond > 0;
        default: return false;
    }
}

void AMenuButton::SetBadgeInfo(const OptionalBadges& info) {
    using enum CHECK_TYPES;
    if (!NewIcon) return;
    // Clearing the dot first means that a locked button, or one that gets empty info, ends up
    // without it.
    SetBadge(false);
    bool isLocked = LockFx && LockFx->IsActiveSelf();
    if (isLocked || !info) return;
    SetBadge(HasNews(Type_, *info));
    bool showsEventAchievements = Type_ == ACHIEVEMENT || Type_ == EVENT_ACHIEVEMENT || Type_ == DAILY_WEEKLY_QUEST;
    // The event mark is only ever switched on here. A count of 0 leaves it as it is, and
    // SetEventIcon(false) or HideMarks takes it away.
    if (showsEventAchievements && info->e_achiv >= 1) SetEventIcon(true);
}

void AMenuButton::SetEventIcon(bool isOn) {
    constexpr Vec3 EffectScale{0.52f, 0.52f, 1};
    if (!EventIcon) return;
    // The effect is loaded at the first switch-on and kept for later ones. The child count
    // prevents a second copy, and switching off an empty mark loads nothing.
    if (isOn && EventIcon->GetObject().ChildCount() == 0) {
        if (Ref<Template> effect = ResourceLookups::LoadPrefab(CResourceData::FromPrefabPath(FxPath::EVENT_ACHIEVNEMENT, false))) {
            EventEffect = ObjectHelpers::AddChild(EventIcon->ObjectRef(), effect);
            EventEffect->SetScale(EffectScale);
        }
    }
    if (EventEffect) EventEffect->SetActive(isOn);
    EventIcon->SetActive(isOn);
}

} // namespace game
