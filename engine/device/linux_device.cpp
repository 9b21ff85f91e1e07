// Answers for the device on a Linux desktop.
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

// Returns the best network that is up.
static Network FindNetwork() {
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces)) return Network::None;
    Network best = Network::None;
    bool hasLoopback = false;
    for (ifaddrs* interface = interfaces; interface; interface = interface->ifa_next) {
        if (!interface->ifa_addr || !(interface->ifa_flags & IFF_RUNNING)) continue;
        bool isModem = std::string_view(interface->ifa_name).starts_with("ww");
        if (interface->ifa_flags & IFF_LOOPBACK) hasLoopback = true;
        else best = std::max(best, isModem ? Network::Mobile : Network::Local);
    }
    freeifaddrs(interfaces);
    bool reachesOnlyItself = best == Network::None && hasLoopback;
    return reachesOnlyItself ? Network::Local : best; // The server may run on this machine.
}

// Writes the picture to the gallery, and a copy to the game's data. Returns the copy's path, or an empty text on failure.
static std::string WritePicture(std::string gallery, std::string data, std::string album, std::string name, std::string png) {
    std::optional<std::string> folder = JoinSafely(gallery, album), copy = JoinSafely(data, name);
    std::optional<std::string> picture = folder ? JoinSafely(*folder, name) : std::nullopt;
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

namespace {

class LinuxDevice : public Device {
    int FreeStorage() const override {
        long megabytes = FreeSpace(Stage::Settings().data) >> 20;
        return int(std::min(megabytes, long(INT32_MAX)));
    }

    Network GetNetwork() const override {
        if (Time::Real() < nextNetworkCheck) return network;
        nextNetworkCheck = Time::Real() + 1; // Callers ask in every step, so the answer is kept for a second.
        network = FindNetwork();
        return network;
    }

    void Vibrate() override {} // A desktop has no motor.

    void KeepAwake(bool awake) override {
        if (awake) SDL_DisableScreenSaver();
        else SDL_EnableScreenSaver();
    }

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
        std::string gallery = (home ? home : data) + "/Pictures";
        return OnWorker(WritePicture, gallery, data, album, name, png);
    }

    bool Has(std::string) const override { return true; } // A desktop program has all permissions of its user.

    Async<Permission> Ask(std::string) override { return Permission::Granted; }

    mutable Network network = Network::None;
    mutable double nextNetworkCheck = -1;
    std::string clipboard;
};

} // namespace

std::unique_ptr<Device> Device::Create() { return std::make_unique<LinuxDevice>(); }

} // namespace engine
