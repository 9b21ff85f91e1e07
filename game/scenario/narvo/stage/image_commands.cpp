// Commands that put pictures over the stage and take them away.
#include "engine/text/format.h"
#include "engine/ui/screen.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/stage/stage.h"

namespace game::Narvo {

constexpr Color Cyan{0x00FFFF}, ClearWhite = Color().WithAlpha(0);

// Returns the position just outside the screen, in a direction along one axis. The other axis keeps the given position.
static Vec2 OutsideScreen(const Object& object, Vec2 direction, Vec2 position) {
    // Positions count from the middle of the screen to the middle of the object. For a screen 1000
    // wide and an object 200 wide, (1000 + 200) * 0.5 = 600 puts the object's near edge at 500,
    // exactly on the screen's edge.
    Vec2 outside = (Vec2{Screen::Space().width, Screen::Space().height} + object.GetSize()) * direction * 0.5f;
    return {direction.x != 0 ? outside.x : position.x, direction.y != 0 ? outside.y : position.y};
}

namespace {

enum class ImageMove { NONE, FROM_LEFT, FROM_RIGHT, FROM_BOTTOM, FROM_TOP, FROM_CUSTOM };
NAMES(ImageMove, NONE, FROM_LEFT, FROM_RIGHT, FROM_BOTTOM, FROM_TOP, FROM_CUSTOM);

// Creates a popup in the holder of the active stage and fades it in, with an optional frame,
// scaling and slide. ImageDisappear later finds the popup by the end of its name and this command
// by its item id, so PopupName must keep ending in the sprite's name.
class ImageShow : public Command {
    COMPONENT(ImageShow)
  public:
    // ImageDisappear polls this, so that a picture finishes sliding in before it leaves.
    bool IsSliding() const { return slide.IsPlaying(); }

  private:
    static constexpr float ScaleSeconds = 0.1f;

    Sprite sprite;
    Ref<Object> spriteBG;
    Vector2Data bgSize = Vec2{512, 512}, fromPosition, position;
    ImageMove move = ImageMove::NONE;
    FloatData moveDuration, fadeDuration, tweenScale, scale = 1;
    BooleanData waitUntilFinished, useTweenScale;
    Tween slide;

    Step OnEnter() override {
        if (!sprite) return Continue();
        // Forgets the slide of an earlier run, so that IsSliding speaks of this run even when it
        // has no move.
        slide = {};
        Ref<Object> holder = Stage::FindOnActiveStage(Stage::PopupHolderPath);
        if (!holder) return Continue();
        // A scale of 0 would hide the popup and a negative one would mirror it. The 1 is stored in
        // the data, not just used for this run.
        if (scale <= 0) scale.SetValue(1);

        Ref<Object> box = spriteBG ? CreateBGObject(*holder) : nullptr;
        Ref<Image> image = box ? SetImageInBG(*box) : CreateImageObject(*holder);
        // The outermost object is the one scaled and moved, so a framed picture travels with its
        // frame.
        Object& popup = box ? *box : image->GetObject();
        float startScale = useTweenScale ? tweenScale : scale;
        popup.SetScale({startScale, startScale, 1});
        // Runs beside the other tweens; waiting covers the fade or the slide, not this.
        if (useTweenScale) engine::ScaleTo(popup, {scale, scale, 1}, ScaleSeconds, Ease::Linear);

        // Must follow the creation of the popup, because a start outside the screen depends on its
        // size.
        popup.SetPosition(InitPosition(popup));
        if (Ref<Graphic> frame = box ? box->Get<Graphic>() : nullptr) frame->FadeTo(1, PositiveDuration(fadeDuration), Ease::InOutQuad);
        Tween fade = image->FadeTo(1, PositiveDuration(fadeDuration), Ease::InOutQuad);
        // Without a move the command waits for the fade. With one it waits for the slide, even if
        // the fade lasts longer.
        if (move == ImageMove::NONE) return ContinueAfter(fade, waitUntilFinished);
        slide = engine::MoveTo(popup, position.Value(), PositiveDuration(moveDuration), Ease::Linear);
        return ContinueAfter(slide, waitUntilFinished);
    }

    std::string PopupName() const { return "popup_" + SpriteName(sprite); }

    Ref<Object> CreateBGObject(Object& holder) const {
        // Just the name of spriteBG is used: its namesake in the active stage's holder is the
        // template. Without one, the picture is shown with no frame.
        Ref<Object> original = holder.Find(spriteBG->GetName());
        if (!original) return nullptr;
        Ref<Object> box = original->Copy(&holder, PopupName());
        // The template may be inactive, and the copy must be visible either way.
        box->SetActive(true);
        box->SetSize(bgSize);
        return box;
    }

