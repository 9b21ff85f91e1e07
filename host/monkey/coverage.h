// Logs each component class and each kind of popup when it is first on the screen. tools/chance-coverage adds the lines up.
#pragma once
#include "engine/core/stage.h"
#include <set>

namespace host {

class Coverage {
  public:
    void NoteScreen();

  private:
    std::set<const engine::TypeInfo*> classes;
    std::set<int> popupKinds;
};

} // namespace host
