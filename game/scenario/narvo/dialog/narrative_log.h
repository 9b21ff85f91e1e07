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
    std::string GetJsonHistory() const;
    void LoadHistory(const std::string& json);

  private:
    NarrativeData history;
};

} // namespace game::Narvo
