// Tells the screens when to load their data again. What the server has sent expires when the game's day changes, and while the game is in
// the background for a minute or more.
#pragma once
#include "game/common/singleton.h"

namespace engine {
class ListView;
}

namespace game {

class DataExpiry : public Singleton<DataExpiry, Forgets::Nothing> {
  public:
    DataExpiry();

    // Returns how often data has expired so far. An open screen binds its changes. Data that is kept for later remembers the count of the
    // moment at which it was requested, and is out of date once that differs.
    static const Value<long>& Count() { return Instance().count; }

  private:
    Async<> Watch();

    Value<long> count;
    bool isPaused = false;
};

// Awaits a reload of the list, and scrolls it back to where the player was reading.
Async<> ReloadInPlace(Ref<ListView> list, Async<> reload);

} // namespace game
