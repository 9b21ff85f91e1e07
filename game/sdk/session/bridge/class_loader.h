// Chooses what stands behind each facade of the SDK.
#pragma once
#include "engine/core/stage.h"
#include <map>

namespace CorvaneS::Internal {

struct Feature;

enum class Platform {
    // The native half is the one in game/sdk/desktop/.
    Desktop,
    // The device, or a test, provides the bridge classes.
    Android,
    // There is no native half, so the fallbacks do nothing and never answer.
    Other,
};

// What a facade learns about its native half at first use.
struct Implementation {
    bool IsNative = false;
    std::string VERSION;
    std::map<std::string_view, int> Constants;
};

class ClassLoader : public engine::Singleton<ClassLoader> {
  public:
    // Sets the platform for the features that have not been used yet. The default is Desktop.
    static void SetPlatform(Platform platform) { Instance().platform = platform; }

    static Platform GetPlatform() { return Instance().platform; }

    // Returns the feature's implementation, which is chosen at the first call and then kept.
    static const Implementation& GetTargetClass(const Feature& feature);
    // Asks the native half whether it has an optional kit.
    static bool ContainsKit(std::string className);

  private:
    bool PrepareNativeHalf() const;
    Implementation Choose(const Feature& feature) const;

    Platform platform = Platform::Desktop;
    std::map<const Feature*, Implementation> chosen;
};

} // namespace CorvaneS::Internal