    Ref<Image> SetImageInBG(Object& box) const {
        Ref<Object> place = box.Find("Mask/Image");
        // A frame without that inner place gets a new child for the picture.
        return ShowSpriteOn(place ? *place : *Object::Create("Image", &box));
    }

    Ref<Image> CreateImageObject(Object& holder) const { return ShowSpriteOn(*Object::Create(PopupName(), &holder)); }

    Ref<Image> ShowSpriteOn(Object& object) const {
        Ref<Image> image = object.GetOrAdd<Image>();
        image->SetTouchable(false);
        image->SetSprite(sprite);
        image->SetNativeSize();
        // Starts transparent, so that the fade in OnEnter brings the picture up from nothing.
        image->SetColor(ClearWhite);
        return image;
    }

    // Gives the start of the slide. From the left to (50, 80), it is outside the left edge at
    // height 80, so the picture moves along one axis.
    Vec2 InitPosition(const Object& popup) const {
        switch (move) {
            case ImageMove::FROM_LEFT: return OutsideScreen(popup, {-1, 0}, position);
            case ImageMove::FROM_RIGHT: return OutsideScreen(popup, {1, 0}, position);
            case ImageMove::FROM_BOTTOM: return OutsideScreen(popup, {0, -1}, position);
            case ImageMove::FROM_TOP: return OutsideScreen(popup, {0, 1}, position);
            case ImageMove::FROM_CUSTOM: return fromPosition;
            default: return position;
        }
    }

    std::string GetSummary() const override {
        if (!sprite) return "Error: No target sprite selected";
        return Format("{0}: {1} to {2} for {3}", SpriteName(sprite), NameOf(NamesOf(move), long(move)), position.GetDescription(),
                      moveDuration.Value());
    }

    Color GetButtonColor() const override { return Cyan; }
};

DESCRIBE(ImageShow, Command, FIELD(sprite), FIELD(spriteBG), FIELD(bgSize), FIELD(fromPosition), FIELD(position), FIELD(move),
         FIELD(moveDuration), FIELD(fadeDuration), FIELD(waitUntilFinished), FIELD(useTweenScale), FIELD(tweenScale), FIELD(scale));

enum class DisappearType { NONE, FADE_OUT, MOVE_OUT_TO_LEFT, MOVE_OUT_TO_RIGHT, MOVE_OUT_TO_TOP, MOVE_OUT_TO_BOTTOM };
NAMES(DisappearType, NONE, FADE_OUT, MOVE_OUT_TO_LEFT, MOVE_OUT_TO_RIGHT, MOVE_OUT_TO_TOP, MOVE_OUT_TO_BOTTOM);

// Removes a popup made by ImageShow, at once or after a fade or a move off the screen. The popup
// is destroyed when that exit ends.
class ImageDisappear : public Command {
    COMPONENT(ImageDisappear)
    static constexpr float ShortestExit = 0.001f, ScaleSeconds = 0.3f;

    struct Data {
        long commandItemId = 0;
        std::string imageName;
    };

    // The item id of the ImageShow command, a vertical bar, and the name of its sprite.
    std::string commandItemIdAndImageName;
    DisappearType type = DisappearType::NONE;
    FloatData delay, duration, scale;
    BooleanData waitUntilFinished, useScale;

    // A text of any other form gives an empty name.
    Data ReadData() const {
        size_t bar = commandItemIdAndImageName.find('|');
        std::optional<long> id = ToInteger(commandItemIdAndImageName.substr(0, bar));
        // "12|cat" gives id 12 and the name "cat". The first bar divides the text, so the name may
        // contain further bars.
        return id && bar != std::string::npos ? Data{*id, commandItemIdAndImageName.substr(bar + 1)} : Data();
    }

    Step OnEnter() override {
        Data data = ReadData();
        // An empty name must not be searched for, because any popup's name ends with it.
        Ref<Object> popup = data.imageName.empty() ? nullptr : FindPopupImage(data.imageName);
        if (!popup) co_return Continue();
        // This way out skips the delay and does not wait for a slide.
        if (type == DisappearType::NONE || duration < ShortestExit) {
            popup->Destroy();
            co_return Continue();
        }
        Ref<ImageShow> shower = FindShowCommand(data.commandItemId);
        if (!shower) co_return Continue();
        // Lets at least one fixed step pass before looking at the slide. The command is checked
        // again on each round, as it may be destroyed meanwhile.
        do co_await FixedStep();
        while (shower && shower->IsSliding());
        co_await Seconds(delay);
        // The popup may have been destroyed during the slide or the delay.
        if (popup) co_return co_await ContinueAfter(RunTween(popup), waitUntilFinished);
        co_return Continue();
    }

