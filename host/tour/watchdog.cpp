#include "host/tour/watchdog.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/media/audio_source.h"
#include "engine/ui/text.h"
#include "host/tour/finder.h"
#include "host/tour/script.h"
#include "host/ui_rules.h"

namespace host {
using namespace engine;

// A key that leads nowhere is shown as it is: "Common_Ok".
static bool LooksLikeKey(std::string_view text) {
    auto isKeyLetter = [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; };
    return text.find('_') != text.npos && !text.starts_with('_') && std::ranges::all_of(text, isKeyLetter);
}

// The game plays on without a picture, a clip or a method, so these are only warnings in the log.
static bool ReportsMissingContent(const std::string& text) {
    constexpr const char* Patterns[] = {"a placeholder for*", "* has no clip *", "* has no state *", "* has no method *"};
    return std::ranges::any_of(Patterns, [&](const char* pattern) { return Matches(text, pattern); });
}

Watchdog::Watchdog() {
    Stage::Logged().Bind(this, &Watchdog::OnLogLine);
    Input::Instance().tapSound.Bind(this, &Watchdog::OnTapSound);
    Input::Instance().handled.Bind(this, &Watchdog::OnInputHandled);
}

void Watchdog::Allow(std::string text) { allowed.push_back("*" + text + "*"); }

void Watchdog::Report(std::string problem) {
    if (std::ranges::none_of(allowed, [&](const std::string& pattern) { return Matches(problem, pattern); })) problems += "\n  " + problem;
}

void Watchdog::OnLogLine(LogLine line) {
    if (line.level == LogLevel::Error || ReportsMissingContent(line.text)) Report(line.text);
}

static long CountTapSounds() {
    auto isTapSound = [](Ref<AudioSource> source) { return source->GetSound() && Matches(source->GetSound().Name(), "*touch"); };
    return std::ranges::count_if(Stage::FindAll<AudioSource>(), isTapSound);
}

void Watchdog::OnTapSound() {
    if (taps++ == 0) soundsBeforeTaps = CountTapSounds();
}

// A button has its sound from its layout. If its handler plays it too, the tap is twice as loud. Whatever else the frame brings, such as
// a message with the same sound, comes after its input.
void Watchdog::OnInputHandled() {
    if (taps > 0 && CountTapSounds() > soundsBeforeTaps + taps) Report("a tap sounds twice: from its layout and from its handler");
    taps = 0;
}

void Watchdog::Check() {
    for (Ref<Object> root : Stage::Roots()) {
        for (Ref<Text> text : root->AllInChildren<Text>())
            if (LooksLikeKey(text->GetText())) Report(PathOf(text->GetObject()) + " shows the key " + text->GetText());
        for (std::string& problem : FindTextsThatDoNotFit(*root)) Report(std::move(problem));
    }
    if (!problems.empty()) throw std::runtime_error("by the end of this step (allow it with: expect \"TEXT\")" + problems);
}

} // namespace host
