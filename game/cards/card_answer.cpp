/*
 * Waits for a card packet's answer and unpacks its card records. AwaitCardChange builds on
 * AwaitCardAnswer and also writes the records to the inventory, so callers need not do so.
 */
#include "game/cards/card_answer.h"
#include "game/cards/packets.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"

namespace game {

static std::optional<CARDDB> RecordOf(const Json& member) {
    // A missing member gives nothing rather than a blank record, which AwaitCardChange would
    // otherwise store.
    if (!member) return {};
    return member.As<CARDDB>();
}

Async<std::optional<CardAnswer>> AwaitCardAnswer(Async<PacketAnswer> sent) {
    try {
        PacketAnswer packet = co_await sent;
        CardAnswer answer{.Data = packet.Data, .Reward = packet.Reward};
        answer.Result = RecordOf(answer.Card()["result"]);
        answer.Evolved = RecordOf(answer.Card()["evolved"]);
        co_return answer;
    } catch (const PacketException&) {
        co_return std::nullopt;
    }
}

Async<std::optional<CardAnswer>> AwaitCardChange(Async<PacketAnswer> sent) {
    // Comes before the first wait, so that the inventory is updated even when the asking screen
    // closes meanwhile.
    co_await Outlive();
    std::optional<CardAnswer> answer = co_await AwaitCardAnswer(std::move(sent));
    if (!answer || !answer->Card()) co_return answer;
    if (answer->Result) CInventoryManager::SetMemberCardInvenItem(*answer->Result);
    if (answer->Evolved) CInventoryManager::SetMemberCardInvenItem(*answer->Evolved);
    CInventoryManager::SetInvenItems(answer->Card().As<SC_MANAGEMENT_BREAK_MUILTI>().list);
    co_return answer;
}

} // namespace game
