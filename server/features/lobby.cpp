// The lobby's banners, and what the members wear.
#include "server/feature.h"

namespace server {

namespace {

void ListBanners(Call& call) {
    for (const Row& row : call.Table("LobbyBanners").Rows()) {
        call.Data["main"]["scrollBanner"].Append(Json::Object({{"resource_id", row.Text("Picture")},
                                                               {"string_id", row.Text("Caption")},
                                                               {"event_type", row.Int("Type")},
                                                               {"event_value", row.Text("Value")}}));
    }
}

// The list "styling" has a record for each member whom the player has dressed.
void ListStyling(Call& call) {
    call.Data["costums"]["cur"] = Json::List();
    for (const Node& worn : call.Player["styling"].Items()) call.Data["costums"]["cur"].Append(worn);
}

const RegisteredFeature lobby({.Packets = {{PacketId::COSTUME_GET_COS, ListStyling}}, .OnTop = ListBanners});

} // namespace

} // namespace server
