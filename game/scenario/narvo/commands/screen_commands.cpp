// Commands for the letter box, for fading a sprite and for closing the say dialog.
#include "engine/tween/tweens.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/dialog/say_dialog.h"
#include "game/scenario/narvo/stage/sprite_fader.h"
#include "game/scenario/narvo/stage/stage.h"

namespace game::Narvo {

namespace {

enum class LetterBoxDisplayType { SHOW, HIDE };
// The order must match the enumerators, since the summary picks the name by number.
NAMES(LetterBoxDisplayType, SHOW, HIDE);

// Two bars that leave a band of the screen free: `height` high, and centred `positionOnY` above the middle.
class LetterBox : public Command {
    COMPONENT(LetterBox)
    static constexpr float LeastHeight = 0.01f;
    LetterBoxDisplayType displayType = LetterBoxDisplayType::SHOW;
    ColorData color = Color(0x000000u);
    float positionOnY = 0, height = 0;
    FloatData duration;
    BooleanData waitUntilFinished;

    // One bar and the heights it moves between. Show sets the height for a part from 0 to 1 of the
    // way and leaves the width as it is.
    struct Bar {
        Ref<Object> object;
        float from, to;

        void Show(float part) const { object->SetSize({object->GetPlacement().size.x, engine::Lerp(from, to, Smooth(part))}); }
    };

    bool Shows() const { return displayType == LetterBoxDisplayType::SHOW; }

    Step OnEnter() override {
        Ref<Object> screen = Stage::FindOnActiveStage("Screen");
        Ref<Object> box = screen ? screen->Find("LetterBox/LetterBox") : nullptr;
        // Without the box or either of its bars the command does nothing and the story continues.
        // The least height matters for showing only, as hiding never reads height.
        if (!box || !box->FindDeep("Top") || !box->FindDeep("Bottom") || (Shows() && height < LeastHeight)) return Continue();
        if (Shows()) box->Parent().ToFront();
        // The height of each bar if the band were in the middle; the offset then moves from one
        // bar to the other. With a screen 1080 high, a height of 600 and a position of 100, this
        // is 240, so the top bar gets 140 and the bottom bar 340. The band runs from 340 to 940,
        // and its centre, 640, lies 100 above the middle.
        float centred = (screen->GetSize().y - height) / 2;
        Bar top = PrepareBar(box->FindDeep("Top"), centred - positionOnY);
        Bar bottom = PrepareBar(box->FindDeep("Bottom"), centred + positionOnY);
        // The box is the tween's key, so a newer letter box command replaces one that still runs.
        Tween tween = Animate(*this, box.Get(), duration.Value(), Ease::Linear, [top, bottom](float part) {
            // The bars are captured by value, because the tween can outlive this call when the
            // command does not wait. The tween itself is linear since Show already smooths the
            // part.
            top.Show(part);
            bottom.Show(part);
        });
        return ContinueAfter(tween, waitUntilFinished);
    }

    Bar PrepareBar(Ref<Object> bar, float shownHeight) const {
        // Hiding starts from the height the bar has now, so a bar caught halfway shrinks from
        // there without a jump. Showing starts from 0, and only showing sets the colour.
        if (!Shows()) return {bar, bar->GetPlacement().size.y, 0};
        if (Ref<Image> image = bar->Get<Image>()) image->SetColor(color);
        return {bar, 0, shownHeight};
    }

    std::string GetSummary() const override {
        const char* type = NameOf(NamesOf(displayType), long(displayType));
        if (!Shows()) return Format("[{0}] for {1} seconds", type, duration.Value());
        // The same limit as in OnEnter, so the editor's summary reports just the setting with
        // which showing would do nothing.
        if (height < LeastHeight) return "Error: Set height";
        return Format("[{0}] position: {1}, height: {2} for {3} seconds", type, positionOnY, height, duration.Value());
    }

    Color GetButtonColor() const override { return 0x00FF00; }
};

DESCRIBE(LetterBox, Command, FIELD(displayType), FIELD(color), FIELD(positionOnY), FIELD(height), FIELD(duration),
         FIELD(waitUntilFinished));

class FadeSprite : public Command {
    COMPONENT(FadeSprite)
    Ref<Image> spriteRenderer;
    FloatData _duration = 1;
    ColorData _targetColor;
    bool waitUntilFinished = true;
    float durationOLD = 0;

    // Both fields go to MigrateOld on enabling, so that _duration is settled before OnEnter reads
    // it.
    void OnEnable() override { MigrateOld(_duration, durationOLD); }

    // The fade is started either way; waitUntilFinished only settles whether the block waits for
    // its tween.
    Step OnEnter() override { return ContinueAfter(SpriteFader::FadeSprite(spriteRenderer, _targetColor, _duration), waitUntilFinished); }

    std::string GetSummary() const override { return NameOr(spriteRenderer, "Error: No sprite renderer selected"); }
};

DESCRIBE(FadeSprite, Command, FIELD(spriteRenderer), FIELD(_duration), FIELD(_targetColor), FIELD(waitUntilFinished), FIELD(durationOLD));

class CloseDialog : public Command {
    COMPONENT(CloseDialog)

    Step OnEnter() override {
        // With no active dialog there is nothing to close, and the block just continues.
        if (Ref<SayDialog> dialog = SayDialog::ActiveSayDialog()) dialog->SetActive(false);
        return Continue();
    }

    std::string GetSummary() const override { return "Close active say dialog."; }
};

DESCRIBE(CloseDialog, Command);

} // namespace

} // namespace game::Narvo
