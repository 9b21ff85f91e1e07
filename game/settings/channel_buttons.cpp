#include "game/settings/channel_buttons.h"
#include "engine/ui/button.h"
#include "game/publisher/corvane_sdk.h"

namespace game {

ChannelButtons::ChannelButtons(int channelCode, Ref<Button> link, Ref<Button> unlink, Changed changed)
    : channelCode(channelCode), link(link), unlink(unlink), changed(std::move(changed)) {
    Show(CCorvaneSDK::IsExistChannelID(channelCode));
    unlink->ShareGate(link); // They lie at one place, so a double tap would undo what it did.
    link->Bind(this, [this] { Press(true); }, LongRest);
    unlink->Bind(this, [this] { Press(false); }, LongRest);
}

void ChannelButtons::Show(bool isLinked) const {
    link->SetActive(!isLinked);
    unlink->SetActive(isLinked);
}

void ChannelButtons::Press(bool isLink) {
    RunWhileAlive(Change(isLink)); // The network indicator takes all taps until that has ended.
}

Async<> ChannelButtons::Change(bool isLink) {
    bool isLinked = isLink ? co_await CCorvaneSDK::ConnectToChannel(channelCode) : co_await CCorvaneSDK::DisconnectFromChannel(channelCode);
    Show(isLinked);
    changed(channelCode, isLinked);
}

} // namespace game
