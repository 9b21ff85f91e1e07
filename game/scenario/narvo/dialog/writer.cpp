/*
 * Types a line of story text into a text object over many frames and carries out its tags on the
 * way. Write announces the start, splits the line into tokens and awaits ProcessTokens, which
 * gives them to Perform one by one: words go to DoWords, waits to the waiting methods, and the
 * others take effect at once. Control from outside comes as flags, exitFlag from Stop and
 * inputFlag from a tap, which the waiting loops check each frame. A writer has one set of flags,
 * one style and one text, so only one Write may run on it at a time.
 */
#include "game/scenario/narvo/dialog/writer.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/scenario/narvo/commands/text_commands.h"
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/scenario/narvo/core/csv_support.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/dialog/custom_say_dialog.h"
#include "game/scenario/narvo/dialog/writer_audio.h"
#include "game/scenario/narvo/stage/camera_manager.h"

namespace game::Narvo {

DESCRIBE(Writer, Component, FIELD(targetTextObject), FIELD(punchObject), FIELD(writingSpeed), FIELD(punctuationPause),
         FIELD(hiddenTextColor), FIELD(writeWholeWords), FIELD(forceRichText), FIELD(instantComplete), FIELD(Paused), METHOD(Stop),
         METHOD(IsWriting), METHOD(IsWaitingForInput));

constexpr int MostLinesWithoutScrolling = 3;
// These stand in where a tag gives no usable number: punch alone shakes with 10 for half a second,
// and w alone waits one second.
constexpr float UsualWait = 1, UsualPunch = 10, UsualPunchSeconds = 0.5f, UsualFlashSeconds = 0.2f;

static bool CheckParamCount(const TextTagToken& token, size_t count) { return token.paramList.size() == count; }

// Gives nothing both for a missing parameter and for one that is not a number, so callers need a
// single fallback for the two.
static std::optional<float> TryGetSingleParam(const TextTagToken& token, size_t index) {
    std::optional<double> number = index < token.paramList.size() ? ToNumber(token.paramList[index]) : std::nullopt;
    return number ? std::optional(float(*number)) : std::nullopt;
}

static bool IsPunctuation(char c) { return std::string_view(".,:;!?)").find(c) != std::string_view::npos; }

// Returns where the UTF-8 character after the one at this index begins.
static size_t NextGlyph(const std::string& text, size_t index) {
    // In UTF-8 each byte of a character after its first has 10 as its top two bits. For a
    // character stored as C3 A9, index 0 moves past A9 to 2, so a character is never cut in half.
    constexpr int LeadingBits = 0xC0, ContinuationByte = 0x80;
    do ++index;
    while (index < text.size() && (text[index] & LeadingBits) == ContinuationByte);
    return index;
}

// Takes twice the given time, as 0.2 fades in for 0.2 seconds and out for another 0.2. Only the
// way in is awaited. The coroutine holds the screen by reference, so the screen must outlive it.
static Async<> Flash(CameraManager& screen, float seconds) {
    screen.SetFadeColor(Color());
    co_await screen.Fade(1, seconds).Wait();
    screen.Fade(0, seconds);
}

static Ref<AudioSource> FindAudio(const std::string& objectName) {
    Ref<Object> object = FindActiveObject(objectName);
    return object ? object->Get<AudioSource>() : nullptr;
}

static void ControlAudio(Ref<AudioSource> source, TokenType type) {
    // The source is null when no active object has the name, and the tag then does nothing.
    if (!source) return;
    if (type == TokenType::Audio) return source->PlayOnce(source->GetSound());
    if (type == TokenType::AudioPause) return source->Pause();
    if (type == TokenType::AudioStop) return source->Stop();
    source->SetLoop(true);
    source->Play();
}

// Leaves the writer idle however its line ends, so that the next line never waits for one that has gone.
class Writer::Writing {
  public:
    explicit Writing(Writer& writer) : writer(writer) {
        // The style starts afresh from the writer's fields, so a span left open in one line does
        // not reach the next. Clearing inputFlag forgets a tap made between lines. waitForVoice is
        // left alone, because Write has already set it for this line.
        writer.style = {.writingSpeed = writer.writingSpeed, .punctuationPause = writer.punctuationPause};
        writer.inputFlag = writer.exitFlag = false;
        writer.isWriting = true;
    }

