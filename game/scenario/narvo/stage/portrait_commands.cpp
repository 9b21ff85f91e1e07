// Commands for portraits and stages.
#include "engine/core/random.h"
#include "engine/text/format.h"
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/scenario/narvo/commands/tween_numbers.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/csv_support.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/stage/stage.h"
#include <cmath>

namespace game::Narvo {

namespace {

constexpr Color StageColor{230, 200, 250, 255};

enum class StageDisplayType { None, Show, Hide, Swap, MoveToFront, UndimAllPortraits, DimNonSpeakingPortraits };
NAMES(StageDisplayType, None, Show, Hide, Swap, MoveToFront, UndimAllPortraits, DimNonSpeakingPortraits);

// Shared base of commands that choose what to do from an enum. Display must have the enumerators
// None and Show and its own NAMES entry, because DisplayText looks the name up.
template <class Display> class ControlWithDisplay : public Command {
  protected:
    bool IsDisplayNone() const { return display == Display::None; }

    std::string DisplayText() const { return StringFormatter::SplitCamelCase(NameOf(NamesOf(display), long(display))); }

    // A newly added command starts with Show, while the field's own default of None makes a
    // command do nothing and report an error in its summary.
    void OnCommandAdded(Block&) override { display = Display::Show; }

    Color GetButtonColor() const override { return StageColor; }

    Display display = Display::None;
};

// The command is its own options, so a story names their fields directly.
class Portrait : public ControlWithDisplay<DisplayType>, private PortraitOptions {
    COMPONENT(Portrait)
    using ControlWithDisplay::display;
    // Found on the first run if the story names none, and then kept for later runs.
    Ref<Stage> stage;

    Step OnEnter() override {
        if (!stage) stage = engine::Stage::Find<Stage>();
        if (!stage || IsDisplayNone()) co_return Continue();
        // Both bases have a display field, and the using declaration above picks the one of the
        // command. The stage receives the options, so the choice has to be copied into theirs
        // first.
        PortraitOptions::display = display;
        co_await stage->RunPortraitCommand(*this);
        co_return Continue();
    }

    std::string GetSummary() const override {
        if (IsDisplayNone()) return character ? "Error: No display selected" : "Error: No character or display selected";
        if (!character) return "Error: No character selected";
        return Format("{0} \"{1}\" {2}", DisplayText(), character->GetObjectName(), SpriteName(portrait));
    }
};

DESCRIBE(Portrait, Command, FIELD(display), FIELD(stage), FIELD(character), FIELD(replacedCharacter), FIELD(portrait), FIELD(offset),
         FIELD(fromPosition), FIELD(toPosition), FIELD(facing), FIELD(useDefaultSettings), FIELD(fadeDuration), FIELD(moveDuration),
         FIELD(shiftOffset), FIELD(move), FIELD(bounce), FIELD(bounceCount), FIELD(bounceHeight), FIELD(shiftIntoPlace),
         FIELD(waitUntilFinished), FIELD(useChangeColor), FIELD(changeFromColor), FIELD(changeToColor), FIELD(changeColorDuration),
         FIELD(useDim));

// Fades, swaps or orders whole stages and switches the dimming of portraits. Only the fades yield
// a tween to wait for; the other choices take effect at once and return an empty one.
class ControlStage : public ControlWithDisplay<StageDisplayType> {
    COMPONENT(ControlStage)
    Ref<Stage> stage, replacedStage;
    bool useDefaultSettings = true, waitUntilFinished = false;
    float fadeDuration = 0;

    Step OnEnter() override {
        if (!stage) stage = engine::Stage::Find<Stage>();
        if (IsDisplayNone() || !stage) return Continue();
        if (display == StageDisplayType::Swap && !replacedStage) replacedStage = engine::Stage::Find<Stage>();
        // Overwrites the command's own value, so a duration set in the story counts only when
        // useDefaultSettings is off.
        if (useDefaultSettings) fadeDuration = stage->fadeDuration;
        return ContinueAfter(Apply(), waitUntilFinished);
    }

