// A device whose answers a test sets. It records what it was asked to do.
#pragma once
#include "engine/device/device.h"
#include <set>

namespace engine {

// Install it with `Stage::Use<Device>(std::make_unique<ScriptedDevice>());`
class ScriptedDevice : public Device {
  public:
    int megabytes = 100000;
    Network reached = Network::Local;
    std::set<std::string> permissions;
    // Answers a request for a permission that is not granted yet. The answer comes in the next frame.
    Permission answer = Permission::Granted;
    std::string copied;
    // Records the calls, such as "open https://..." and "vibrate".
    std::vector<std::string> calls;

  private:
    int FreeStorage() const override { return megabytes; }

    Network GetNetwork() const override { return reached; }

    void Vibrate() override { calls.push_back("vibrate"); }

    void KeepAwake(bool awake) override { calls.push_back(awake ? "keep awake" : "may sleep"); }

    void ShowMouse(bool shown) override { calls.push_back(shown ? "show the mouse" : "hide the mouse"); }

    std::string Clipboard() const override { return copied; }

    void SetClipboard(std::string text) override { copied = std::move(text); }

    bool Launch(const std::string& address) override {
        calls.push_back("open " + address);
        return true;
    }

    void OpenSettings() override { calls.push_back("settings"); }

    void Share(std::string file, std::string) override { calls.push_back("share " + file); }

    Async<std::string> SavePicture(std::string album, std::string name, std::string png) override;

    bool Has(std::string permission) const override { return permissions.contains(permission); }

    Async<Permission> Ask(std::string permission) override;
};

} // namespace engine
