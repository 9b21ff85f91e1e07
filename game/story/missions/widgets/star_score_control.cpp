/*
 * Shows a play's result as a row of stars and a number. The row either appears at once or is
 * hidden and then filled by a timed routine, and both Initialization and a new sequence stop a
 * routine that still runs.
 */
#include "game/story/missions/widgets/star_score_control.h"
#include "engine/anim/animator.h"
#include "engine/core/async.h"
#include "engine/core/time.h"
#include "engine/ui/text.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/ui/widgets/select_item_control.h"

namespace game {

DESCRIBE(StarScoreControl, Component, FIELD(StarObjects, "Stars"), FIELD(NumberScoreText), FIELD(StarAnimation));

void StarScoreControl::SetStarScore(int stars) {
    constexpr int EmptyLayer = 1;
    for (int i = 0; i < int(StarObjects.size()); ++i) {
        StarObjects[i]->SetActive(true);
        // With three star objects and a score of 2, the first two are filled and the third shows
        // its empty layer.
        if (i < stars) StarObjects[i]->SelectAll();
        else StarObjects[i]->Select(EmptyLayer);
    }
}

void StarScoreControl::SetStarScoreCoroutine(int stars) {
    // An older sequence must end first, or it would switch stars on again in the row that is
    // hidden next.
    StopRoutines();
    for (Ref<SelectItemControl> star : StarObjects) star->SetActive(false);
    RunWhileShown(RevealStars(stars));
}

Async<> StarScoreControl::RevealStars(int stars) {
    constexpr double StarPreDelay = 0.8, StarInterval = 0.3;
    static constexpr SoundEffectType Sounds[] = {UI_Common_Get_Star, UI_Common_Get_Star_1, UI_Common_Get_Star_2};
    co_await Seconds(StarPreDelay);
    // The stars appear about 0.8, 1.1 and 1.4 seconds after the start. Unearned ones stay hidden,
    // and a fourth star would come without a sound.
    for (int i = 0; i < std::min(stars, int(StarObjects.size())); ++i) {
        StarObjects[i]->SetActive(true);
        StarObjects[i]->SelectAll();
        if (i < int(std::size(Sounds))) CSoundManager::PlayEffect(Sounds[i]);
        co_await Seconds(StarInterval);
    }
}

void StarScoreControl::SetNumberScore(int score) {
    if (NumberScoreText) NumberScoreText->SetText(std::to_string(score));
}

void StarScoreControl::Initialization() {
    StopRoutines();
    if (StarAnimation) StarAnimation->Set("starCount", 0);
}

} // namespace game
