// The lines that a story has shown so far.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

struct Line {
    RECORD(Line)
    std::string name, text;
};

struct NarrativeData {
    RECORD(NarrativeData)
    std::vector<Line> lines;
};

class NarrativeLog : public Component {
    COMPONENT(NarrativeLog)
  public:
    void AddLine(std::string name, std::string text);

    void Clear() { history.lines.clear(); }

    // Returns the lines with markup. With the flag, the last one is left out.
    std::string GetPrettyHistory(bool previousOnly = false) const;
    std::string GetJsonHistory() const;
    void LoadHistory(const std::string& json);

    Event<Line> OnNarrativeAdded;

  private:
    void OnEnable() override;
    void OnDisable() override;

    NarrativeData history;
};

} // namespace game::Narvo
