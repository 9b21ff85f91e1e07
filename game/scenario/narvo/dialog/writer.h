// Types a line into a text, glyph by glyph, and carries out its tags.
#pragma once
#include "engine/media/sound.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/constants.h"
#include "game/scenario/narvo/dialog/text_tag_parser.h"

namespace engine {
class Text;
}

namespace game::Narvo {

class Writer;
class WriterAudio;

enum class WriterState { Invalid, Start, Pause, Resume, End };

// A component on or below the writer's object that follows its work.
class IWriterListener {
  public:
    virtual void OnInput() = 0;
    virtual void OnWritingStart(const Sound& audioClip) = 0;
    virtual void OnWritingPause() = 0;
    virtual void OnResume() = 0;
    virtual void OnEnd(bool stopAudio) = 0;
    virtual void OnGlyph() = 0;
    virtual void OnVoiceover(const Sound& voiceOverClip) = 0;

  protected:
    ~IWriterListener() = default;
};

// A component on or below a dialog's object that hears when the player wants the next line.
class IDialogInputListener {
  public:
    virtual void OnNextLineEvent() = 0;

  protected:
    ~IDialogInputListener() = default;
};

class WriterSignals : public Singleton<WriterSignals, Forgets::Nothing> {
  public:
    struct Token {
        Ref<Writer> writer;
        TextTagToken token;
        int index, count;
    };

    struct StateChange {
        Ref<Writer> writer;
        WriterState state;
    };

    static void DoTextTagToken(Token token) { Instance().OnTextTagToken(std::move(token)); }

    static void DoWriterState(StateChange change) { Instance().OnWriterState(change); }

    static void DoWriterInput(Ref<Writer> writer) { Instance().OnWriterInput(writer); }

    static void DoWriterGlyph(Ref<Writer> writer) { Instance().OnWriterGlyph(writer); }

    Event<Token> OnTextTagToken;
    Event<StateChange> OnWriterState;
    Event<Ref<Writer>> OnWriterInput, OnWriterGlyph;
};

struct WriteOptions {
    bool clear = true, waitForInput = false, stopAudio = true, waitForVO = false;
};

class Writer : public Component, public IDialogInputListener {
    COMPONENT(Writer)
  public:
    // Ends when the line does, and at once if there is no text to write into.
    Async<> Write(std::string content, WriteOptions options, Sound audioClip = {});
    // Makes the line end at its next step.
    void Stop();
    void OnNextLineEvent() override;

    bool IsWriting() const { return isWriting; }

    bool IsWaitingForInput() const { return isWaitingForInput; }

    void SetTargetTextObject(Ref<Object> object);
    bool HasTextObject() const;
    bool SupportsRichText() const;
    std::string GetText() const;
    void SetText(const std::string& text);
    void SetTextColor(Color color);
    void SetTextAlpha(float alpha);

    Ref<Object> targetTextObject, punchObject;
    float writingSpeed = 60, punctuationPause = 0.25f;
    Color hiddenTextColor = Color().WithAlpha(0);
    bool writeWholeWords = false, forceRichText = true, instantComplete = true;
    Ref<WriterAudio> AttachedWriterAudio;
    // While it is set, typing stands still.
    bool Paused = false;

  private:
    // The spans that are open, and the pace.
    struct Style {
        bool bold = false, italic = false;
        std::optional<std::string> color;
        std::optional<float> size;
        float writingSpeed = 0, punctuationPause = 0;
    };

    class Writing;

    void OnWake() override;
    void OnStart() override;
    Async<> ProcessTokens(std::vector<TextTagToken> tokens);
    Async<> Perform(const TextTagToken& token, TokenType previousType);
    void ApplyStyle(const TextTagToken& token);
    void ApplyEffect(const TextTagToken& token);
    void UpdateOpenMarkup();
    void UpdateCloseMarkup();
    void CacheHiddenColorStrings();
    Async<> DoWords(std::string words, TokenType previousType);
    size_t PartitionString(const std::string& words, size_t index) const;
    void ConcatenateString(const std::string& startText, std::string_view revealed, std::string_view hidden);
    Async<> WaitForNextGlyph();
    Async<> DoWait(float seconds);
    Async<> DoWaitVO();
    Async<> DoWaitForInput(bool clear);
    void Punch(Vec2 axis, float seconds) const;
    // Each of these raises its signal, and then tells the listeners.
    void NotifyInput();
    void NotifyStart(const Sound& audioClip);
    void NotifyPause();
    void NotifyResume();
    void NotifyEnd(bool stopAudio);
    void NotifyGlyph();
    template <class F> void NotifyListeners(F call) const;
    Ref<Text> TextWidget() const;

    Style style;
    bool isWriting = false, isWaitingForInput = false, inputFlag = false, exitFlag = false, waitForVoice = false;
    size_t visibleCharacterCount = 0; // In bytes, with markup.
    std::string openString, closeString, readAheadString, outputString, hiddenColorOpen;
    Ref<Text> textUI;
    std::vector<Ref<Component>> writerListeners;
};

} // namespace game::Narvo
