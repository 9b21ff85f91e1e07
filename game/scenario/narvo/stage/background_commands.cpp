// Commands that change the background or the whole picture.
#include "engine/anim/animator.h"
#include "engine/text/format.h"
#include "engine/ui/camera.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/stage/sprite_fader.h"
#include "game/scenario/narvo/stage/stage.h"

namespace game::Narvo {

constexpr Color White, Black{0x000000};

static void SetBackgroundSprite(Image& image, const Sprite& sprite) {
    // The native size must follow the sprite, because ResizeSpriteToScreen computes its scale from
    // the sprite's size and not from the object's.
    image.SetSprite(sprite);
    image.SetNativeSize();
}

// Backgrounds are drawn square. This scales one so that its middle, 1080 x 1920 of 2048 x 2048, covers the camera's view.
static void ResizeSpriteToScreen(Object& object) {
    constexpr Vec2 Middle{1080.f / 2048, 1920.f / 2048};
    Ref<Image> image = object.Get<Image>();
    Ref<Camera> camera = Camera::Main();
    if (!image || !image->sprite || !camera) return;
    Vec2 middle = Middle * image->sprite.Size().x, view = camera->VisibleSize();
    // The larger ratio covers the view in both directions, where the smaller could leave strips. A
    // 2048 sprite has a middle of 1080 x 1920, so a view of 1080 x 2160 gives ratios of 1 and
    // 1.125, and the scale is 1.125.
    float scale = std::max(view.x / middle.x, view.y / middle.y);
    object.SetScale({scale, scale, scale});
}

namespace {

enum class ChangeType { NONE, SLIDE_IN_FROM_LEFT, SLIDE_IN_FROM_RIGHT, SLIDE_IN_FROM_TOP, SLIDE_IN_FROM_BOTTOM, OVERLAP, FADE_IN };
// GetSummary looks a name up by the enum's number, so the names must stand in the same order as
// the values above.
NAMES(ChangeType, NONE, SLIDE_IN_FROM_LEFT, SLIDE_IN_FROM_RIGHT, SLIDE_IN_FROM_TOP, SLIDE_IN_FROM_BOTTOM, OVERLAP, FADE_IN);

// Replaces a background's sprite, either at once or with the help of a temporary copy. For a slide
// the copy carries the new sprite in, and for OVERLAP and FADE_IN it carries the old one out.
class BackgroundImageChange : public Command {
    COMPONENT(BackgroundImageChange)
    static constexpr float ShortestChange = 0.01f;

    GameObjectData currentBackground;
    Sprite sprite;
    ChangeType changeType = ChangeType::NONE;
    FloatData duration;

    // NONE would count as a slide too, but OnEnter deals with it before this is asked.
    bool IsSlide() const { return changeType != ChangeType::OVERLAP && changeType != ChangeType::FADE_IN; }

    Step OnEnter() override {
        Ref<Object> object = currentBackground;
        Ref<Image> background = object ? object->Get<Image>() : nullptr;
        if (!background || !sprite) co_return Continue();
        // A duration below 0.01 seconds is treated like NONE, so no copy is made and no tween
        // runs.
        if (changeType == ChangeType::NONE || duration < ShortestChange) {
            SetBackgroundSprite(*background, sprite);
            ResizeSpriteToScreen(*object);
            co_return Continue();
        }
        Ref<Image> copy = InitializeChangeBackground(*background);
        if (IsSlide()) {
            co_await engine::MoveTo(copy->GetObject(), {}, duration, Ease::Linear);
            // The background takes the new sprite only after the slide, and before the copy is
            // destroyed, so the new picture stays on the screen.
            SetBackgroundSprite(*background, sprite);
        } else {
            co_await CrossFade(copy, background);
        }
        copy->GetObject().Destroy();
        co_return Continue();
    }

    Vec2 SlideDirection() const {
        switch (changeType) {
            case ChangeType::SLIDE_IN_FROM_LEFT: return {-1, 0};
            case ChangeType::SLIDE_IN_FROM_RIGHT: return {1, 0};
            case ChangeType::SLIDE_IN_FROM_TOP: return {0, 1};
            case ChangeType::SLIDE_IN_FROM_BOTTOM: return {0, -1};
            // OVERLAP and FADE_IN have no direction, so their copy starts exactly at the
            // background's position.
            default: return {};
        }
    }

    // Returns the copy in front of the background, which slides in with the new sprite or fades out with the old one.
    Ref<Image> InitializeChangeBackground(Image& background) const {
        Object& object = background.GetObject();
        // The size as drawn is the distance a slide starts from: a size of 2048 at a scale of 0.5
        // puts the copy 1024 to the left for SLIDE_IN_FROM_LEFT.
        Vec2 bounds = object.GetSize() * Vec2(object.GetPlacement().scale);
        ResizeSpriteToScreen(object);
        Ref<Object> copy = object.Copy(ParentOf(object), "WillShowBackground");
        copy->SetSiblingIndex(object.SiblingIndex() + 1);
        copy->SetAngles({});
        copy->SetPosition(object.GetPlacement().position + Vec3(bounds * SlideDirection()));
        // For a fade the background takes the new sprite already here, while the copy in front
        // keeps the old one.
        SetBackgroundSprite(IsSlide() ? *copy->Get<Image>() : background, sprite);
        return copy->Get<Image>();
    }

