// The two buttons with which a player links the account to a sign-in channel and unlinks it. Only one of them is shown.
#pragma once
#include "engine/core/object.h"
#include <functional>

namespace engine {
class Button;
}

namespace game {
using namespace engine;

class ChannelButtons : public Host {
  public:
    // Receives the outcome of each attempt: whether the account is linked to the channel now.
    using Changed = std::function<void(int channelCode, bool isLinked)>;

    // Binds both buttons and shows the one that applies. The screen that shows them keeps this object.
    ChannelButtons(int channelCode, Ref<Button> link, Ref<Button> unlink, Changed changed);

    void Show(bool isLinked) const;

  private:
    void Press(bool isLink);
    Async<> Change(bool isLink);

    const int channelCode;
    const Ref<Button> link, unlink;
    const Changed changed;
};

} // namespace game
