// Notes that the device shows while the game is away. They stay when the game ends.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace engine {

struct Notification {
    RECORD(Notification)
    int Code = 0; // given when it is set
    int Kind = 0;
    std::string Title, Text, Ticker;
    std::int64_t At = 0; // in milliseconds since 1970
};

struct KeptNotifications { // as they stand in their file
    RECORD(KeptNotifications)
    std::vector<Notification> Notes;
    int LastCode = 0, Badge = 0;
};

class Notifications : public Singleton<Notifications> {
  public:
    Notifications();
    int Set(Notification note); // its code
    void Cancel(int kind, int code);
    std::vector<Notification> List(int kind); // those that have not been shown yet

    int Badge() const { return kept.Badge; }

    void SetBadge(int count);

  private:
    void Save() const;
    KeptNotifications kept;
};

} // namespace engine