    Tween CrossFade(Ref<Image> copy, Ref<Image> background) {
        Ref<Stage> stage = Stage::GetActiveStage();
        if (changeType == ChangeType::OVERLAP && stage) stage->PlayOverLap(duration);
        // The references are captured by value because the tween calls this after the method has
        // returned. The two alphas add up to 1: a value of 0.25 gives the copy 0.25 and the
        // background 0.75.
        auto show = [copy, background, tone = changeType == ChangeType::OVERLAP ? White : Black](double value) {
            copy->SetColor(tone.WithAlpha(float(value)));
            background->SetColor(White.WithAlpha(1 - float(value)));
        };
        // The first state is set at once, so the new sprite is hidden without waiting for the
        // tween's first step.
        show(1);
        return Tween::Of(copy.Get(), 1, 0, duration, show, Ease::Linear);
    }

    std::string GetSummary() const override {
        if (!currentBackground.Value()) return "Error: No current background selected.";
        if (!sprite) return "Error: No target sprite selected.";
        return Format("{0}, {1} for {2}", SpriteName(sprite), NameOf(NamesOf(changeType), long(changeType)), duration.Value());
    }

    Color GetButtonColor() const override { return Black.WithAlpha(0); }
};

DESCRIBE(BackgroundImageChange, Command, FIELD(currentBackground), FIELD(sprite), FIELD(changeType), FIELD(duration));

// Darkens the picture during an animation, keeps it dark for a second and brightens it again. The
// command waits for the first part only, so the commands after it can run while the picture is
// still dark.
class ScreenChangeDissolve : public Command {
    COMPONENT(ScreenChangeDissolve)
    static constexpr float DarkenSeconds = 3.5f, DarkSeconds = 1, BrightenSeconds = 0.5f;

    Ref<Animator> m_Animator;
    Ref<Image> spriteRenderer;
    Routine run;
    bool isDissolving = false;

    Step OnEnter() override {
        if (!m_Animator) co_return Continue();
        // An earlier run may still be waiting to brighten the picture, which would work against
        // the new darkening.
        run.Stop();
        m_Animator->SetActive(true);
        run = Play();
        while (spriteRenderer && isDissolving) co_await NextFrame();
        co_return Continue();
    }

    Async<> Play() {
        {
            // The flag falls at the end of this block and releases OnEnter, while the rest of the
            // run goes on. The block lasts as long as the animation, not as long as the fade.
            ScopedValue dissolving(isDissolving, true, false);
            m_Animator->Play("DissolveStart");
            SpriteFader::FadeSprite(spriteRenderer, Black, DarkenSeconds);
            co_await m_Animator->Reach();
            m_Animator->SetActive(false);
        }
        co_await Seconds(DarkSeconds);
        SpriteFader::FadeSprite(spriteRenderer, White, BrightenSeconds);
    }

    Color GetButtonColor() const override { return NarvoConstants::Magenta; }
};

DESCRIBE(ScreenChangeDissolve, Command, FIELD(m_Animator), FIELD(spriteRenderer));

// Plays an animation and exchanges the sprite halfway through it. In contrast to
// ScreenChangeDissolve, the command waits until the whole run is over.
class TransitionGradation : public Command {
    COMPONENT(TransitionGradation)
    Ref<Animator> m_Animator;
    Ref<Object> m_CurrentSpriteObj;
    Sprite m_TransitionSprite;
    Routine run;

    Step OnEnter() override {
        if (!m_Animator || !m_CurrentSpriteObj || !m_TransitionSprite) co_return Continue();
        run.Stop();
        m_Animator->SetActive(true);
        run = Play();
        while (run.IsRunning()) co_await NextFrame();
        co_return Continue();
    }

    Async<> Play() {
        m_Animator->Play("gradation_transform");
        // The exchange has to wait for the middle of the animation, and the second wait then
        // covers the remaining half before the animator is hidden.
        co_await m_Animator->Reach(0.5f);
        TransitionSprite();
        co_await m_Animator->Reach();
        m_Animator->SetActive(false);
    }

    void TransitionSprite() {
        if (Ref<Image> image = m_CurrentSpriteObj->Get<Image>()) SetBackgroundSprite(*image, m_TransitionSprite);
        // The scale is computed from the sprite that is set, so this must follow the exchange.
        // Without an image both steps do nothing.
        ResizeSpriteToScreen(*m_CurrentSpriteObj);
    }

    Color GetButtonColor() const override { return NarvoConstants::Magenta; }
};

DESCRIBE(TransitionGradation, Command, FIELD(m_Animator), FIELD(m_CurrentSpriteObj), FIELD(m_TransitionSprite));

} // namespace

} // namespace game::Narvo
