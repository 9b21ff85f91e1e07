// What a save point holds, and the component that says which flowcharts it covers.
#pragma once
#include "engine/core/component.h"
#include "game/scenario/narvo/core/constants.h"
#include <vector>

namespace game::Narvo {

class Flowchart;

struct SaveDataItem {
    RECORD(SaveDataItem)
    std::string dataType, data;
};

struct SavePointData {
    RECORD(SavePointData)
    std::string savePointKey, savePointDescription, sceneName;
    std::vector<SaveDataItem> saveDataItems;
};

// Each save point is the JSON text of a SavePointData.
struct SaveHistory {
    RECORD(SaveHistory)
    static constexpr int SaveDataVersion = 1;
    int version = SaveDataVersion;
    std::vector<std::string> savePoints; // The oldest comes first.
    std::vector<std::string> rewoundSavePoints; // The one that was rewound last comes last.
};

class SaveData : public Component {
    COMPONENT(SaveData)
  public:
    static constexpr const char* FlowchartDataKey = "FlowchartData";
    static constexpr const char* NarrativeLogKey = "NarrativeLogData";

    // Adds, for each flowchart, its texts, numbers and flags, and the narrative log.
    void Encode(std::vector<SaveDataItem>& items) const;
    // Stops at the first flowchart item that does not parse.
    void Decode(const std::vector<SaveDataItem>& items) const;

    std::vector<Ref<Flowchart>> flowcharts;
};

} // namespace game::Narvo