    ~Writing() {
        for (bool* flag : {&writer.inputFlag, &writer.exitFlag, &writer.isWaitingForInput, &writer.isWriting, &writer.waitForVoice})
            *flag = false;
    }

  private:
    Writer& writer;
};

void Writer::OnWake() {
    SetTargetTextObject(targetTextObject);
    // Listeners are gathered only here, so a component added later hears nothing from this writer.
    for (Ref<Component> component : GetObject().AllInChildren<Component>(true))
        if (dynamic_cast<IWriterListener*>(component.Get())) writerListeners.push_back(component);
}

void Writer::OnStart() {
    if (forceRichText && textUI) textUI->markup = true;
}

void Writer::SetTargetTextObject(Ref<Object> object) {
    // Without a target the writer falls back to its own object. textUI stays null if the target
    // has no Text, and TextWidget then looks for an input field.
    targetTextObject = object ? object : ObjectRef();
    textUI = targetTextObject->Get<Text>();
}

bool Writer::HasTextObject() const { return targetTextObject && ReadTextOf(*targetTextObject); }

bool Writer::SupportsRichText() const { return textUI && textUI->markup; }

std::string Writer::GetText() const { return targetTextObject ? ReadTextOf(*targetTextObject).value_or("") : ""; }

void Writer::SetText(const std::string& text) {
    if (targetTextObject) WriteTextTo(*targetTextObject, text);
}

Ref<Text> Writer::TextWidget() const {
    Ref<InputField> field = !textUI && targetTextObject ? targetTextObject->Get<InputField>() : nullptr;
    return field ? field->label : textUI;
}

void Writer::SetTextColor(Color color) {
    if (Ref<Text> widget = TextWidget()) widget->SetColor(color);
}

void Writer::SetTextAlpha(float alpha) {
    if (Ref<Text> widget = TextWidget()) widget->SetAlpha(alpha);
}

// The cast is made again at each call and gives null for a null pointer, so an empty reference is
// passed over.
template <class F> void Writer::NotifyListeners(F call) const {
    for (const Ref<Component>& component : writerListeners)
        if (auto* listener = dynamic_cast<IWriterListener*>(component.Get())) call(*listener);
}

void Writer::NotifyInput() {
    WriterSignals::DoWriterInput(this);
    NotifyListeners([](IWriterListener& listener) { listener.OnInput(); });
}

void Writer::NotifyStart(const Sound& audioClip) {
    WriterSignals::DoWriterState({this, WriterState::Start});
    NotifyListeners([&](IWriterListener& listener) { listener.OnWritingStart(audioClip); });
}

void Writer::NotifyPause() {
    WriterSignals::DoWriterState({this, WriterState::Pause});
    NotifyListeners([](IWriterListener& listener) { listener.OnWritingPause(); });
}

void Writer::NotifyResume() {
    WriterSignals::DoWriterState({this, WriterState::Resume});
    NotifyListeners([](IWriterListener& listener) { listener.OnResume(); });
}

void Writer::NotifyEnd(bool stopAudio) {
    WriterSignals::DoWriterState({this, WriterState::End});
    NotifyListeners([&](IWriterListener& listener) { listener.OnEnd(stopAudio); });
}

void Writer::NotifyGlyph() {
    WriterSignals::DoWriterGlyph(this);
    NotifyListeners([](IWriterListener& listener) { listener.OnGlyph(); });
}

void Writer::Stop() {
    // Only raises the flag. The running loops see it at their next check and unwind by themselves,
    // so Write still reaches NotifyEnd.
    if (isWriting || isWaitingForInput) exitFlag = true;
}

void Writer::OnNextLineEvent() {
    // isWriting also holds while the writer waits for a tap, so listeners hear that tap too, but
    // not one made while it is idle.
    inputFlag = true;
    if (isWriting) NotifyInput();
}

Async<> Writer::Write(std::string content, WriteOptions options, Sound audioClip) {
    if (options.clear) {
        SetText("");
        visibleCharacterCount = 0;
    }
    // Leaves before NotifyStart, so listeners get neither a start nor an end for a line that
    // cannot be shown.
    if (!HasTextObject()) co_return;
    NotifyStart(audioClip);

    std::vector<TextTagToken> tokens = TextTagParser::Tokenize(content);
    // These are added as tokens, so that an unclosed brace in the line cannot swallow them.
    if (options.waitForInput) tokens.push_back({TokenType::WaitForInputNoClear});
    if (options.waitForVO) tokens.push_back({TokenType::WaitForVoiceOver});
    // Has to be set before the first token, since it keeps a tap from shortening the pauses in
    // DoWait. The first wait for input clears it, or else the end of the line.
    waitForVoice = options.waitForVO;
    SetActive(true);
    co_await ProcessTokens(std::move(tokens));
    // The Writing object has gone by now, so listeners that hear the end find IsWriting false and
    // may see the writer as idle.
    NotifyEnd(options.stopAudio);
}

Async<> Writer::ProcessTokens(std::vector<TextTagToken> tokens) {
    // Has to be a named local, so that it lives until the coroutine ends and then resets the
    // flags.
    Writing writing(*this);
    TokenType previousType = TokenType::Invalid;
    for (size_t i = 0; i < tokens.size() && !exitFlag; ++i) {
        while (Paused) co_await NextFrame();
        WriterSignals::DoTextTagToken({this, tokens[i], int(i), int(tokens.size())});
        readAheadString.clear();
        // Gathers the words still to come on the same page, for ConcatenateString to lay out
        // unseen. With the words A and B, then wc, then C, the string is B while A is typed.
        for (size_t next = i + 1; next < tokens.size() && tokens[next].type != TokenType::WaitForInputAndClear; ++next)
            if (tokens[next].type == TokenType::Words) readAheadString += CSVSupport::Unescape_Simple(tokens[next].paramList.front());
        co_await Perform(tokens[i], previousType);
        previousType = tokens[i].type;
    }
}

// Not a coroutine itself: it passes on the one that does the work. DoWords takes its words by
// value, because the unescaped string made here is gone once Perform returns.
Async<> Writer::Perform(const TextTagToken& token, TokenType previousType) {
    switch (token.type) {
        case TokenType::Words: return DoWords(CSVSupport::Unescape_Simple(token.paramList.front()), previousType);
        case TokenType::Wait: return DoWait(CheckParamCount(token, 1) ? TryGetSingleParam(token, 0).value_or(UsualWait) : UsualWait);
        case TokenType::WaitForInputNoClear: return DoWaitForInput(false);
        case TokenType::WaitForInputAndClear: return DoWaitForInput(true);
        case TokenType::WaitForVoiceOver: return DoWaitVO();
        case TokenType::Clear: SetText(""); break;
        // The loop in ProcessTokens stops at this flag, which also drops the waits that Write
        // added at the end.
        case TokenType::Exit: exitFlag = true; break;
        default:
            ApplyStyle(token);
            ApplyEffect(token);
            break;
    }
    return {};
}

// Spans do not stack. With a writingSpeed of 60, s=10 followed by s=30 and one /s goes back to 60,
// not to 10. A size that cannot be read leaves the current one in place.
void Writer::ApplyStyle(const TextTagToken& token) {
    switch (token.type) {
        case TokenType::BoldStart: style.bold = true; break;
        case TokenType::BoldEnd: style.bold = false; break;
        case TokenType::ItalicStart: style.italic = true; break;
        case TokenType::ItalicEnd: style.italic = false; break;
        case TokenType::ColorStart:
            if (token.paramList.size() == 1) style.color = token.paramList.front();
            break;
        case TokenType::ColorEnd: style.color.reset(); break;
        case TokenType::SizeStart:
            if (std::optional<float> size = TryGetSingleParam(token, 0)) style.size = size;
            break;
        case TokenType::SizeEnd: style.size.reset(); break;
        case TokenType::WaitOnPunctuationStart: style.punctuationPause = TryGetSingleParam(token, 0).value_or(punctuationPause); break;
        case TokenType::WaitOnPunctuationEnd: style.punctuationPause = punctuationPause; break;
        case TokenType::SpeedStart: style.writingSpeed = TryGetSingleParam(token, 0).value_or(writingSpeed); break;
        case TokenType::SpeedEnd: style.writingSpeed = writingSpeed; break;
        default: break;
    }
}

void Writer::ApplyEffect(const TextTagToken& token) {
    float intensity = TryGetSingleParam(token, 0).value_or(UsualPunch);
    float seconds = TryGetSingleParam(token, 1).value_or(UsualPunchSeconds);
    bool hasOneParameter = CheckParamCount(token, 1);
    switch (token.type) {
        case TokenType::Message:
            if (hasOneParameter) Flowchart::BroadcastNarvoMessage(token.paramList.front());
            break;
        case TokenType::VerticalPunch: Punch({0, intensity}, seconds); break;
        case TokenType::HorizontalPunch: Punch({intensity, 0}, seconds); break;
        case TokenType::Punch: Punch({intensity, intensity}, seconds); break;
        case TokenType::Flash: {
            CameraManager& screen = *NarvoManager::Instance()->GetCameraManager();
            // The first parameter of a flash is its seconds, not an intensity, so it is read again
            // with its own fallback. The line types on without waiting for the flash.
            screen.RunWhileShown(Flash(screen, TryGetSingleParam(token, 0).value_or(UsualFlashSeconds)));
            break;
        }
        case TokenType::Audio:
        case TokenType::AudioLoop:
        case TokenType::AudioPause:
        case TokenType::AudioStop:
            if (hasOneParameter) ControlAudio(FindAudio(token.paramList.front()), token.type);
            break;
        default: break;
    }
}

void Writer::Punch(Vec2 axis, float seconds) const {
    // The object set in punchObject goes first, then the main camera. With neither, the tag does
    // nothing.
    Ref<Object> shaken = punchObject;
    if (Ref<Camera> camera = Camera::Main(); camera && !shaken) shaken = camera->ObjectRef();
    if (shaken) TransformTweens::Of(*shaken).Shake(Channel::LocalPosition, axis, {.seconds = seconds});
}

void Writer::UpdateOpenMarkup() {
    openString.clear();
    if (!SupportsRichText()) return;
    if (style.size) openString += Format("<size={0}>", *style.size);
    if (style.color) openString += "<color=" + *style.color + ">";
    if (style.bold) openString += "<b>";
    if (style.italic) openString += "<i>";
}

// Closes in the reverse order of UpdateOpenMarkup, so that the spans nest: size and bold open as
// size, bold and close as bold, size. A style added to one method needs its mirror in the other.
void Writer::UpdateCloseMarkup() {
    closeString.clear();
    if (!SupportsRichText()) return;
    if (style.italic) closeString += "</i>";
    if (style.bold) closeString += "</b>";
    if (style.color) closeString += "</color>";
    if (style.size) closeString += "</size>";
}

void Writer::CacheHiddenColorStrings() {
    auto [r, g, b, a] = hiddenTextColor;
    // Each channel becomes two hexadecimal digits, so 255, 0, 0, 0 reads FF000000. The string is
    // made once, when hidden text is first needed, and then reused.
    hiddenColorOpen = Format("<color=#{0:X2}{1:X2}{2:X2}{3:X2}>", r, g, b, a);
}

Async<> Writer::DoWords(std::string words, TokenType previousType) {
    if (previousType == TokenType::Clear || previousType == TokenType::WaitForInputAndClear)
        words.erase(0, words.find_first_not_of(" \t\r\n"));
    std::string startText = GetText();
    // Cuts off the hidden tail of the last step and keeps what was in sight. After a clearing tag
    // the count may still be 9 while the text has 0 bytes, and the start is then empty.
    startText.resize(visibleCharacterCount <= startText.size() ? visibleCharacterCount : 0);
    UpdateOpenMarkup();
    UpdateCloseMarkup();

    // The first steps draw on the length of one frame. At 60 glyphs a second and a frame of 0.04
    // seconds, three steps pass without a wait, and each later one waits.
    float timeAccumulator = Time::Frame();
    // Runs up to and including the size: the first step at 0 shows nothing new, and the last shows
    // all the words. Three letters thus take four steps, each with its own NotifyGlyph.
    for (size_t i = 0; i <= words.size() && !exitFlag; i = NextGlyph(words, i)) {
        while (Paused) co_await NextFrame();
        size_t split = PartitionString(words, i);
        ConcatenateString(startText, std::string_view(words).substr(0, split), std::string_view(words).substr(split));
        SetText(outputString);
        NotifyGlyph();
        // After a tap the remaining glyphs follow without a wait. The flag stays up, so later
        // words are hurried too, until a wait for input clears it.
        if (instantComplete && inputFlag) continue;

        // No pause follows the last glyph of a stretch of words, so a closing full stop leads
        // straight to the next token.
        if (split > 0 && split < words.size() && IsPunctuation(words[split - 1])) co_await DoWait(style.punctuationPause);
        if (style.writingSpeed <= 0) continue;
        if (timeAccumulator > 0) timeAccumulator -= 1 / style.writingSpeed;
        else co_await WaitForNextGlyph();
    }
    // Three lines send false and four send true. This comes after each stretch of words, not once
    // a line.
    if (Ref<CustomSayDialog> dialog = GetObject().Get<CustomSayDialog>())
        dialog->SetBackgroundEvnet(textUI && textUI->LineCount() > MostLinesWithoutScrolling);
}

size_t Writer::PartitionString(const std::string& words, size_t index) const {
    // For "big cat" the indices 0 to 3 all give 3, and from 4 on they give 7. A word appears
    // whole, yet takes as many steps as it has glyphs.
    return writeWholeWords ? std::min(words.find_first_of(" \t\r\n", index), words.size()) : index;
}

// What is still to come is laid out in an invisible colour, so that the words in sight never move.
void Writer::ConcatenateString(const std::string& startText, std::string_view revealed, std::string_view hidden) {
    outputString.assign(startText).append(openString).append(revealed).append(closeString);
    // Counted before the hidden part is added, so that DoWords can cut there. Bold "Hi" counts 9
    // bytes: 3 to open, 2 of text and 4 to close.
    visibleCharacterCount = outputString.size();
    // Without markup the hidden words could not be made invisible, so they are left out and the
    // text simply grows.
    if (!SupportsRichText() || (hidden.empty() && readAheadString.empty())) return;
    if (hiddenColorOpen.empty()) CacheHiddenColorStrings();
    outputString.append(hiddenColorOpen).append(hidden).append(readAheadString).append("</color>");
}

// Unlike the other waits it pauses no sound, which would keep the typing silent, and a tap ends it even under a voice.
Async<> Writer::WaitForNextGlyph() {
    for (float seconds = 1 / style.writingSpeed; seconds > 0 && !exitFlag && !(instantComplete && inputFlag);) {
        seconds -= Time::Frame();
        co_await NextFrame();
    }
}

// Zero or negative seconds use up no frame, but listeners still hear the pause and the resume as a
// pair.
Async<> Writer::DoWait(float seconds) {
    NotifyPause();
    while (seconds > 0 && !exitFlag && !(instantComplete && inputFlag && !waitForVoice)) {
        seconds -= Time::Frame();
        co_await NextFrame();
    }
    NotifyResume();
}

// The time left is read once, at the start, and is 0 if no WriterAudio is attached.
Async<> Writer::DoWaitVO() { return DoWait(AttachedWriterAudio ? AttachedWriterAudio->GetSecondsRemaining() : 0); }

Async<> Writer::DoWaitForInput(bool clear) {
    NotifyPause();
    isWaitingForInput = true;
    // Drops the tap that hurried the typing, which would otherwise pass this wait as well. While a
    // voice is awaited, the loop below drops each frame's taps for the same reason, and only a tap
    // after the voice counts.
    inputFlag = false;
    while (waitForVoice && !exitFlag && AttachedWriterAudio && AttachedWriterAudio->IsPlayingVoiceOver()) {
        co_await NextFrame();
        inputFlag = false;
    }
    while (!inputFlag && !exitFlag) co_await NextFrame();
    inputFlag = isWaitingForInput = waitForVoice = false;
    // The text is emptied before the resume is announced, so listeners find the new page blank.
    if (clear) SetText("");
    NotifyResume();
}

} // namespace game::Narvo
