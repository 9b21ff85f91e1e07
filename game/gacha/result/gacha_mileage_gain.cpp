/*
 * SetGain writes the starting texts, and ActionShowMileage then plays the scene from them: the
 * gain counts up, its effect flies to the header, and the total there counts up as well. SetGain
 * has to come first, because the scene reads the stored gain and the visibility of the bonus text.
 * Both counts advance by one per frame, so a larger gain takes longer.
 */
#include "game/gacha/result/gacha_mileage_gain.h"
#include "engine/anim/clip_player.h"
#include "engine/text/format.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/gacha/gacha_manager.h"
#include "game/mainpage/main_page_records.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"

namespace game {

DESCRIBE(GachaMileageGain, Component, FIELD(_goMileage, "Mileage"), FIELD(_aniMileage, "Mileage"), FIELD(_getMileage, "Mileage/Value"),
         FIELD(_goBonusMileage, "Mileage/MileageText"), FIELD(_txtBonusMileage, "Mileage/MileageText"),
         FIELD(_txtBonusPer, "Mileage/MileageText/MileageBuff2/Value"), FIELD(_tFxMove, "Mileage/Image/FX_reward_gain_Mileage_01"),
         FIELD(_goMyMileage, "Title/Mileage"), FIELD(_aniMileageAdd, "Title/Mileage/MileagePoint"),
         FIELD(_totalMileage, "Title/Mileage/MileagePoint/Value"), FIELD(_trTarget, "Title/Mileage/MileagePoint/Image"),
         FIELD(_addMileage, "Title/Mileage/MileagePoint/Image/mileage_value"));

static long OwnedMileage() { return CPlayer::GetStatusValue(PLAYER_STATUS::GACHA_MILEAGE); }

void GachaMileageGain::SetGain(int mileage) {
    _mileage = mileage;
    _goMyMileage->SetActive(HasGain());
    if (!HasGain()) return;
    _addMileage->SetText(std::to_string(mileage));
    // The header starts from the total before the draw. With 1250 owned and a gain of 50 it shows
    // 1200, and the scene later counts it up to 1250.
    _totalMileage->SetText(std::to_string(OwnedMileage() - mileage));
    ShowBonus();
}

void GachaMileageGain::ShowBonus() {
    const GachaData& product = CGachaManager::Instance().ClickGachaData;
    const HotTimeDB* hotTime = CGachaManager::RunningMileageBonus();
    // The bonus is whatever exceeds the product's own mileage: a gain of 120 on a product worth
    // 100 gives 20. ClickGachaData must still be the product that brought this gain.
    int bonus = _mileage - product.z.mileage_point;
    // The percentage is read from the running bonus, so nothing is shown if that has ended by now,
    // even when the gain includes it.
    if (product.gdid == 0 || bonus <= 0 || !hotTime) return;
    _txtBonusMileage->SetText(Format("Bonus +{0}", bonus));
    _txtBonusPer->SetText(Format("+{0}%", hotTime->value));
    _goBonusMileage->SetActive(true);
}

Async<> GachaMileageGain::ActionShowMileage() {
    constexpr double ReadingSeconds = 1, ClipSeconds = 0.5;
    constexpr float FlightSeconds = 1.2f;
    if (!HasGain()) co_return;
    _goMileage->SetActive(true);
    for (int count = 1; count <= _mileage; ++count) {
        _getMileage->SetText(Format("+ {0}", count));
        co_await NextFrame();
    }
    co_await Seconds(ReadingSeconds);
    // ShowBonus has decided this already: the visible bonus text selects the clip.
    _aniMileage->Play(_goBonusMileage->IsActiveSelf() ? "FX_reward_gain_direction_hotevent02" : "FX_reward_gain_direction_02");
    co_await Seconds(ClipSeconds);

    // Keeping the world position lets the effect leave the mileage box without a jump before it
    // flies.
    _tFxMove->SetParent(&GetObject().Parent(), Keep::World);
    {
        // The block ends the life of this object as soon as the flight is over, before the header
        // reacts.
        Shown flying(_tFxMove);
        co_await ObjectHelpers::PlayBezier(_tFxMove, _trTarget, FlightSeconds);
    }
    _addMileage->SetActive(true);
    _aniMileageAdd->Play("MileagePoint_add");
    CSoundManager::PlayEffect(effect_Mileage_point);
    co_await ActionShowTotalMileage();
}

Async<> GachaMileageGain::ActionShowTotalMileage() {
    // SetGain has already shown the value before this first one. For 1250 owned and a gain of 50
    // the loop shows 1201 to 1249, and the line after it shows 1250. A gain of 1 skips the loop.
    for (long total = OwnedMileage() - _mileage + 1; total < OwnedMileage(); ++total) {
        _totalMileage->SetText(std::to_string(total));
        co_await NextFrame();
    }
    _totalMileage->SetText(std::to_string(OwnedMileage()));
}

} // namespace game
