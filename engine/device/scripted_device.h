// A device whose answers a test sets. It records what it was asked to do.
#pragma once
#include "engine/device/device.h"
#include <set>

namespace engine {

// Install it with `Stage::Use<Device>(std::make_unique<ScriptedDevice>());`
class ScriptedDevice : public Device {
  public:
    int Megabytes = 100000;
    Network Reached = Network::Local;
    std::set<std::string> Permissions;
    // Answers a request for a permission that is not granted yet. The answer comes in the next frame.
    Permission Answer = Permission::Granted;
    std::string Copied;
    // Records the calls, such as "open https://..." and "vibrate".
    std::vector<std::string> Calls;

  private:
    int FreeStorage() const override { return Megabytes; }

    Network GetNetwork() const override { return Reached; }

    void Vibrate() override { Calls.push_back("vibrate"); }

    void KeepAwake(bool awake) override { Calls.push_back(awake ? "keep awake" : "may sleep"); }

    void ShowMouse(bool shown) override { Calls.push_back(shown ? "show the mouse" : "hide the mouse"); }

    std::string Clipboard() const override { return Copied; }

    void SetClipboard(std::string text) override { Copied = std::move(text); }

    bool Launch(const std::string& address) override {
        Calls.push_back("open " + address);
        return true;
    }

    void OpenSettings() override { Calls.push_back("settings"); }

    void Share(std::string file, std::string) override { Calls.push_back("share " + file); }

    Async<std::string> SavePicture(std::string album, std::string name, std::string png) override;

    bool Has(std::string permission) const override { return Permissions.contains(permission); }

    Async<Permission> Ask(std::string permission) override;
};

} // namespace engine
