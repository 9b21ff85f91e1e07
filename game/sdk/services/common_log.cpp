#include "game/sdk/services/common_log.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "CommonLog", .Prefix = "qtx_commonLog_", .Version = CommonLog::VERSION};

void CommonLog::SendGameLog(int logId, int detailId, std::string pcSeq, Json logDataDic) {
    SendGameLogThrough(feature, logId, detailId, pcSeq, logDataDic);
}

void CommonLog::GetElements(ElementsDelegate callback) {
    feature.Trace("GetElements");
    feature.Ask("getElements", {}, Respond("[CommonLogCallback] ElementsCallback : ", callback, TextMember("elements")));
}

void CommonLog::SetCommonLogUpdateEventDelegate(UpdateEventDelegate callback) {
    feature.Trace("SetCommonLogUpdateEventDelegate");
    feature.Ask("setCommonLogUpdateEventDelegate", {}, Respond("[CommonLogCallback] CommonLogUpdateEventCallback : ", callback));
}

} // namespace CorvaneS
