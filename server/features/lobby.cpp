// The lobby's banners.
#include "server/feature.h"

namespace server {

// Appends one record for each row of "LobbyBanners", in table order, to the scroll banners of the
// "main" answer; it is hooked in as onTop and reads nothing from the player.
static void ListBanners(Call& call) {
    for (const Row& row : call.Table("LobbyBanners").Rows()) {
        call.data["main"]["scrollBanner"].Append(Json::Object({{"resource_id", row.Text("Picture")},
                                                               {"string_id", row.Text("Caption")},
                                                               {"event_type", row.Int("Type")},
                                                               {"event_value", row.Text("Value")}}));
    }
}

static const RegisteredFeature lobby({.onTop = ListBanners});

} // namespace server
