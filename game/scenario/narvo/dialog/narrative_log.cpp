#include "game/scenario/narvo/dialog/narrative_log.h"

namespace game::Narvo {

FIELDS(Line, name, text);
FIELDS(NarrativeData, lines);
DESCRIBE(NarrativeLog, Component);

std::string NarrativeLog::GetJsonHistory() const { return ToJson(history, {.indented = true}); }

void NarrativeLog::LoadHistory(const std::string& json) { history = Json::Parse(json).As<NarrativeData>(); }

} // namespace game::Narvo
