/*
 * Plays the filling of a member's intimacy bar after a gain, in two forms. One counts points level
 * by level, from a given level, its points and the gain; the other slides a ratio between the
 * states before and after the play, and shows the gain as a text. ShowGainOfPlay chooses between
 * them by season. Both call Init first, which stops a filling under way, and keep their coroutine
 * in `filling`, so that two of them do not move the same slider.
 */
#include "game/story/missions/widgets/mission_friendly_control.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/async.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/main_stream_type.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/member.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player_data_manager.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/text_from_code.h"

namespace game {

DESCRIBE(MissionFriendlyControl, Component, FIELD(objLevelUpBG), FIELD(imgMember, "MemberImage"),
         FIELD(textFriendlyLevel, "Info/Lv/LvText"), FIELD(textMemberName, "Info/Lv/MemberName", Optional),
         FIELD(textFriendlyExpValue, "Info/Exp/ExpValueText"), FIELD(textFriendlyExpTotal, "Info/Exp/ExpTotalText"),
         FIELD(IntimacySlider, "Info/Slider"), FIELD(LevelUpObject, "LevelUp"),
         FIELD(MovingEffectObject, "Info/Slider/Handle Slide Area/Fx_LevelUP_ProgressBar01", Optional), FIELD(bAutoClose));

using Helper = GameObjectHelperUtils;

static constexpr float FillSeconds = 1;

// Returns 0 for a level that the table lacks.
static long ExpOfLevel(int level) {
    const IntimacyExpData* row = CPlayerDataManager::GetIntimacyData(level);
    return row ? row->Exp : 0;
}

// A level without points counts as full, which also avoids a division by zero; 30 of 120 points
// give 0.25.
static float RatioOf(long exp, long levelExp) { return levelExp > 0 ? float(exp) / float(levelExp) : 1; }

void MissionFriendlyControl::Init() {
    filling.Stop();
    // The filling is stopped on every call, but the effects are put into their resting state only
    // on the first one.
    if (std::exchange(isInit, true)) return;
    Helper::SetGameObjectActive(MovingEffectObject, false);
    Helper::RewindAllAnimation(LevelUpObject);
    LevelUpObject->SetActive(false);
}

void MissionFriendlyControl::setMemeberImg(MEMBER_TYPE member) {
    imgMember->SetSprite(ResourceLookups::GetSprite(CSysDefines::GetRewardTypeIconID(REWARD_TYPE::INTIMACY_EXP, member)));
    // The check guards the index into the name table. For a value that is no member, the old name
    // stays.
    if (textMemberName && IsMember(member)) textMemberName->SetText(GetString(CSysDefines::MEMBER_NAME_ID[int(member)]));
}

// The member's own record may have moved on: a sweep is followed by another answer.
void MissionFriendlyControl::ShowGainOfPlay() {
    const auto& changes = CurrentPlayState().IntimacyRewardInfo;
    if (changes.empty()) return;
    // Only the first change is shown. It is copied, so it does not depend on the play state's list
    // while it is used.
    MissionIntimacyData change = changes.front();
    if (IsSecondSeason()) SetIntimacy(true, change.eMBER_TYPE, change.preIntimacyLevel, int(change.preIntimacy), change.amount);
    else SetIntimacy(true, CMemberManager::GetMemberData(change.eMBER_TYPE), change.amount);
}

// The form that counts in points.

void MissionFriendlyControl::SetIntimacy(bool show, MEMBER_TYPE member, int level, int current, int added) {
    Init();
    setMemeberImg(member);
    if (show) filling = CountLevels(level, current, added);
}

// Each pass fills one level and carries the rest over. If levels 1 and 2 take 100 and 150 points,
// 80 points at level 1 with 50 added run from 80 to 100; the remaining 30 then run from 0 to 30 at
// level 2, where the count ends because the bar is not full.
Async<> MissionFriendlyControl::CountLevels(int level, long current, long added) {
    while (ExpOfLevel(level) > 0) {
        bool isFull = co_await CountLevel(level, current, added);
        // A full bar is a level gained only if the table has a next level with points. At the last
        // level the bar stays full and the count ends.
        bool gainsLevel = isFull && ExpOfLevel(level + 1) > 0;
        if (gainsLevel) RunWhileAlive(CelebrateLevel());
        if (bAutoClose) {
            CPopupManager::RemoveCurrentPopup();
            btnCallBack();
        }
        if (!gainsLevel) co_return;
        co_await FlashFill();
        // The rest counts towards the next level.
        added -= ExpOfLevel(level) - current;
        current = 0;
        ++level;
    }
}

Async<bool> MissionFriendlyControl::CountLevel(int level, long current, long added) {
    constexpr float LeastRoomForGlow = 0.05f;
    long maximum = ExpOfLevel(level);
    // The gain is capped at the end of this level, since CountLevels works out what is left for
    // the next one.
    long target = std::min(current + added, maximum);
    IntimacySlider->SetLimits(0, float(maximum));
    IntimacySlider->SetValue(float(current));
    textFriendlyLevel->SetText(std::to_string(level));
    textFriendlyExpValue->SetText(std::to_string(current));
    textFriendlyExpTotal->SetActive(true);
    textFriendlyExpTotal->SetText(Format("/{0}", maximum));
    // The glow needs at least a twentieth of the bar to travel: of 200 points, a start at 180
    // shows it and a start at 195 does not.
    Helper::SetGameObjectActive(MovingEffectObject, RatioOf(maximum - current, maximum) >= LeastRoomForGlow);
    CSoundManager::PlayEffect(UI_Mission_Gage);
    co_await Tween::Of(this, double(current), double(target), FillSeconds, [this](double exp) {
        IntimacySlider->SetValue(float(exp));
        textFriendlyExpValue->SetText(std::to_string(long(exp)));
    });
    Helper::SetGameObjectActive(MovingEffectObject, false);
    CSoundManager::PlayEffect(SE_Common_LVUP_001);
    co_return target >= maximum;
}

Async<> MissionFriendlyControl::CelebrateLevel() {
    constexpr double ShownSeconds = 2;
    std::array effects{objLevelUpBG, LevelUpObject};
    for (Ref<Object> effect : effects) {
        Helper::SetGameObjectActive(effect, true);
        Helper::PlayAllAnimation(effect);
    }
    co_await Seconds(ShownSeconds);
    // The effects are rewound while they are still active and hidden afterwards, the same order as
    // in Init.
    for (Ref<Object> effect : effects) {
        Helper::RewindAllAnimation(effect);
        Helper::SetGameObjectActive(effect, false);
    }
}

Async<> MissionFriendlyControl::FlashFill() {
    std::vector<Ref<StoredTween>> tweens = StoredTween::On(*IntimacySlider->fill);
    if (tweens.empty()) co_return;
    for (Ref<StoredTween> tween : tweens) tween->Restart();
    // The first tween alone sets the length of the flash; a longer one is cut off by the rewinding
    // below.
    co_await tweens.front()->End();
    for (Ref<StoredTween> tween : tweens) tween->Rewind();
}

// The form that shows ratios.

void MissionFriendlyControl::SetIntimacy(bool show, Ref<CMember> member, int added) {
    Init();
    const auto& changes = MissionManager::Instance().Current.IntimacyRewardInfo;
    if (added == 0 || changes.empty()) return;
    LevelUpObject->SetActive(false);
    setMemeberImg(member->MemberType);
    textFriendlyLevel->SetText(std::to_string(changes.front().preIntimacyLevel));
    textFriendlyExpTotal->SetActive(false);
    TextFromCode::SetThousondCommaText(textFriendlyExpValue, added, "+");
    if (!show) return;
    if (MovingEffectObject) {
        constexpr float SparkOffset = 10;
        MovingEffectObject->SetActive(true);
        // The glow starts at size zero because SetSlider lets it grow when the bar begins to move.
        MovingEffectObject->SetScale({0, 0, 0});
        Helper::SetGameObjectLocalPositionX(MovingEffectObject->Find("Fx_LevelUP_ProgressBar01"), SparkOffset);
    }
    if (changes.front().preIntimacyLevel > 0) filling = SetSlider(changes.front(), added);
}

// Nothing waits for the scaling, so the glow grows or shrinks while the bar is already sliding.
void MissionFriendlyControl::ScaleGlow(float scale, float seconds) {
    if (MovingEffectObject) ScaleTo(*MovingEffectObject, {scale, scale, scale}, seconds);
}

// The change is taken by value, so the coroutine keeps its own copy while it waits. A gained level
// takes two slides: with 80 of 100 points and 50 added, the bar goes from 0.8 to 1, drops to 0,
// and then rises to the new points' share of the new level, such as 0.15 for 30 of 200. Several
// levels gained at once also take just these two slides.
Async<> MissionFriendlyControl::SetSlider(MissionIntimacyData change, long added) {
    constexpr float GlowInSeconds = 0.3f, GlowOutSeconds = 0.1f;
    long startExp = ExpOfLevel(change.preIntimacyLevel);
    IntimacySlider->SetLimits(0, 1);
    IntimacySlider->SetValue(RatioOf(change.preIntimacy, startExp));
    ScaleGlow(1, GlowInSeconds);
    if (change.preIntimacyLevel != change.IntimacyLevel) {
        long total = change.preIntimacy + added;
        co_await IntimacySlider->SlideTo(RatioOf(std::min(total, startExp), startExp), FillSeconds);
        if (MovingEffectObject) MovingEffectObject->SetScale({0, 0, 0});
        // The second slide follows only if the gain really fills the old level and the new level
        // has points in the table; without them RatioOf would give a full bar.
        if (total < startExp || ExpOfLevel(change.IntimacyLevel) == 0) co_return;
        textFriendlyLevel->SetText(std::to_string(change.IntimacyLevel));
        LevelUpObject->SetActive(true);
        IntimacySlider->SetValue(0);
        ScaleGlow(1, GlowInSeconds);
    }
    co_await IntimacySlider->SlideTo(RatioOf(change.Intimacy, ExpOfLevel(change.IntimacyLevel)), FillSeconds);
    ScaleGlow(0, GlowOutSeconds);
    textFriendlyLevel->SetText(std::to_string(change.IntimacyLevel));
}

} // namespace game
