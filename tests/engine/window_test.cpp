// What the window makes of the machine's events.
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "tests/engine/pictures.h"
#include <SDL.h>

using namespace engine;

// SDL would turn a termination signal into an event, at which the window stops reading: a test would fail instead of ending.
static const bool endsAtSignals = SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");

namespace {

// Each helper puts an event into SDL's queue and then runs one frame: Pump reads the queue and
// Step lets the game react. Expectations can therefore be checked straight after a Send, without
// waiting.
struct Windows : Pictures {
    Ref<Text> label = Add<Text>({-200, 0, 400, 100});
    // This stands below label because members are initialised in the order of their declaration
    // and the lambda reads label.
    Ref<InputField> field = label->GetObject().Add<InputField>([this](InputField& made) { made.label = label; });

    void Frame() {
        window.Pump();
        stage.Step();
    }

    void Send(SDL_Event event) {
        SDL_PushEvent(&event);
        Frame();
    }

    void Compose(const char* text) {
        SDL_Event event{.edit = {.type = SDL_TEXTEDITING}};
        // The event keeps its text in a fixed array, so longer text is cut there; the copy always
        // ends with a null.
        SDL_strlcpy(event.edit.text, text, sizeof event.edit.text);
        Send(event);
    }

    void Type(const char* text) {
        SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        Send(event);
    }
};

TEST_F(Windows, NothingIsDrawnWhileMinimised) {
    Ref<Image> image = Add({0, -300, 100, 100}, 0xFF0000);
    Frame();
    // The new colour below would need another drawing, so an unchanged count shows that the
    // minimised window skipped it.
    long frames = Screen::Work().frames;
    image->SetColor(0x00FF00);
    Send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}});
    EXPECT_EQ(Screen::Work().frames, frames);
    Send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESTORED}});
    EXPECT_EQ(At({50, -250}), Color(0x00FF00));
}

TEST_F(Windows, ATouchEndsWhenTheGameGoesToTheBackground) {
    Input::SetMultiTouch(false);
    int taps = 0;
    Ref<Button> button = Add({-50, -50, 100, 100})->GetObject().Add<Button>();
    button->Bind(button.Get(), [&taps] { ++taps; });
    // SDL gives finger positions as fractions of the window: 0.5 and 0.5 is its middle, where the
    // button lies.
    auto touch = [this](unsigned type, SDL_FingerID finger) {
        Send({.tfinger = {.type = type, .fingerId = finger, .x = 0.5f, .y = 0.5f}});
    };
    touch(SDL_FINGERDOWN, 1);
    Send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}});
    Send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESTORED}});
    EXPECT_EQ(taps, 0);
    touch(SDL_FINGERDOWN, 2);
    touch(SDL_FINGERUP, 2);
    EXPECT_EQ(taps, 1) << "the lost touch does not block the next one";

    // Pushed without a frame of its own, so that a single Pump reads both the finger going down
    // and the minimising.
    SDL_Event justBefore{.tfinger = {.type = SDL_FINGERDOWN, .fingerId = 3, .x = 0.5f, .y = 0.5f}};
    SDL_PushEvent(&justBefore);
    Send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}});
    Send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESTORED}});
    touch(SDL_FINGERDOWN, 4);
    touch(SDL_FINGERUP, 4);
    EXPECT_EQ(taps, 2) << "nor does one of the same frame";
}

TEST_F(Windows, TextInputIsOnForInputFieldsOnly) {
    Input::Focus(Add({0, -300, 100, 100})->GetObject().Add<Button>());
    Frame();
    EXPECT_FALSE(SDL_IsTextInputActive());
    field->Focus();
    Frame();
    EXPECT_TRUE(SDL_IsTextInputActive());
    field->GetObject().Destroy();
    Frame();
    Frame();
    EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_F(Windows, ACompositionShowsAtTheCaretUntilItIsFinished) {
    field->SetText("ab", 1);
    field->Focus();
    Frame();
    // A composition reaches the label alone; the field's own text stays "ab" until the syllable is
    // typed or the focus leaves.
    Compose("하");
    EXPECT_EQ(label->GetText(), "a하b");
    EXPECT_EQ(field->GetText(), "ab");
    Type("한");
    EXPECT_EQ(label->GetText(), "a한b");
    Compose("글");
    field->Unfocus();
    EXPECT_EQ(field->GetText(), "a한글b") << "the last syllable is kept when the focus leaves";
    EXPECT_EQ(label->GetText(), "a한글b");
}

TEST_F(Windows, ASyllableThatTheInputMethodFinishesLateIsNotTypedTwice) {
    field->Focus();
    Frame();
    Compose("아");
    field->Unfocus();
    Frame();
    field->Focus();
    Frame();
    // Unfocus has already kept this syllable, so the late event for it is dropped. The later pair
    // of Compose and Type is new input and counts.
    Type("아");
    EXPECT_EQ(field->GetText(), "아");
    Compose("아");
    Type("아");
    EXPECT_EQ(field->GetText(), "아아") << "the player may type the same syllable again";
}

TEST_F(Windows, PastedTextPassesTheFieldsRules) {
    field->kind = InputKind::Digits;
    field->limit = 4;
    field->Focus();
    // The limit counts what is left after filtering: "1234". Cutting to four characters first
    // would leave "12-3" and so only "123".
    SDL_SetClipboardText("12-34\n56");
    Send({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_v, .mod = KMOD_LCTRL}}});
    EXPECT_EQ(field->GetText(), "1234");
}

} // namespace