    Tween Apply() {
        switch (display) {
            case StageDisplayType::Show: return FadeStage(*stage, 1);
            case StageDisplayType::Hide: return FadeStage(*stage, 0);
            // Both fades run side by side for the same time, so waiting for the returned one
            // covers the other as well.
            case StageDisplayType::Swap: FadeStage(*stage, 1); return FadeStage(*replacedStage, 0);
            case StageDisplayType::MoveToFront:
                // The chosen stage gets order 1 and the other active stages drop to 0, which also
                // takes back an earlier move to the front.
                for (Ref<Stage> other : Stage::ActiveStages()) other->portraitCanvas->SetOrder(other == stage ? 1 : 0);
                break;
            case StageDisplayType::UndimAllPortraits:
                stage->dimPortraits = false;
                // Clearing the flag does not brighten portraits that are already dark, so each
                // character on the stage is undimmed as well.
                for (Ref<Character> character : stage->charactersOnStage) stage->SetDimmed(*character, false);
                break;
            // Only sets the flag; no portrait changes its colour here.
            case StageDisplayType::DimNonSpeakingPortraits: stage->dimPortraits = true; break;
            case StageDisplayType::None: break;
        }
        return {};
    }

    Tween FadeStage(const Stage& which, float alpha) const {
        // Fades the first group found below the stage. Without one there is nothing to fade, and
        // the empty tween is returned.
        Ref<Group> group = which.GetObject().InChildren<Group>();
        return group ? group->FadeTo(alpha, PositiveDuration(fadeDuration), Ease::Linear) : Tween();
    }

    std::string GetSummary() const override {
        if (IsDisplayNone()) return "Error: No display selected";
        return stage ? Format("{0} \"{1}\"", DisplayText(), stage->GetObject().GetName()) : DisplayText();
    }
};

DESCRIBE(ControlStage, Command, FIELD(display), FIELD(stage), FIELD(replacedStage), FIELD(useDefaultSettings), FIELD(fadeDuration),
         FIELD(waitUntilFinished));

// Scales a portrait evenly over time and shifts its height in step. OnEnter records the starting
// values in the fields below, and Show works out each step from them instead of from the previous
// step, so no error builds up.
class PortraitScale : public Command {
    COMPONENT(PortraitScale)
    Ref<Character> character;
    FloatData positionOffset, scaleFactor, scaleTweenDuration;
    // Stories rely on the inverted sense of this flag: the command waits only when it is not set.
    bool waitUntilFinished = false;

    Ref<Object> target;
    float startScale = 1, startHeight = 0;
    float mirror = 1; // -1 for a portrait that faces the other way

    Step OnEnter() override {
        Ref<Stage> stage = Stage::GetActiveStage();
        // PortraitController names a portrait's object after the character's object name, which is
        // what makes this search work.
        target = character && stage ? stage->GetObject().FindDeep(character->GetObjectName()) : nullptr;
        if (!target) return Continue();
        // A mirrored portrait has a negative x scale. For -1 the start becomes 1 and mirror -1, so
        // the tween runs on positive numbers and Show puts the sign back.
        startScale = std::abs(target->GetPlacement().scale.x);
        mirror = target->GetPlacement().scale.x < 0 ? -1.f : 1.f;
        startHeight = target->GetPlacement().position.y;
        Tween tween = Tween::Of(this, startScale, scaleFactor, PositiveDuration(scaleTweenDuration), &Self::Show, Ease::Linear);
        return ContinueAfter(tween, !waitUntilFinished);
    }

