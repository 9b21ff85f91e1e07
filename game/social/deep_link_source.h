// Where the links come from that have opened the game.
#pragma once
#include <memory>
#include <string>

namespace game {

class IDeepLinkManager {
  public:
    // Returns the platform's source, or null if it has none.
    static std::unique_ptr<IDeepLinkManager> Create();
    virtual ~IDeepLinkManager() = default;

    // Returns the query of the pending link for this host, without the "?". It is empty if no link is pending.
    virtual std::string GetDeepLink(const std::string& host) = 0;
};

// Reads the native link store, which forgets a link once it has returned it. The desktop provides the same class.
class DeepLinkManagerAndroid : public IDeepLinkManager {
  public:
    std::string GetDeepLink(const std::string& host) override;
};

} // namespace game
