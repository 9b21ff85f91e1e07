#include "engine/device/notifications.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include <limits>

namespace engine {

FIELDS(Notification, Code, Kind, Title, Text, Ticker, At);
FIELDS(KeptNotifications, Notes, LastCode, Badge);

static std::string PlaceOf() { return Stage::Settings().data + "/notifications.json"; }

Notifications::Notifications() {
    if (auto text = ReadFile(PlaceOf())) kept = Json::Parse(*text).As<KeptNotifications>();
}

// Reminders are set while an answer of the server is taken, so a full disk must not throw from here.
void Notifications::Save() const {
    if (Stage::Settings().data.empty()) return;
    try {
        WriteFile(PlaceOf(), ToJson(kept, {.indented = true}));
    } catch (const FileError& failure) {
        Log(LogLevel::Warning, std::string("the reminders are not saved: ") + failure.what());
    }
}

int Notifications::Set(Notification note) {
    if (kept.LastCode < 0 || kept.LastCode == std::numeric_limits<int>::max()) kept.LastCode = 0;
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
