/*
 * Shows, hides, moves and dims the portraits of the characters on one stage. Calls come in as
 * commands, names or script tables and are turned into PortraitOptions, whose gaps
 * CleanPortraitOptions fills from the stage's defaults and the character's State. That State links
 * the calls: it holds the image, place, facing and running tweens, so a new action can stop what
 * an older one began and start from what it left. Show and Hide write the new values back at their
 * end, after the steps that still need the old ones.
 */
#include "game/scenario/narvo/stage/portrait_controller.h"
#include "engine/core/describe.h"
#include "engine/data/words.h"
#include "engine/ui/breathing.h"
#include "game/scenario/narvo/script/lua_environment.h"
#include "game/scenario/narvo/stage/mask_image.h"
#include "game/scenario/narvo/stage/stage.h"
#include <algorithm>
#include <cmath>

namespace game::Narvo {

NAMES(PositionOffset, None, OffsetLeft, OffsetRight);
DESCRIBE(PortraitController, Component, OVERLOAD(Show, void(const LuaValue&)), OVERLOAD(Show, void(Ref<Character>, const std::string&)),
         OVERLOAD(Show, void(Ref<Character>, const std::string&, const std::string&, const std::string&)), METHOD(ShowPortrait),
         OVERLOAD(Hide, void(const LuaValue&)), OVERLOAD(Hide, void(Ref<Character>, const std::string&)),
         OVERLOAD(MoveToFront, void(Ref<Character>)));

// Differs from White only in its alpha, so a fade between the two changes the opacity and not the
// tint.
constexpr Color White, ClearWhite = White.WithAlpha(0);

// Builds the image that a portrait and its fading cover have in common. Touches pass through it,
// and MaskImage is added last, when the sprite and colour are already set.
static Ref<Image> AddPortraitImage(Object& object, const Sprite& sprite, Color color) {
    Ref<Image> image = object.Add<Image>([](Image& made) { made.fit = Fit::Inside; });
    image->SetSprite(sprite);
    image->SetColor(color);
    image->SetTouchable(false);
    object.Add<MaskImage>();
    return image;
}

// Needs an image made by AddPortraitImage, since it relies on the MaskImage beside it. The image's
// own sprite will not do for comparisons, because it may be the mask.
static Sprite PortraitShownBy(const Image& image) { return image.GetObject().Get<MaskImage>()->GetPortrait(); }

// Returns the position in its own parent at which the object covers the target. Unlike a place on the screen, it holds while the camera
// moves.
static Vec3 PositionAt(const Object& object, const Object& target) {
    const Object& parent = object.Parent();
    // Adds the distance between both objects, measured in the parent's space, to the present
    // position. If the object maps to x 10 and the target to x 60, its position grows by 50,
    // whatever its anchor is.
    return object.GetPlacement().position + Vec3(parent.ToLocal(target.GetWorldPosition()) - parent.ToLocal(object.GetWorldPosition()));
}

void PortraitController::OnWake() { stage = GetObject().InParents<Stage>(); }

Async<> PortraitController::RunPortraitCommand(PortraitOptions options) {
    if (!options.character) return {};
    if (options.display == DisplayType::Replace && !options.replacedCharacter) return {};
    // Has to be tested before the options are cleaned, because cleaning creates a missing
    // portrait, which would then appear just to be hidden.
    if (options.display == DisplayType::Hide && !options.character->State.onScreen) return {};
    // Show and Hide clean their own copies again, but FinishCommand reads the durations from this
    // one. A second cleaning finds the gaps filled and changes nothing.
    CleanPortraitOptions(options);
    switch (options.display) {
        case DisplayType::None: return {};
        case DisplayType::Show: Show(options); break;
        case DisplayType::Hide: Hide(options); break;
        case DisplayType::MoveToFront: MoveToFront(options); break;
        case DisplayType::Replace:
            // The newcomer takes the place that CleanPortraitOptions copied from the replaced
            // character. Hiding comes second, and does nothing if that character was never shown.
            Show(options);
            Hide(options.replacedCharacter, options.toPosition ? options.toPosition->GetName() : "");
            break;
    }
    return FinishCommand(options);
}

// Picks the one duration that the command waits for. A colour change comes first, then a move,
// then the fade: with a move of 1 second and a fade of 0.5 the wait is 1 second, and with a colour
// change it is changeColorDuration.
Async<> PortraitController::FinishCommand(const PortraitOptions& options) {
    if (!options.waitUntilFinished) return {};
    if (options.useChangeColor) return WaitUntilFinished(options.changeColorDuration);
    return WaitUntilFinished(options.move ? options.moveDuration : options.fadeDuration);
}

Async<> PortraitController::WaitUntilFinished(float seconds) {
    co_await Seconds(seconds);
    co_await EndOfFrame();
}

// Fills what the caller left open, in the order given value, character's State, default.
// Afterwards the character has a portrait image, which Show, Hide, MoveToFront and DoMoveTween use
// without a test. Needs a character that is not null.
void PortraitController::CleanPortraitOptions(PortraitOptions& options) {
    if (options.useDefaultSettings) {
        options.fadeDuration = stage->fadeDuration;
        options.moveDuration = stage->moveDuration;
        options.shiftOffset = stage->shiftOffset;
    }
    Character& character = *options.character;
    PortraitState& state = character.State;
    if (!state.portrait) state.portrait = character.ProfileSprite;
    if (!options.portrait) options.portrait = state.portrait;

    if (!state.position) state.position = stage->defaultPosition;
    if (!options.toPosition) options.toPosition = state.position;
    if (Ref<Character> replaced = options.replacedCharacter) {
        if (!replaced->State.position) replaced->State.position = stage->defaultPosition;
        // For a replacement this overrides even a place that the caller gave.
        if (options.display == DisplayType::Replace) options.toPosition = replaced->State.position;
    }
    if (!options.fromPosition) options.fromPosition = state.position;
    // Without a move the portrait starts at its goal, so SetupPortrait puts it there directly.
    if (!options.move) options.fromPosition = options.toPosition;
    // Comes after the line above on purpose: a portrait being hidden starts from where it stands,
    // moving or not.
    if (options.display == DisplayType::Hide) options.fromPosition = state.position;

    if (state.facing == FacingDirection::None) state.facing = character.portraitsFace;
    if (options.facing == FacingDirection::None) options.facing = state.facing;
    // Runs only when no image is left, either because the character is new or because a finished
    // Hide has destroyed the old one.
    if (!state.portraitImage) CreatePortraitObject(character, options.fadeDuration);
}

// Adds the portrait behind the others, at sibling index 0, and starts it transparent. The object's
// name matters, because PortraitScale searches for it.
void PortraitController::CreatePortraitObject(Character& character, float fadeDuration) {
    Ref<Object> object = Object::Create(character.GetObjectName(), stage->PortraitHolder());
    object->SetSiblingIndex(0);
    character.State.portraitImage = AddPortraitImage(*object, character.ProfileSprite, ClearWhite);
    object->Add<Breathing>();
    character.State.portraitImage->FadeTo(1, PositiveDuration(fadeDuration), stage->fadeEaseType);
}

// Otherwise a move that is under way would take the portrait from the place that it is given next.
static void StopMove(PortraitState& state) {
    // Leaves fadeOut alone, since a portrait may move while it fades. Show stops that one itself.
    state.slide.Stop();
    state.resize.Stop();
    state.bounce.Stop();
}

// Puts the portrait at its starting place, from which DoMoveTween then carries it to the goal.
// With shiftIntoPlace the start is the goal itself, moved by shiftOffset; if there is no place at
// all, the portrait stays where it is.
void PortraitController::SetupPortrait(const PortraitOptions& options) {
    StopMove(options.character->State);
    Object& object = options.character->State.portraitImage->GetObject();
    Ref<Object> start = options.shiftIntoPlace ? options.toPosition : options.fromPosition;
    Placement placement = start ? start->GetPlacement() : object.GetPlacement();
    if (options.shiftIntoPlace && options.offset != PositionOffset::None) {
        // The sign comes from the chosen side alone. A shiftOffset of (-30, 10) becomes (-30, -10)
        // for OffsetLeft and (30, 10) for OffsetRight.
        Vec2 shift{std::abs(options.shiftOffset.x), std::abs(options.shiftOffset.y)};
        placement.position = placement.position + Vec3(shift * (options.offset == PositionOffset::OffsetLeft ? -1.f : 1.f));
    }
    // Mirrors the picture if the wanted direction is not the one it is drawn in. This replaces the
    // scale of the place, so a scaled place does not enlarge the portrait here.
    placement.scale = {options.facing == options.character->portraitsFace ? 1.f : -1.f, 1, 1};
    object.Place(placement);
}

// Lays a copy of what the portrait shows over it, which fades out in the second half of the time. If the new picture is opaque by then,
// the background never shows through the figure. Returns false if the portrait shows nothing yet.
bool PortraitController::CoverWithOldPicture(const Character& character, float seconds) {
    Image& image = *character.State.portraitImage;
    Sprite shown = PortraitShownBy(image);
    if (!shown || image.GetColor().Alpha() == 0) return false;
    // A child of the portrait, so it follows every move while it fades.
    Ref<Object> copy = Object::Create(character.GetObjectName() + "(Clone)", image.ObjectRef());
    copy->FillParent();
    if (character.State.position) copy->SetScale(character.State.position->GetPlacement().scale);
    Ref<Image> old = AddPortraitImage(*copy, shown, image.GetColor());
    float half = seconds / 2;
    // For 1 second in total the cover stays for 0.5 and then fades for 0.5. The copy is held by
    // the callback, which destroys it at the end.
    old->FadeTo(0, half, stage->fadeEaseType).After(half).AtEnd(old.Get(), [copy] { copy->Destroy(); });
    return true;
}

// Brings in the new picture either from transparent to opaque within the given seconds, or from
// one colour to another within changeColorDuration, in which case seconds is not used.
void PortraitController::FadeIn(const PortraitOptions& options, float seconds) {
    Image& image = *options.character->State.portraitImage;
    image.SetSprite(options.portrait);
    if (!options.useChangeColor) {
        image.SetColor(ClearWhite);
        image.FadeTo(1, seconds, stage->fadeEaseType);
        return;
    }
    image.SetColor(options.changeFromColor);
    // The options are gone when the tween ends, so the callback keeps its own copies of the
    // character and the flag.
    image.ColorTo(options.changeToColor, PositiveDuration(options.changeColorDuration), stage->fadeEaseType)
        .AtEnd(options.character.Get(), [character = options.character, useDim = options.useDim] { character->State.useDim = useDim; });
}

void PortraitController::Show(PortraitOptions options) {
    CleanPortraitOptions(options);
    PortraitState& state = options.character->State;
    // A Hide still under way would end by destroying the image that is being shown again.
    state.fadeOut.Stop();
    SetupPortrait(options);

    float seconds = PositiveDuration(options.fadeDuration);
    // The cover has to be made before FadeIn changes the sprite. With a cover the new picture gets
    // only the first half of the time: of 1 second, it fades in during the first 0.5 and the cover
    // fades out during the rest.
    if (CoverWithOldPicture(*options.character, seconds)) seconds /= 2;
    Image& image = *state.portraitImage;
    // A portrait that already shows this picture at full opacity is not faded in again, which
    // would make it flicker; it is only brightened if it was dimmed.
    if (PortraitShownBy(image) != options.portrait || image.GetColor().Alpha() < 1) FadeIn(options, seconds);
    else SetDimmed(*options.character, false);
    if (options.move) DoMoveTween(options);

    // The list holds each character once, however often it is shown.
    if (!std::ranges::count(stage->charactersOnStage, options.character)) stage->charactersOnStage.push_back(options.character);
    state.onScreen = true;
    state.display = DisplayType::Show;
    state.portrait = options.portrait;
    state.facing = options.facing;
    state.position = options.toPosition;
    state.useDim = options.useDim;
    state.dimmed = false;
}

void PortraitController::Hide(PortraitOptions options) {
    PortraitState& state = options.character->State;
    // A character that was never shown has nothing to hide, and cleaning the options would create
    // a portrait for it.
    if (state.display == DisplayType::None) return;
    CleanPortraitOptions(options);
    Ref<Image> image = state.portraitImage;
    // Kept in State so that a Show during the fade can stop it.
    state.fadeOut = image->FadeTo(0, PositiveDuration(options.fadeDuration), stage->fadeEaseType)
                        .AtEnd(image.Get(), [image, character = options.character] {
                            image->GetObject().Destroy();
                            // Forgets the image only if State still points to it, so a newer
                            // portrait of the same character is not lost.
                            if (character && character->State.portraitImage == image) character->State.portraitImage = nullptr;
                        });
    if (options.move) DoMoveTween(options);

    // Done at once and not when the fade ends, so the character counts as gone while its portrait
    // is still fading.
    std::erase(stage->charactersOnStage, options.character);
    state.onScreen = false;
    state.portrait = options.portrait;
    state.facing = options.facing;
    state.position = options.toPosition;
    state.display = DisplayType::Hide;
}

void PortraitController::MoveToFront(PortraitOptions options) {
    CleanPortraitOptions(options);
    options.character->State.portraitImage->GetObject().ToFront();
    options.character->State.display = DisplayType::MoveToFront;
}

// Starts from wherever the portrait is now; fromPosition takes effect only through SetupPortrait,
// which Show calls first.
void PortraitController::DoMoveTween(PortraitOptions options) {
    CleanPortraitOptions(options);
    if (!options.toPosition) return;
    PortraitState& state = options.character->State;
    // Otherwise two moves would pull at the same portrait.
    StopMove(state);
    Object& object = state.portraitImage->GetObject();
    const Placement& target = options.toPosition->GetPlacement();
    float seconds = PositiveDuration(options.moveDuration);
    // The size changes along with the position, since places may differ in size.
    state.resize = SizeTo(object, target.size, seconds, stage->fadeEaseType);
    if (options.bounce) state.bounce = MoveWithBounce(&object, target.position, options.bounceCount, options.bounceHeight, seconds);
    else state.slide = engine::MoveTo(object, PositionAt(object, *options.toPosition), seconds, stage->fadeEaseType);
}

// Moves in a straight line with hops on top, one fixed step at a time. A count of 0 is treated as
// one hop.
Async<> PortraitController::MoveWithBounce(Ref<Object> object, Vec2 target, int count, float height, float seconds) {
    Vec3 start = object->GetPlacement().position;
    float bounces = count == 0 ? 1.f : float(count);
    for (float elapsed = Time::Fixed; object; elapsed += Time::Fixed) {
        co_await FixedStep();
        // Leaves before the division, so a duration of 0 jumps to the target after one step.
        if (!object || elapsed >= seconds) break;
        float t = elapsed / seconds;
        // The sine makes the hops and the cosine, falling from 1 to about 0.54, lowers the later
        // ones. With 2 bounces and a height of 100 the hop is about 97 at t = 0.25, 0 at t = 0.5
        // and about 73 at t = 0.75.
        float hop = std::abs(std::sin(bounces * Pi * t)) * std::cos(t) * height;
        object->SetPosition({engine::Lerp(start.x, target.x, t), engine::Lerp(start.y, target.y, t) + hop, start.z});
    }
    // The loop ends before t reaches 1, so the exact goal is set here.
    if (object) object->SetPosition(target);
}

void PortraitController::SetDimmed(Character& character, bool dimmed) {
    PortraitState& state = character.State;
    // Calls that change nothing return here, so asking again does not restart the colour tween.
    // Characters with useDim off keep their colour.
    if (!state.useDim || state.dimmed == dimmed || !state.portraitImage) return;
    state.dimmed = dimmed;
    state.portraitImage->ColorTo(dimmed ? stage->dimColor : White, PositiveDuration(stage->fadeDuration), stage->fadeEaseType);
}

void PortraitController::DoMoveTween(Ref<Character> character, Ref<Object> fromPosition, Ref<Object> toPosition, float moveDuration,
                                     bool waitUntilFinished) {
    DoMoveTween({.character = character,
                 .fromPosition = fromPosition,
                 .toPosition = toPosition,
                 .moveDuration = moveDuration,
                 .waitUntilFinished = waitUntilFinished});
}

void PortraitController::Show(Ref<Character> character, const std::string& position) {
    Ref<Object> place = stage->GetPosition(position);
    // Start and goal are the same, so the portrait appears in place. The picture is left open, and
    // cleaning falls back to the last one or the profile.
    Show(PortraitOptions{.character = character, .fromPosition = place, .toPosition = place});
}

void PortraitController::Show(Ref<Character> character, const std::string& portrait, const std::string& fromPosition,
                              const std::string& toPosition) {
    Show(PortraitOptions{.character = character,
                         .portrait = character->GetPortrait(portrait),
                         .fromPosition = stage->GetPosition(fromPosition),
                         .toPosition = stage->GetPosition(toPosition),
                         .move = true});
}

void PortraitController::ShowPortrait(Ref<Character> character, const std::string& portrait) {
    // Changes the picture without changing the place; a character that has none yet goes to
    // "middle".
    Ref<Object> place = character->State.position ? character->State.position : stage->GetPosition("middle");
    Show(PortraitOptions{.character = character, .portrait = character->GetPortrait(portrait), .fromPosition = place, .toPosition = place});
}

void PortraitController::Hide(Ref<Character> character) { Hide(PortraitOptions{.character = character}); }

void PortraitController::Hide(Ref<Character> character, const std::string& toPosition) {
    Hide(PortraitOptions{.character = character, .toPosition = stage->GetPosition(toPosition), .move = true});
}

void PortraitController::MoveToFront(Ref<Character> character) { MoveToFront(PortraitOptions{.character = character}); }

// Scripts may pass a table of options or just a character. A value that is not a table is read as
// the character, and the other options keep their defaults.
PortraitOptions PortraitController::OptionsFrom(const LuaValue& table) const {
    const Lua& lua = *LuaEnvironment::GetLua()->Interpreter();
    if (auto* part = std::get_if<LuaPart>(&table)) return PortraitUtil::ConvertTableToPortraitOptions(lua, *part, *stage);
    PortraitOptions options;
    lua.FromScript(table, &options.character, TypeShape<Ref<Character>>);
    return options;
}

void PortraitController::Show(const LuaValue& table) { Show(OptionsFrom(table)); }

void PortraitController::Hide(const LuaValue& characterOrTable) { Hide(OptionsFrom(characterOrTable)); }

PortraitOptions PortraitUtil::ConvertTableToPortraitOptions(const Lua& lua, const LuaPart& table, const Stage& stage) {
    auto read = [&]<class T>(const char* key, T& field) {
        LuaValue value = lua.Get(table, std::string(key));
        // A key missing from the table leaves the field at its default.
        if (value != LuaValue()) lua.FromScript(value, &field, TypeShape<T>);
    };
    auto text = [&](const char* key) {
        std::string value;
        read(key, value);
        return value;
    };
    PortraitOptions options;
    read("character", options.character);
    read("replacedCharacter", options.replacedCharacter);
    // Portraits are looked up by name on the character, so the character has to be read first.
    if (options.character) options.portrait = options.character->GetPortrait(text("portrait"));
    read("display", options.display);
    read("offset", options.offset);
    options.fromPosition = stage.GetPosition(text("fromPosition"));
    options.toPosition = stage.GetPosition(text("toPosition"));
    // The facing may be given as a word in any case, such as "LEFT", or as a value that the
    // general reader understands.
    if (EqualsIgnoreCase(text("facing"), "left")) options.facing = FacingDirection::Left;
    else if (EqualsIgnoreCase(text("facing"), "right")) options.facing = FacingDirection::Right;
    else read("facing", options.facing);
    // If this ends up true, CleanPortraitOptions replaces the two durations read below with the
    // stage's own.
    read("useDefaultSettings", options.useDefaultSettings);
    read("fadeDuration", options.fadeDuration);
    read("moveDuration", options.moveDuration);
    read("move", options.move);
    read("shiftIntoPlace", options.shiftIntoPlace);
    read("waitUntilFinished", options.waitUntilFinished);
    return options;
}

} // namespace game::Narvo
