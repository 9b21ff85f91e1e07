/*
 * Turns the variables of flowcharts and the narrative log into the items of a save point, and
 * back. SaveData::Encode writes each flowchart through FlowchartData as JSON text, tagged with a
 * key by which SaveData::Decode picks the reader. Values return by name: the flowchart's object
 * and its variables are looked up again in the scene, so both must keep their names between saving
 * and loading.
 */
#include "game/scenario/narvo/saves/save_data.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/dialog/narrative_log.h"

namespace game::Narvo {

FIELDS(SaveDataItem, dataType, data);
FIELDS(SavePointData, savePointKey, savePointDescription, sceneName, saveDataItems);
FIELDS(SaveHistory, version, savePoints, rewoundSavePoints);
DESCRIBE(SaveData, Component, FIELD(flowcharts));

namespace {

struct StringVar {
    RECORD(StringVar)
    std::string key, value;
};

struct IntVar {
    RECORD(IntVar)
    std::string key;
    int value = 0;
};

struct FloatVar {
    RECORD(FloatVar)
    std::string key;
    float value = 0;
};

struct BoolVar {
    RECORD(BoolVar)
    std::string key;
    bool value = false;
};

// There is one list for each type of value, so that the JSON keeps the types apart.
struct FlowchartData {
    RECORD(FlowchartData)
    std::string flowchartName;
    std::vector<StringVar> stringVars;
    std::vector<IntVar> intVars;
    std::vector<FloatVar> floatVars;
    std::vector<BoolVar> boolVars;

    static FlowchartData Encode(const Flowchart& flowchart) {
        FlowchartData data{flowchart.GetName()};
        for (Ref<Variable> variable : flowchart.variables) {
            // The casts sort a variable by its class. One of another class matches none of them
            // and is not saved.
            if (auto* text = dynamic_cast<StringVariable*>(variable.Get())) data.stringVars.push_back({text->key, text->GetValue()});
            if (auto* whole = dynamic_cast<IntegerVariable*>(variable.Get())) data.intVars.push_back({whole->key, whole->GetValue()});
            if (auto* real = dynamic_cast<FloatVariable*>(variable.Get())) data.floatVars.push_back({real->key, real->GetValue()});
            if (auto* flag = dynamic_cast<BooleanVariable*>(variable.Get())) data.boolVars.push_back({flag->key, flag->GetValue()});
        }
        return data;
    }

    void Decode() const {
        Ref<Object> object = FindActiveObject(flowchartName);
        Ref<Flowchart> flowchart = object ? object->Get<Flowchart>() : nullptr;
        // A saved flowchart that has no active object in this scene is skipped, and the others are
        // still restored.
        if (!flowchart) return;
        for (const BoolVar& saved : boolVars) flowchart->SetBooleanVariable(saved.key, saved.value);
        for (const IntVar& saved : intVars) flowchart->SetIntegerVariable(saved.key, saved.value);
        for (const FloatVar& saved : floatVars) flowchart->SetFloatVariable(saved.key, saved.value);
        for (const StringVar& saved : stringVars) flowchart->SetStringVariable(saved.key, saved.value);
    }
};

FIELDS(StringVar, key, value);
FIELDS(IntVar, key, value);
FIELDS(FloatVar, key, value);
FIELDS(BoolVar, key, value);
FIELDS(FlowchartData, flowchartName, stringVars, intVars, floatVars, boolVars);

} // namespace

void SaveData::Encode(std::vector<SaveDataItem>& items) const {
    for (Ref<Flowchart> flowchart : flowcharts) {
        if (!flowchart) continue;
        // Each flowchart is followed by a copy of the log, so two flowcharts give four items, and
        // an empty list gives none, not even the log.
        items.push_back({FlowchartDataKey, ToJson(FlowchartData::Encode(*flowchart))});
        items.push_back({NarrativeLogKey, NarvoManager::Instance()->GetNarrativeLog()->GetJsonHistory()});
    }
}

void SaveData::Decode(const std::vector<SaveDataItem>& items) const {
    for (const SaveDataItem& item : items) {
        if (item.dataType == NarrativeLogKey) NarvoManager::Instance()->GetNarrativeLog()->LoadHistory(item.data);
        if (item.dataType != FlowchartDataKey) continue;
        Json json = Json::Parse(item.data);
        // The return also leaves out the items behind this one; those before it have already been
        // applied.
        if (json.GetKind() != Json::Kind::Object) return;
        json.As<FlowchartData>().Decode();
    }
}

} // namespace game::Narvo
