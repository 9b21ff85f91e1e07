/*
 * Runs one reel as an endless strip of items. SetPosition fills the items and stacks them
 * downwards, OnFrame lowers them while spin is set and lifts those that sink too far, and
 * StopPosition places them by index, whatever height they had. The caller must clear spin before
 * StopPosition. The second component keeps the last sound that it started, so that it can be cut
 * off when the object is disabled.
 */
#include "game/quests/todaycondition/today_condition_reel.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/shared_parameter.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_object.h"
#include "game/player/items/ability_buff.h"
#include "game/quests/today_condition_data_manager.h"

namespace game {

NAMES(REELTYPE, MEMBER, STAT_TYPE, STAT_VALUE);
DESCRIBE(TodayConditionReel, Component, FIELD(RouletteType), FIELD(rectPosY), FIELD(speed));
DESCRIBE(TodayConditionAniSound, Component, METHOD(OnPlayClock), METHOD(OnPlayIconTextSound));

namespace {

constexpr float ItemOffset = 65, ItemSpacing = 145;
constexpr float CanvasUnitsPerWorldUnit = 100;

struct ReelKind {
    // The index of the centre row in rectPosY.
    int rectCenterY;
    // An item that sinks to the threshold is raised by the jump.
    float threshold, jump;
    TodayConditionInfo_SlotInfo TodayConditionInfo::* result;
};

} // namespace

// Indexed by REELTYPE, so the order must follow the enum. The rows are read with at(), so rectPosY
// needs at least 5 heights for the member reel and 4 for the others.
constexpr ReelKind ReelKinds[] = {
    {3, -650, 1000, &TodayConditionInfo::member}, {2, -500, 700, &TodayConditionInfo::state}, {2, -550, 800, &TodayConditionInfo::effect}};

static void SetHeight(Ref<Object> item, float y) {
    Vec3 position = item->GetPlacement().position;
    position.y = y;
    item->SetPosition(position);
}

static std::string BonusLabel(const TodayConditionSlotData& slot) {
    if (slot.EffectType == FlatBonus) return Format("+{0}", slot.EffectValue);
    return Format(slot.EffectType == PercentBonus ? "{0}%" : "{0}", slot.EffectValue);
}

void TodayConditionReel::SetPosition() {
    constexpr bool NativeSize = false;
    // Reel types count from 0 and slot types from 1, so STAT_VALUE (2) asks for slot type 3.
    auto slots = CTodayConditionDataManager::GetTodayConditionSlotList(int(RouletteType) + 1);
    items.clear();
    for (Ref<Object> item : GetObject().Children()) {
        size_t index = items.size();
        item->SetActive(index < slots.size());
        if (index >= slots.size()) continue;
        ResourceLookups::GetSprite(slots[index].IconImage, item->Find("Img")->Get<Image>(), NativeSize);
        if (RouletteType == REELTYPE::STAT_VALUE) item->Find("Text")->Get<Text>()->SetText(BonusLabel(slots[index]));
        SetHeight(item, -ItemOffset - ItemSpacing * float(index));
        items.push_back(item);
    }
}

void TodayConditionReel::OnFrame() {
    if (!spin) return;
    const ReelKind& kind = ReelKinds[int(RouletteType)];
    for (Ref<Object> item : items) {
        // At speed 15 a frame of 0.02 s lowers an item by 15 * 100 * 0.02 = 30. A member item at
        // -630 then sinks to -660, below -650, and is lifted to 340.
        float y = item->GetPlacement().position.y - float(speed) * CanvasUnitsPerWorldUnit * Time::Smooth();
        SetHeight(item, y <= kind.threshold ? y + kind.jump : y);
    }
}

void TodayConditionReel::StopPosition() {
    const ReelKind& kind = ReelKinds[int(RouletteType)];
    const auto& condition = CSharedParameter::Instance().CurrentTodayConditionInfo;
    int count = int(items.size());
    int result = condition ? CTodayConditionDataManager::GetSlotIndex((*condition).*kind.result) : 0;
    for (int i = 0; i < count; ++i) {
        // The neighbours wrap round: with 5 items and result 0, item 4 takes the row before the
        // centre, item 1 the row after it, and items 2 and 3 stay on row 0.
        int row = 0;
        if (i == result) row = kind.rectCenterY;
        else if ((i + 1) % count == result) row = kind.rectCenterY - 1;
        else if (i == (result + 1) % count) row = kind.rectCenterY + 1;
        SetHeight(items[i], float(rectPosY.at(row)) + ItemOffset);
    }
}

void TodayConditionAniSound::OnPlayClock() { cSoundObject = CSoundManager::PlayEffect(effect_TodayC_Alarm); }

void TodayConditionAniSound::OnPlayIconTextSound() { cSoundObject = CSoundManager::PlayEffect(UI_Popup_F); }

void TodayConditionAniSound::OnDisable() {
    if (cSoundObject) cSoundObject->SoundStop();
}

} // namespace game
