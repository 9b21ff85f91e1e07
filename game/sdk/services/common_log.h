// The SDK feature through which every game log leaves the client.
#pragma once
#include "engine/data/json.h"
#include <functional>

namespace CorvaneS {

class CommonLog {
  public:
    static constexpr const char* VERSION = "4.7.0.1.1";
    using UpdateEventDelegate = std::function<void()>;
    using ElementsDelegate = std::function<void(std::string elements)>;

    // Hands one log to the native half, which owns queueing and delivery. Nothing waits for it.
    static void SendGameLog(int logId, int detailId, std::string pcSeq, engine::Json logDataDic);
    // Asks for the values that the native half adds to every log.
    static void GetElements(ElementsDelegate callback);
    // Registers a delegate that is called whenever those values change.
    static void SetCommonLogUpdateEventDelegate(UpdateEventDelegate callback);
};

} // namespace CorvaneS
