/*
 * Keeps the reminders, the last code and the badge in one record, which is read from a JSON file
 * at construction. Set, Cancel and SetBadge change the record and then write it whole through
 * Save. List drops past reminders in memory only, so they leave the file with the next save.
 */
#include "engine/device/notifications.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include <limits>

namespace engine {

// The quoted names are those in the file.
DESCRIBE(Notification, Record, FIELD(code, "Code"), FIELD(kind, "Kind"), FIELD(title, "Title"), FIELD(text, "Text"),
         FIELD(ticker, "Ticker"), FIELD(at, "At"));
DESCRIBE(StoredNotifications, Record, FIELD(notes, "Notes"), FIELD(lastCode, "LastCode"), FIELD(badge, "Badge"));

static std::string FilePath() { return Stage::Settings().data + "/notifications.json"; }

Notifications::Notifications() {
    // Without a text the record keeps its defaults: no notes, and 0 for both numbers.
    if (auto text = ReadFile(FilePath())) stored = Json::Parse(*text).As<StoredNotifications>();
}

// Reminders are set while an answer of the server is taken, so a full disk must not throw from here.
void Notifications::Save() const {
    // With no data folder the path would be /notifications.json, at the root of the disk.
    if (Stage::Settings().data.empty()) return;
    try {
        WriteFile(FilePath(), ToJson(stored, {.indented = true}));
    } catch (const FileError& failure) {
        Log(LogLevel::Warning, std::string("the reminders are not saved: ") + failure.what());
    }
}

int Notifications::Set(Notification note) {
    // Counting past the largest int would overflow, so it starts again and the next code is 1.
    if (stored.lastCode < 0 || stored.lastCode == std::numeric_limits<int>::max()) stored.lastCode = 0;
    note.code = ++stored.lastCode;
    stored.notes.push_back(note);
    Save();
    return note.code;
}

void Notifications::Cancel(int kind, int code) {
    auto isCancelled = [=](const Notification& note) { return note.kind == kind && note.code == code; };
    size_t cancelled = std::erase_if(stored.notes, isCancelled);
    if (cancelled > 0) Save();
}

std::vector<Notification> Notifications::List(int kind) {
    // This removes past notes of all kinds, not just the one asked for. A note is past at its
    // exact time: with at = 5000, it is kept at 4999 and dropped at 5000.
    std::erase_if(stored.notes, [now = Time::Utc()](const Notification& note) { return note.at <= now; });
    std::vector<Notification> found;
    for (const Notification& note : stored.notes)
        if (note.kind == kind) found.push_back(note);
    return found;
}

void Notifications::SetBadge(int count) {
    if (stored.badge == count) return;
    stored.badge = count;
    Save();
}

} // namespace engine
