// Local notifications, which the device shows while the game is away. They outlive the program.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace engine {

struct Notification {
    RECORD(Notification)
    // Is assigned when the notification is set.
    int Code = 0;
    int Kind = 0;
    std::string Title, Text, Ticker;
    // Gives the time of delivery, in milliseconds since 1970.
    std::int64_t At = 0;
};

// Holds the notifications as their file stores them.
struct StoredNotifications {
    RECORD(StoredNotifications)
    std::vector<Notification> Notes;
    int LastCode = 0, Badge = 0;
};

class Notifications : public Singleton<Notifications> {
  public:
    Notifications();
    // Schedules the notification and returns its code.
    int Set(Notification note);
    void Cancel(int kind, int code);
    // Returns the notifications of this kind that have not been shown yet.
    std::vector<Notification> List(int kind);

    int Badge() const { return stored.Badge; }

    void SetBadge(int count);

  private:
    void Save() const;
    StoredNotifications stored;
};

} // namespace engine
