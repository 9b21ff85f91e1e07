/*
 * Keeps the history of a story: whenever a writer reports its end, the name and text on the active
 * say dialog are stored as a line and announced. The history can be read as marked-up text or as
 * JSON, and loaded back from the latter.
 */
#include "game/scenario/narvo/dialog/narrative_log.h"
#include "engine/ui/text.h"
#include "game/scenario/narvo/dialog/say_dialog.h"
#include "game/scenario/narvo/dialog/writer.h"

namespace game::Narvo {

FIELDS(Line, name, text);
FIELDS(NarrativeData, lines);
DESCRIBE(NarrativeLog, Component);

static std::string TextOf(const Ref<Text>& widget) { return widget ? widget->GetText() : ""; }

void NarrativeLog::OnEnable() {
    WriterSignals::Instance().OnWriterState.Bind(this, [this](const WriterSignals::StateChange& change) {
        Ref<SayDialog> dialog = SayDialog::ActiveSayDialog();
        if (change.state == WriterState::End && dialog) AddLine(TextOf(dialog->nameText), TextOf(dialog->storyText));
    });
}

void NarrativeLog::OnDisable() { WriterSignals::Instance().OnWriterState.Unbind(this); }

void NarrativeLog::AddLine(std::string name, std::string text) {
    history.lines.push_back({std::move(name), std::move(text)});
    OnNarrativeAdded(history.lines.back());
}

std::string NarrativeLog::GetPrettyHistory(bool previousOnly) const {
    std::string pretty = "\n ";
    // The 1 is added to i rather than taken from the unsigned size, which would wrap round for an
    // empty history. With the flag, three lines give the first two.
    for (size_t i = 0; i + (previousOnly ? 1 : 0) < history.lines.size(); ++i)
        pretty += "<b>" + history.lines[i].name + "</b>\n" + history.lines[i].text + "\n\n";
    return pretty;
}

std::string NarrativeLog::GetJsonHistory() const { return ToJson(history, {.indented = true}); }

void NarrativeLog::LoadHistory(const std::string& json) { history = Json::Parse(json).As<NarrativeData>(); }

} // namespace game::Narvo
