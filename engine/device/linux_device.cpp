// A desktop in the place of a phone.
#include "engine/core/worker.h"
#include "engine/data/files.h"
#include "engine/device/device.h"
#include <SDL.h>
#include <cstdlib>
#include <filesystem>
#include <ifaddrs.h>
#include <net/if.h>
#include <spawn.h>
#include <sys/wait.h>

namespace engine {

namespace {

std::string KeepPicture(std::string gallery, std::string data, std::string album, std::string name, std::string png) {
    auto folder = JoinSafely(gallery, album), copy = JoinSafely(data, name);
    auto picture = folder ? JoinSafely(*folder, name) : std::nullopt;
    if (!picture || !copy) return "";
    try {
        WriteFile(*picture, png);
        WriteFile(*copy, png);
        return *copy;
    } catch (const FileError& failure) {
        Log(LogLevel::Warning, failure.what());
        return "";
    }
}

class LinuxDevice : public Device {
    int FreeStorage() const override { return int(std::min(FreeSpace(Stage::Settings().data) >> 20, long(INT32_MAX))); }

    Network GetNetwork() const override {
        if (Time::Real() < lookAgain) return network;
        lookAgain = Time::Real() + 1; // Callers ask in every step, so the answer is kept for a second.
        network = Network::None;
        bool reachesItself = false;
        ifaddrs* all = nullptr;
        if (getifaddrs(&all)) return network;
        for (ifaddrs* one = all; one; one = one->ifa_next) {
            if (!one->ifa_addr || !(one->ifa_flags & IFF_RUNNING)) continue;
            bool isModem = std::string_view(one->ifa_name).starts_with("ww");
            if (one->ifa_flags & IFF_LOOPBACK) reachesItself = true;
            else network = std::max(network, isModem ? Network::Mobile : Network::Local);
        }
        freeifaddrs(all);
        if (network == Network::None && reachesItself) network = Network::Local; // The server may run on this machine.
        return network;
    }

    void Vibrate() override {} // A desktop has no motor.

    void KeepAwake(bool awake) override { awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

    void ShowMouse(bool shown) override { SDL_ShowCursor(shown); }

    std::string Clipboard() const override {
        if (!SDL_WasInit(SDL_INIT_VIDEO)) return clipboard;
        char* text = SDL_GetClipboardText();
        std::string copy = text ? text : "";
        SDL_free(text);
        return copy;
    }

    void SetClipboard(std::string text) override {
        if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
        clipboard = std::move(text);
    }

    // No shell reads the address, and the opened program outlives the game.
    bool Launch(const std::string& address) override {
        const char* arguments[] = {"setsid", "--fork", "xdg-open", address.c_str(), nullptr};
        pid_t opener = 0;
        int status = posix_spawnp(&opener, arguments[0], nullptr, nullptr, const_cast<char**>(arguments), environ);
        if (!status) waitpid(opener, &status, 0);
        if (status) Log(LogLevel::Warning, "the desktop opens no addresses");
        return !status;
    }

    void OpenSettings() override { Log(LogLevel::Info, "a desktop has no settings page for a game"); }

    // A desktop has no share sheet, so the file opens in its viewer.
    void Share(std::string file, std::string text) override {
        SetClipboard(std::move(text));
        if (FileLength(file) >= 0) Launch(std::filesystem::absolute(file));
    }

    Async<std::string> SavePicture(std::string album, std::string name, std::string png) override {
        const std::string& data = Stage::Settings().data;
        const char* home = std::getenv("HOME");
        return OnWorker(KeepPicture, home ? std::string(home) + "/Pictures" : data + "/Pictures", data, album, name, png);
    }

    bool Has(std::string) const override { return true; } // A desktop program has all permissions of its user.

    Async<Permission> Ask(std::string) override { return Permission::Granted; }

    mutable Network network = Network::None;
    mutable double lookAgain = -1;
    std::string clipboard;
};

} // namespace

std::unique_ptr<Device> Device::Create() { return std::make_unique<LinuxDevice>(); }

} // namespace engine
