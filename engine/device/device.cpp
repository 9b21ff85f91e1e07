#include "engine/device/device.h"
#include "engine/net/address.h"

namespace engine {

bool Device::Open(const std::string& address) {
    std::string scheme = Address::Parse(address).Scheme;
    const bool isStorePage = !scheme.empty() && scheme == StoreScheme;
    if (scheme == "http" || scheme == "https" || scheme == "sms" || isStorePage) return Launch(address);
    Log(LogLevel::Warning, "the device opens no " + (scheme.empty() ? "address without a scheme" : scheme + " address"));
    return false;
}

void Device::OpenedBy(const std::string& link) {
    const std::string& lastLink = Link;
    if (lastLink == link) Link.Notify(); // Setting an equal value would notify nobody.
    else Link = link;
}

} // namespace engine