    static Ref<Object> FindPopupImage(const std::string& imageName) {
        // If the same picture is shown twice, the first child in order is taken.
        if (Ref<Object> holder = Stage::FindOnActiveStage(Stage::PopupHolderPath))
            for (Ref<Object> popup : holder->Children())
                if (popup->GetName().ends_with(imageName)) return popup;
        return nullptr;
    }

    Ref<ImageShow> FindShowCommand(long id) const {
        for (Ref<ImageShow> command : GetFlowchart()->GetObject().AllInChildren<ImageShow>())
            if (command->itemId == id) return command;
        return nullptr;
    }

    Tween RunTween(Ref<Object> popup) {
        // Has its own length of 0.3 seconds and is not waited for. An exit of 0.2 seconds destroys
        // the popup before the scaling is done.
        if (useScale) engine::ScaleTo(*popup, {scale, scale, 1}, ScaleSeconds, Ease::Linear);
        Tween exit = type == DisappearType::FADE_OUT ? GetFadeoutTween(*popup) : GetMoveoutTween(*popup);
        // The callback holds its own reference and tests it, since something else may destroy the
        // popup before the exit ends.
        return exit.AtEnd(this, [popup] {
            if (popup) popup->Destroy();
        });
    }

    // The group makes a framed picture fade with its frame.
    Tween GetFadeoutTween(Object& popup) const { return popup.GetOrAdd<Group>()->FadeTo(0, duration, Ease::Linear); }

    Tween GetMoveoutTween(Object& popup) const {
        // Must keep the order of DisappearType from MOVE_OUT_TO_LEFT on. MOVE_OUT_TO_TOP is 4,
        // less 2 gives index 2, which is {0, 1}, upwards.
        constexpr Vec2 Directions[] = {{-1, 0}, {1, 0}, {0, 1}, {0, -1}};
        Vec2 direction = Directions[int(type) - int(DisappearType::MOVE_OUT_TO_LEFT)];
        // The popup's current position supplies the other axis, so it leaves in a straight line.
        return engine::MoveTo(popup, OutsideScreen(popup, direction, popup.GetPlacement().position), duration, Ease::Linear);
    }

    std::string GetSummary() const override {
        if (commandItemIdAndImageName.empty()) return "Error: No target image name selected";
        Data data = ReadData();
        return Format("{0}({1}) will disappear.", data.imageName, data.commandItemId);
    }

    Color GetButtonColor() const override { return Cyan; }
};

DESCRIBE(ImageDisappear, Command, FIELD(commandItemIdAndImageName), FIELD(type), FIELD(delay), FIELD(duration), FIELD(waitUntilFinished),
         FIELD(useScale), FIELD(scale));

// Swaps the sprite of an existing object, adding an image to it if it has none.
class ImageChange : public Command {
    COMPONENT(ImageChange)
    GameObjectData _imageObject;
    SpriteData _willChangeSprite;
    BooleanData _setNativeSize;
    Vector3Data _scale;

    Step OnEnter() override {
        Ref<Object> object = _imageObject;
        if (!object) return Continue();
        Ref<Image> image = object->GetOrAdd<Image>();
        image->SetSprite(_willChangeSprite);
        // Without a sprite the image is made transparent instead of drawing a plain rectangle.
        // With one, any earlier tint is reset.
        image->SetColor(image->sprite ? Color() : ClearWhite);
        // The scale takes effect only together with the native size; otherwise the object keeps
        // both.
        if (_setNativeSize) {
            image->SetNativeSize();
            object->SetScale(_scale);
        }
        return Continue();
    }

    std::string GetSummary() const override {
        if (!_imageObject.Value()) return "Error: No target image object selected";
        return _willChangeSprite.Value() ? SpriteName(_willChangeSprite) : "No sprite! will change tranparent";
    }

    Color GetButtonColor() const override { return Cyan; }
};

DESCRIBE(ImageChange, Command, FIELD(_imageObject), FIELD(_willChangeSprite), FIELD(_setNativeSize), FIELD(_scale));

} // namespace

} // namespace game::Narvo
