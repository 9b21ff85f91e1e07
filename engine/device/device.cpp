/*
 * Passes only web, text message and store addresses on to the platform, and announces each link
 * that opens the game.
 */
#include "engine/device/device.h"
#include "engine/net/address.h"

namespace engine {

bool Device::Open(const std::string& address) {
    std::string scheme = Address::Parse(address).scheme;
    // The first test keeps an address without a scheme from matching an empty storeScheme.
    bool isStorePage = !scheme.empty() && scheme == storeScheme;
    if (scheme == "http" || scheme == "https" || scheme == "sms" || isStorePage) return Launch(address);
    Log(LogLevel::Warning, "the device opens no " + (scheme.empty() ? "address without a scheme" : scheme + " address"));
    return false;
}

void Device::OpenedBy(const std::string& newLink) {
    const std::string& lastLink = link;
    if (lastLink == newLink) link.Notify(); // Setting an equal value would notify nobody.
    else link = newLink;
}

} // namespace engine
