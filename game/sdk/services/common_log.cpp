/*
 * Forwards game logs, and questions about the values added to them, to the native half under one
 * versioned feature. A log goes through the shared SendGameLogThrough without a delegate, so its
 * sender gets no result back. The other two calls trace first and then ask with a handler built
 * around the caller's delegate.
 */
#include "game/sdk/services/common_log.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "CommonLog", .Version = CommonLog::VERSION};

namespace CommonLogCallback {

// The delegate gets the "elements" member as a single text, and nothing here takes it apart.
static OnResponse SetElementsCallback(CommonLog::ElementsDelegate callback) {
    return Respond("[CommonLogCallback] ElementsCallback : ", callback, TextMember("elements"));
}

static OnResponse SetCommonLogUpdateEventCallback(CommonLog::UpdateEventDelegate callback) {
    return Respond("[CommonLogCallback] CommonLogUpdateEventCallback : ", callback);
}

} // namespace CommonLogCallback

void CommonLog::SendGameLog(int logId, int detailId, std::string pcSeq, Json logDataDic) {
    SendGameLogThrough(feature, "qtx_commonLog_sendGameLog", logId, detailId, pcSeq, logDataDic);
}

void CommonLog::GetElements(ElementsDelegate callback) {
    feature.Trace("GetElements");
    feature.Ask("qtx_commonLog_getElements", {}, CommonLogCallback::SetElementsCallback(callback));
}

void CommonLog::SetCommonLogUpdateEventDelegate(UpdateEventDelegate callback) {
    feature.Trace("SetCommonLogUpdateEventDelegate");
    feature.Ask("qtx_commonLog_setCommonLogUpdateEventDelegate", {}, CommonLogCallback::SetCommonLogUpdateEventCallback(callback));
}

} // namespace CorvaneS