    void Show(float scale) {
        // The portrait can be destroyed while the tween runs, for example when it is hidden.
        if (!target) return;
        // The share of the way done. From 1 to 1.5, a scale of 1.25 gives 0.25 / 0.5 = 0.5, and
        // with a positionOffset of 100 the height changes by 100 * 1.5 * 1 * 0.5 = 75. If start
        // and goal are equal the share is 0 and the height stays.
        float part = DivideOrZero(std::abs(scale - startScale), std::abs(scaleFactor - startScale));
        // Read anew at each step, so a sideways move by another tween is kept and only the height
        // is overwritten.
        Vec3 position = target->GetPlacement().position;
        position.y = startHeight + engine::Lerp(0, positionOffset * scaleFactor * startScale, part);
        target->SetScale({scale * mirror, scale, scale});
        target->SetPosition(position);
    }

    std::string GetSummary() const override {
        if (!character) return "Error: No selected character!";
        return Format("{0} scale to {1} for {2} seconds.", character->GetObjectName(), scaleFactor.Value(), scaleTweenDuration.Value());
    }
};

DESCRIBE(PortraitScale, Command, FIELD(character), FIELD(positionOffset), FIELD(scaleFactor), FIELD(scaleTweenDuration),
         FIELD(waitUntilFinished));

// Shakes the portrait that stands under a character's name in the SafeArea of the "Character"
// layer.
class ShakePortrait : public Command {
    COMPONENT(ShakePortrait)
    std::string characterName;
    BooleanData stopPreviousTweens, waitUntilFinished;
    int easeType = 0;
    Vector3Data amount;
    FloatData duration;

    Ref<Object> FindPortrait() const {
        // The first active stage that has a "Character" layer decides the result. If the portrait
        // is not there the answer is null, and further stages are not searched.
        for (Ref<Stage> stage : Stage::ActiveStages())
            if (Ref<Object> layer = stage->GetObject().Find("Character")) return layer->Find("SafeArea/" + characterName);
        return nullptr;
    }

    Step OnEnter() override {
        Ref<Object> portrait = characterName.empty() ? nullptr : FindPortrait();
        if (!portrait) return Continue();
        TransformTweens& tweens = TransformTweens::Of(*portrait);
        // Has to come before the new shake is added, or that one would be finished too.
        if (stopPreviousTweens) tweens.FinishAll(TransformTweens::Library::Named);
        TransformTweens::Options options{.seconds = duration, .ease = EaseOfNamedTween(easeType), .name = characterName + "shake"};
        return ContinueAfter(tweens.Shake(Channel::LocalPosition, amount, options), waitUntilFinished);
    }

    // A shake that wanders: each frame starts from the last one's place.
    Async<> DoShake(Ref<Object> object) {
        // The reach is copied once, but duration is read in each frame, so a change to its
        // variable during the shake moves the end.
        Vec3 start = object->GetPlacement().position, reach = amount;
        for (float elapsed = 0; object && elapsed < duration; elapsed += Time::Frame()) {
            // Steps add up: with a reach of 5 the object can be 10 away after two frames. The z
            // part of amount is not used here.
            object->SetPosition(object->GetPlacement().position + Vec3(RandomFloat(-reach.x, reach.x), RandomFloat(-reach.y, reach.y)));
            co_await NextFrame();
        }
        // The steps do not cancel out, so the starting place has to be restored. The object may
        // have gone during the last wait.
        if (object) object->SetPosition(start);
    }

    std::string GetSummary() const override {
        if (characterName.empty()) return "Error : No character!";
        Vec3 reach = amount;
        return Format("Shake {0} (x: {1}, y: {2}, z: {3}) over {4} seconds", characterName, reach.x, reach.y, reach.z, duration.Value());
    }

    Color GetButtonColor() const override { return NarvoConstants::Magenta; }
};

DESCRIBE(ShakePortrait, Command, FIELD(characterName), FIELD(stopPreviousTweens), FIELD(waitUntilFinished), FIELD(easeType), FIELD(amount),
         FIELD(duration), METHOD(DoShake));

} // namespace

} // namespace game::Narvo
