/*
 * Plays the ending effect in two halves: the animation stands still while the line is typed, then
 * runs once the player has had time to read. PlayMemberEnding prepares the copy and hands the
 * animator to OnCompleteText. Neither destroys the copy, which remains its owner's task.
 */
#include "game/story/map/wheel/member_ending.h"
#include "engine/anim/animator.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/tween/tween.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/story/map/wheel/new_map_object_control.h"

namespace game {

// Gives the player time to read the typed line, and then lets the effect run to its end.
static Async<> OnCompleteText(Ref<Animator> animator) {
    constexpr double ReadingSeconds = 3;
    constexpr float NearlyOver = 0.99f;
    co_await Seconds(ReadingSeconds);
    animator->SetSpeed(1);
    CSoundManager::PlayEffect(SE_antharstory_ending);
    co_await animator->Reach(NearlyOver);
    // Progress is saved only when the effect is nearly over. An ending that is cut off earlier
    // leaves the flag as it was.
    LastScenarioFlag::Save(LastScenarioFlag::EndingPlayed);
    co_await FixedStep();
}

Async<> PlayMemberEnding(Ref<Object> copy) {
    constexpr double TypingSeconds = 2;
    Ref<Object> effect = copy->Find("Fx_MemberStoryEnding");
    Ref<Animator> animator = effect->Get<Animator>();
    // The speed has to be 0 before the typing starts, or the animation would run ahead of the
    // text.
    animator->SetSpeed(0);
    Ref<Text> line = effect->FindDeep("Dummy_Text")->Get<Text>();
    line->SetPlayerText(Format(GetString("anotherstory_intro_004"), std::string(CPlayer::Instance().NickName)));
    line->SetShown(0);
    // CharacterCount is read after the text is set, so it includes the nickname. Fractions are cut
    // off: a count of 12.7 shows 12 characters.
    co_await Tween::Of(line.Get(), 0, line->CharacterCount(), TypingSeconds,
                       [text = line.Get()](double count) { text->SetShown(int(count)); });
    co_await OnCompleteText(animator);
}

} // namespace game
