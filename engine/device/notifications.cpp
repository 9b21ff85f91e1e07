#include "engine/device/notifications.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include <limits>

namespace engine {

FIELDS(Notification, Code, Kind, Title, Text, Ticker, At);
FIELDS(StoredNotifications, Notes, LastCode, Badge);

static std::string FilePath() { return Stage::Settings().data + "/notifications.json"; }

Notifications::Notifications() {
    if (auto text = ReadFile(FilePath())) stored = Json::Parse(*text).As<StoredNotifications>();
}

// Reminders are set while an answer of the server is taken, so a full disk must not throw from here.
void Notifications::Save() const {
    if (Stage::Settings().data.empty()) return;
    try {
        WriteFile(FilePath(), ToJson(stored, {.indented = true}));
    } catch (const FileError& failure) {
        Log(LogLevel::Warning, std::string("the reminders are not saved: ") + failure.what());
    }
}

int Notifications::Set(Notification note) {
    if (stored.LastCode < 0 || stored.LastCode == std::numeric_limits<int>::max()) stored.LastCode = 0;
    note.Code = ++stored.LastCode;
    stored.Notes.push_back(note);
    Save();
    return note.Code;
}

void Notifications::Cancel(int kind, int code) {
    auto isCancelled = [=](const Notification& note) { return note.Kind == kind && note.Code == code; };
    const size_t cancelled = std::erase_if(stored.Notes, isCancelled);
    if (cancelled > 0) Save();
}

std::vector<Notification> Notifications::List(int kind) {
    std::erase_if(stored.Notes, [now = Time::Utc()](const Notification& note) { return note.At <= now; });
    std::vector<Notification> found;
    for (const Notification& note : stored.Notes)
        if (note.Kind == kind) found.push_back(note);
    return found;
}

void Notifications::SetBadge(int count) {
    if (stored.Badge == count) return;
    stored.Badge = count;
    Save();
}

} // namespace engine
