// The real-name check. This server has no authority to ask, so it takes the client's word; the account check reports it.
#include "server/feature.h"

namespace server {

static void ConfirmRealName(Call& call) {
    long flag = call.request["flag"].Int();
    if (flag != 0 && flag != 1) throw Refused{INVALID_ARGUMENT};
    call.player["real_name"] = flag;
}

static const RegisteredFeature realName({.packets = {{PacketId::CHINA_RNAUTH_CHECK, ConfirmRealName}}});

} // namespace server
