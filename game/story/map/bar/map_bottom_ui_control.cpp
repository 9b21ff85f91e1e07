/*
 * Drives the bottom bar of the story maps. All menu buttons start out locked when the bar wakes;
 * contents that are already open are unlocked at once, while newly opened ones are taken one by
 * one from the story map manager's queue and shown with an effect. Playing an effect also marks
 * the content's record, which keeps it from being queued again. The menu's buttons, contents and
 * screens come from one table, so locking, clicking and unlocking agree.
 */
#include "game/story/map/bar/map_bottom_ui_control.h"
#include "engine/anim/particles.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/cards/card_management_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/resources/fx_path.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/content_title.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/map_helpers.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/feedback/fade_fx_animation_control.h"
#include <algorithm>

namespace game {

DESCRIBE(MapBottomUIControl, Component, FIELD(ShowButton), FIELD(CloseButton), FIELD(TodayConditionButton), FIELD(OpenMenuObject, "Menu"),
         FIELD(ShopButton), FIELD(GaChaButton), FIELD(CostumeButton), FIELD(AgencyButton, "Menu/BtnPlan"), FIELD(CardManageButton),
         FIELD(MemberStoryButton, "BtnMemberStory", Optional), FIELD(QueltStageButton, "BtnQueltStage", Optional),
         FIELD(MobileButton, "BtnMobile", Optional), FIELD(MagicShopButton, "BtnMagicShop", Optional));

// The pace of the opening effects, in seconds.
static constexpr double EffectDelay = 1, EffectBeat = 0.5;

static void ShowIfPresent(Ref<Button> button, bool show) {
    if (button) button->SetActive(show);
}

static void ShowChildren(Ref<Button> button, std::initializer_list<const char*> names, bool show) {
    for (const char* name : names) GameObjectHelperUtils::SetGameObjectActive(button->GetObject().Find(name), show);
}

// The table is built anew at each call. An entry added here gets its lock, title and click action
// without further code.
std::vector<MapBottomUIControl::MenuEntry> MapBottomUIControl::MenuEntries() const {
    return {{ShopButton, CHECK_TYPES::SHOP, CUIId::SHOP},
            {GaChaButton, CHECK_TYPES::GACHA, CUIId::GACHA_UI},
            {CostumeButton, CHECK_TYPES::COSTUME, CUIId::COSMETIC},
            {AgencyButton, CHECK_TYPES::AGENCY, CUIId::AGENCY},
            {CardManageButton, CHECK_TYPES::MEMBER_CARD, CUIId::CARD_MANAGERMENT}};
}

// Lifecycle.

void MapBottomUIControl::OnWake() {
    for (const MenuEntry& entry : MenuEntries()) BtnLock(entry.button, entry.content);
    ShowIfPresent(MemberStoryButton, false);
    // The phone stays hidden until AlreadyOpenContent or RevealPhone shows it.
    ShowIfPresent(MobileButton, false);
}

void MapBottomUIControl::OnEnable() {
    // The menu is folded each time the bar is shown again, and the badges are read afresh.
    OpenMenuObject->SetActive(false);
    if (MobileButton) GameObjectHelperUtils::SetBadge(MobileButton->ObjectRef(), CMainPageDataManager::CurrentBadges().mobile > 0);
    CheckShowBtnBadge();
}

void MapBottomUIControl::OnStart() {
    // In an event stage the buttons get no click actions from here.
    if (IsEventStage()) return;
    OpenMenuObject->SetActive(false);
    BindButtons();
    if (MagicShopButton) GameObjectHelperUtils::SetBadge(MagicShopButton->ObjectRef(), false);

    bool isSecondSeason = IsSecondSeason();
    // The main story is done at this point, and the magic shop button keeps the visibility it has.
    // The second season and the member story go on to hide three buttons, and only the second
    // season can show the magic shop.
    if (!isSecondSeason && !IsMemberStory()) return;
    for (Ref<Button> button : {QueltStageButton, MemberStoryButton, MobileButton}) ShowIfPresent(button, false);
    ShowIfPresent(MagicShopButton, isSecondSeason && TutorialManager::IsCompletedRandomTutorial(SideTutorials::SecondSeasonMission));
}

void MapBottomUIControl::BindButtons() {
    // The lambda copies uiId, because the table is a temporary that is gone after the loop.
    for (const MenuEntry& entry : MenuEntries())
        entry.button->Bind(this, [this, uiId = entry.uiId] {
            NavigationManager::GotoContent(uiId);
            OpenMenuObject->SetActive(false);
        });
    ShowButton->Bind(this, [this] { ShowButtonClick(); });
    CloseButton->Bind(this, [this] { OpenMenuObject->SetActive(false); });
    GameObjectHelperUtils::AddClickListener(MobileButton, this, &Self::OpenPhone);
    GameObjectHelperUtils::AddClickListener(MagicShopButton, this, [] { NavigationManager::GotoContent(CUIId::SHOP_MAGIC); });
}

Async<> MapBottomUIControl::OpenPhone() {
    co_await MobileButton->Find<FadeFXAnimationControl>("Fx_Btn_main01")->Play(1, true);
    NavigationManager::GotoContent(CUIId::MOBILE);
}

Ref<Object> MapBottomUIControl::GetMagicShopBtn() const { return MagicShopButton ? MagicShopButton->ObjectRef() : nullptr; }

void MapBottomUIControl::TutorialStateCheck() {
    // Two different steps decide: with the first cleared and the second not, the bar shows without
    // its menu button.
    SetActive(MissionManager::CheckTutorialClear(TutorialSteps::PhoneHome));
    ShowButton->SetActive(MissionManager::CheckTutorialClear(TutorialSteps::CardLevelUp));
}

void MapBottomUIControl::CheckShowBtnBadge() {
    MainPageBadgeInfo badges = CMainPageDataManager::CurrentBadges();
    // The two card signals are folded into 0 or 1 before the sum. With memcard at 4 and all else
    // at 0, the sum is 1 and the badge shows.
    int cards = badges.memcard > 0 || CardManagementManager::IsBadgeByCardList() ? 1 : 0;
    GameObjectHelperUtils::SetBadge(ShowButton->ObjectRef(), cards + badges.agent + badges.costume + badges.gacha > 0);
}

// Locks.

// Returns null if the object has no lock, or its lock no sparks.
static Ref<Particles> LockSparks(const Object& entry) {
    Ref<Object> sparks = entry.Find("IconLock/Fx_unlock/unlock");
    return sparks ? sparks->Get<Particles>() : Ref<Particles>();
}

static std::string ContentTitle(CHECK_TYPES content) {
    std::string key = ContentTitleKey(content);
    return key.empty() ? "" : GetString(key);
}

static void SetLocked(Ref<Button> button, bool isLocked) {
    // The sparks are switched off before the lock's visibility changes, which leaves it to
    // BtnUnLockEffect to play them.
    if (Ref<Particles> sparks = LockSparks(button->GetObject())) {
        sparks->whenShown = false;
        sparks->Stop();
    }
    ShowChildren(button, {"IconLock"}, isLocked);
    ShowChildren(button, {"Text", "Icon"}, !isLocked);
    button->SetInteractable(!isLocked);
}

static void Label(Ref<Button> button, CHECK_TYPES content) {
    if (Ref<Object> label = button->GetObject().Find("Text")) label->Get<Text>()->SetText(ContentTitle(content));
}

void MapBottomUIControl::BtnLock(Ref<Button> button, CHECK_TYPES content) {
    SetLocked(button, true);
    ShowChildren(button, {"NewIcon"}, false);
    Label(button, content);
}

void MapBottomUIControl::BtnUnLock(Ref<Button> button, CHECK_TYPES content) {
    SetLocked(button, false);
    Label(button, content);
}

void MapBottomUIControl::AlreadyOpenContent(CHECK_TYPES content) {
    // The phone is no menu entry, so the loop below finds nothing for it. It stays hidden in the
    // same two stories as in OnStart.
    if (content == CHECK_TYPES::MOBILE) ShowIfPresent(MobileButton, !IsSecondSeason() && !IsMemberStory());
    for (const MenuEntry& entry : MenuEntries())
        if (entry.content == content) BtnUnLock(entry.button, content);
}

Async<> MapBottomUIControl::BtnUnLockEffect(Ref<Button> button) {
    Ref<Object> lock = button->GetObject().Find("IconLock");
    // A button without a lock object ends here and is not changed.
    if (!lock) co_return;
    lock->SetActive(true);
    lock->Get<Image>()->SetEnabled(true);
    co_await Seconds(EffectBeat);
    // Only the picture is hidden, not the object, because the sparks are its children and would
    // vanish with it. The object itself goes when SetLocked runs after the next beat.
    lock->Get<Image>()->SetEnabled(false);
    if (Ref<Particles> sparks = LockSparks(button->GetObject())) sparks->Play();
    co_await Seconds(EffectBeat);
    SetLocked(button, false);
}

// The menu.

void MapBottomUIControl::ShowButtonClick(Callback afterFadeIn) { RunWhileAlive(FadeMenuIn(afterFadeIn)); }

Async<> MapBottomUIControl::FadeMenuIn(Callback afterFadeIn) {
    constexpr float FirstFade = 0.8f, LessPerEntry = 0.1f;
    CSoundManager::PlayEffect(SE_BTN_Touch);
    // Both buttons are off during the fade, so a click can neither start a second fade nor close a
    // half-shown menu.
    ShowButton->SetEnabled(false);
    CloseButton->SetEnabled(false);
    OpenMenuObject->SetActive(true);
    for (Ref<Object> entry : OpenMenuObject->Children()) {
        if (Ref<Particles> sparks = LockSparks(*entry)) sparks->Stop();
        Ref<Group> group = entry->GetOrAdd<Group>();
        group->SetAlpha(0);
        // Later entries fade in faster: the first takes 0.8 seconds, the fourth 0.5, and from the
        // ninth on the limit of 0 applies. The wait of 0.8 seconds below thus covers them all.
        group->FadeTo(1, std::max(0.f, FirstFade - LessPerEntry * float(entry->SiblingIndex())));
    }
    co_await Seconds(FirstFade);
    ShowButton->SetEnabled(true);
    CloseButton->SetEnabled(true);
    afterFadeIn();
}

bool MapBottomUIControl::ActiveOpenMenuObject(bool close) {
    // Read before closing, so an open menu that is closed here still returns true.
    bool isOpen = OpenMenuObject->IsActiveSelf();
    if (close) OpenMenuObject->SetActive(false);
    return isOpen;
}

// Contents that have just opened.

Async<> MapBottomUIControl::ShowContentOpenEffect() {
    Ref<CMainStreamManager> manager = CMainStreamManager::GetInstance();
    while (manager && !manager->WillOpenContentList.empty()) {
        // Copied, because pop_front destroys the element, and a new tutorial step may refill the
        // list during the waits below.
        ContentOpenData content = manager->WillOpenContentList.front();
        manager->WillOpenContentList.pop_front();
        if (!co_await ShowOpenContentEffect(content.ContentsNumber)) co_return;
        // The mark goes on the lasting record, not on the copy. With it set, the manager counts
        // the content as already opened the next time it refills its lists.
        if (ContentOpenData* record = TutorialManager::GetContentOpenDataList().Find(content.Index)) record->IsShowEffect = true;
    }
}

Async<bool> MapBottomUIControl::ShowOpenContentEffect(CHECK_TYPES content) {
    if (content == CHECK_TYPES::MOBILE && MobileButton) {
        co_await RevealPhone();
        co_return true;
    }
    if (content != CHECK_TYPES::MEMBER_CARD && content != CHECK_TYPES::AGENCY) co_return false;
    co_await Seconds(EffectDelay);
    // The button lies inside the menu, so its lock bursts only after the menu has faded in. This
    // function returns without waiting for that.
    ShowButtonClick({this, [this, content] { return BtnUnLockEffect(content == CHECK_TYPES::AGENCY ? AgencyButton : CardManageButton); }});
    co_return true;
}

Async<> MapBottomUIControl::RevealPhone() {
    co_await Seconds(EffectDelay);
    Object& phone = MobileButton->GetObject();
    // The effect hangs on the phone's parent, since the phone is still inactive and would hide its
    // own children. The phone appears 1.5 seconds after the start, and the effect is destroyed at
    // 2.5.
    Ref<Object> effect = AddTemplate(&phone.Parent(), FxPath::TUTORIAL_MOBILE_OPEN);
    effect->SetWorldPosition(phone.GetWorldPosition());
    co_await Seconds(EffectBeat);
    MobileButton->SetActive(true);
    co_await Seconds(2 * EffectBeat);
    effect->Destroy();
}

} // namespace game
