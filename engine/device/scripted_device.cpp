#include "engine/device/scripted_device.h"
#include "engine/data/files.h"

namespace engine {

Async<std::string> ScriptedDevice::SavePicture(std::string album, std::string name, std::string png) {
    calls.push_back("save " + album + "/" + name);
    std::string copy = Stage::Settings().data + "/" + name;
    try {
        WriteFile(copy, png);
    } catch (const FileError&) { // As on a real device, a full disk is no exception but an empty path.
        return std::string();
    }
    return copy;
}

Async<Permission> ScriptedDevice::Ask(std::string permission) {
    calls.push_back("ask " + permission);
    co_await NextFrame();
    if (answer == Permission::Granted) permissions.insert(permission);
    co_return answer;
}

} // namespace engine
