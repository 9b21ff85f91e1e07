#include "engine/device/notifications.h"
#include "engine/data/files.h"
#include "engine/data/json.h"

namespace engine {

FIELDS(Notification, Code, Kind, Title, Text, Ticker, At);
FIELDS(KeptNotifications, Notes, LastCode, Badge);

static std::string PlaceOf() { return Stage::Settings().data + "/notifications.json"; }

Notifications::Notifications() {
    if (auto text = ReadFile(PlaceOf())) kept = Json::Parse(*text).As<KeptNotifications>();
}

void Notifications::Save() const {
    if (!Stage::Settings().data.empty()) WriteFile(PlaceOf(), ToJson(kept, {.indented = true}));
}

int Notifications::Set(Notification note) {
    note.Code = ++kept.LastCode;
    kept.Notes.push_back(note);
    Save();
    return note.Code;
}

void Notifications::Cancel(int kind, int code) {
    if (std::erase_if(kept.Notes, [=](const Notification& note) { return note.Kind == kind && note.Code == code; })) Save();
}

std::vector<Notification> Notifications::List(int kind) {
    std::erase_if(kept.Notes, [now = Time::Utc()](const Notification& note) { return note.At <= now; });
    std::vector<Notification> found;
    for (const Notification& note : kept.Notes)
        if (note.Kind == kind) found.push_back(note);
    return found;
}

void Notifications::SetBadge(int count) {
    if (kept.Badge == count) return;
    kept.Badge = count;
    Save();
}

} // namespace engine
