// Shows a toast when the network changes to mobile data while a download runs or a download view is open.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class NetworkChangeToLteNotification : public Component {
    COMPONENT(NetworkChangeToLteNotification)
  public:
    // These count the download users. The count never falls below 0.
    static void AddRefCount();
    static void RemoveRefCount();

    // One download user's reference. It is counted at most once, and ends with its owner.
    class Reference {
      public:
        Reference() = default;
        Reference(const Reference&) = delete;

        ~Reference() { SetCounted(false); }

        void SetCounted(bool counted);

      private:
        bool isCounted = false;
    };

  private:
    void OnStart() override;

    Reference backgroundQueue;
};

} // namespace game
