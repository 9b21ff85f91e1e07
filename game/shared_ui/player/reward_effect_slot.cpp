/*
 * Shows one reward as an icon with an amount, and then either shrinks it or sends copies of it
 * flying to the header. SetData must come first: it picks the icon and sets _rwType, which decides
 * between the two endings and names the target in the header. Leave and PlayGachaItemEfx start
 * different clips and share the Shrink and Fly steps. Each returns a task for the caller to run.
 */
#include "game/shared_ui/player/reward_effect_slot.h"
#include "engine/anim/clip_player.h"
#include "engine/anim/particles.h"
#include "engine/core/random.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include <algorithm>
#include <utility>

namespace game {

DESCRIBE(RewardEffectSlot, Component, FIELD(_ani, "."), FIELD(Glow, "Image/Glow"), FIELD(_img, "Image/Icon"),
         FIELD(_count, "gain_direction/Image_value"));

void RewardEffectSlot::InEvenRows(Ref<Object> slots, size_t count) {
    constexpr int MostColumns = 4;
    // Five icons need (5 + 3) / 4 = 2 rows, and (5 + 1) / 2 = 3 columns, which gives 3 and 2
    // instead of 4 and 1. With no icons, the minimum of one row prevents a division by zero.
    int rows = std::max(1, (int(count) + MostColumns - 1) / MostColumns);
    slots->Get<LayoutGroup>()->columns = (int(count) + rows - 1) / rows;
}

// Returns the icon of an item or a costume, or 0 for any other reward. A reward of the kind NONE may be either.
static long ThingIcon(const CIntimacyReward& reward) {
    bool isAny = reward.IntimacyWay <= REWARD_TYPE::NONE;
    // Items are looked up before costumes, so for the kind NONE an id found in both tables shows
    // the item.
    if (isAny || reward.IntimacyWay == REWARD_TYPE::ITEM)
        if (auto item = CItemManager::GetNormalItemData(reward.IntimacyReward)) return item->ResourceID;
    if (isAny || reward.IntimacyWay == REWARD_TYPE::COSTUME)
        if (auto costume = CItemManager::GetCosmeticData(reward.IntimacyReward)) return costume->ThumbnailID;
    return 0;
}

// Returns 0 if the reward has no icon.
static long IconOf(const CIntimacyReward& reward) {
    using enum REWARD_TYPE;
    // Without an id the reward is a plain amount of its kind, so the kind's icon stands for it.
    if (reward.IntimacyReward <= 0) return CSysDefines::GetRewardTypeIconID(reward.IntimacyWay);
    switch (reward.IntimacyWay) {
        // These kinds show their general icon even when the reward names a particular id.
        case ACCOUNT_EXP:
        case PVP_TICKECT:
        case CLOUD:
        case MEMBER_CARD: return CSysDefines::GetRewardTypeIconID(reward.IntimacyWay);
        default: return ThingIcon(reward);
    }
}

bool RewardEffectSlot::SetData(CIntimacyReward reward) {
    Reward = reward;
    long icon = IconOf(reward);
    SetActive(icon > 0);
    if (icon <= 0) return false;
    ResourceLookups::GetSprite(icon, _img, false);
    _count->SetText("+ " + CountTexts::GetThousandCommaText(reward.IntimacyRewardVol));
    // A reward with an id is a thing rather than a balance, so its type becomes NONE. Such a slot
    // shrinks instead of flying, and GetRewardList reports it as NONE.
    bool isCounted = reward.IntimacyReward <= 0 && reward.IntimacyWay != REWARD_TYPE::GACHA_MILEAGE;
    _rwType = isCounted ? reward.IntimacyWay : REWARD_TYPE::NONE;
    return true;
}

void RewardEffectSlot::PopIn() { _ani->Play("FX_item_gain_direction_01"); }

Async<> RewardEffectSlot::Leave() {
    constexpr float ReadingSeconds = 1.3f, ShrinkSeconds = 0.4f;
    PopIn();
    // Shrinking takes 1.3 + 0.4 = 1.7 seconds, which fits into the 2 seconds that
    // PopupRewardEffect stays open when nothing flies. Longer times here would need a longer wait
    // there.
    if (_rwType <= REWARD_TYPE::ACCOUNT_EXP) return Shrink(ReadingSeconds, ShrinkSeconds);
    return Fly();
}

Async<> RewardEffectSlot::PlayGachaItemEfx() {
    constexpr float ReadingSeconds = 0.35f, ShrinkSeconds = 0.2f;
    _ani->Play("FX_item_gain_direction_03");
    // Only NONE shrinks here, so ACCOUNT_EXP goes on to Fly, unlike in Leave.
    if (_rwType == REWARD_TYPE::NONE) return Shrink(ReadingSeconds, ShrinkSeconds);
    return Fly();
}

void RewardEffectSlot::FadeRest(float seconds) {
    _count->FadeTo(0, seconds);
    Glow->FadeTo(0, seconds);
}

Async<> RewardEffectSlot::Shrink(float delay, float duration) {
    co_await Seconds(delay);
    // Not awaited, so the amount and the glow fade over the same time in which the icon shrinks.
    FadeRest(duration);
    co_await ScaleTo(_img->GetObject(), {0, 0, 1}, duration, Ease::Linear);
    _img->SetActive(false);
}

Async<> RewardEffectSlot::Fly() {
    constexpr double StartDelay = 0.1;
    constexpr float FadeSeconds = 0.4f;
    constexpr int FewestCopies = 5, MostCopies = 9;
    co_await Seconds(StartDelay);
    co_await _ani->End();

    // The header is asked only now, since the player may have left the screen meanwhile.
    Ref<HUDManager> hud = HUDManager::Instance();
    Ref<Object> target = hud ? hud->GetIconPosition(_rwType) : nullptr;
    if (!target) co_return; // The header does not show this currency, so the icon stays until the popup closes.
    FadeRest(FadeSeconds);
    std::vector<Async<>> flights;
    // Between 5 and 9 copies fly, followed by the icon itself. The icon goes last because the
    // copies are made from it while it still has its place and size. They are children of the
    // slot, so they disappear with it.
    for (int copies = RandomInt(FewestCopies, MostCopies + 1); copies > 0; --copies)
        flights.push_back(StartMovePosition(_img->GetObject().Copy(ObjectRef()), target));
    flights.push_back(StartMovePosition(_img->ObjectRef(), target));
    co_await AllOf(std::move(flights));
}

Async<> RewardEffectSlot::StartMovePosition(Ref<Object> flying, Ref<Object> target) {
    constexpr float ShortestSeconds = 0.8f, LongestSeconds = 1.5f, ScaleAtTarget = 0.6f;
    // Each flight draws its own duration, so the icons arrive one after another rather than all at
    // once.
    float seconds = RandomFloat(ShortestSeconds, LongestSeconds);
    ScaleTo(*flying, {ScaleAtTarget, ScaleAtTarget, 1}, seconds, Ease::Linear);
    co_await ObjectHelpers::PlayBezier(flying, target, seconds);
    flying->SetActive(false);
    CSoundManager::PlayEffect(SE_Score_Increase);
    // The exchange returns the old value, so the first arrival sees false and goes on, and later
    // ones return after their sound. Nothing here resets the flag, so a slot triggers the header
    // once.
    if (std::exchange(_isUpdateHud, true)) co_return; // The header counts up when the first icon arrives.
    // Fetched again because the header may have gone during the flight.
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ActionIconAni(_rwType);
}

} // namespace game
