#include "engine/device/device.h"
#include "engine/net/address.h"

namespace engine {

bool Device::Open(const std::string& address) {
    std::string scheme = Address::Parse(address).Scheme;
    if (scheme == "http" || scheme == "https" || scheme == "sms" || (scheme == StoreScheme && !scheme.empty())) return Launch(address);
    Log(LogLevel::Warning, "the device opens no " + (scheme.empty() ? "address without a scheme" : scheme + " address"));
    return false;
}

void Device::OpenedBy(const std::string& link) {
    const std::string& last = Link;
    if (last == link) Link.Notify(); // The same link has been opened again.
    else Link = link;
}

} // namespace engine
