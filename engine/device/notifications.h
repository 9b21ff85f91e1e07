// Local notifications, which the device shows while the game is away. They outlive the program.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace engine {

struct Notification {
    RECORD(Notification)
    // Is assigned when the notification is set.
    int code = 0;
    int kind = 0;
    std::string title, text, ticker;
    // Gives the time of delivery, in milliseconds since 1970.
    std::int64_t at = 0;
};

// Holds the notifications as their file stores them.
struct StoredNotifications {
    RECORD(StoredNotifications)
    std::vector<Notification> notes;
    int lastCode = 0, badge = 0;
};

class Notifications : public Singleton<Notifications> {
  public:
    Notifications();
    // Schedules the notification and returns its code.
    int Set(Notification note);
    void Cancel(int kind, int code);
    // Returns the notifications of this kind that have not been shown yet.
    std::vector<Notification> List(int kind);

    int Badge() const { return stored.badge; }

    void SetBadge(int count);

  private:
    void Save() const;
    StoredNotifications stored;
};

} // namespace engine
