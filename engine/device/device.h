// What the game asks of the device around it. A desktop answers as well as it can; in tests a ScriptedDevice does.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"
#include <string>

namespace engine {

enum class Network { None, Mobile, Local };
enum class Permission { Granted, Denied, DeniedForGood };

struct ScreenRotation { // what the game allows; the window follows as far as it can turn

    enum Orientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, Auto } Now = Portrait;

    bool ToLandscapeLeft = false, ToLandscapeRight = false, ToPortrait = true, ToPortraitUpsideDown = false; // where Auto may turn to
};

class Device : public Singleton<Device> {
  public:
    static std::unique_ptr<Device> Create();

    virtual int FreeStorage() const = 0; // in whole megabytes of 1024 x 1024 bytes
    virtual Network GetNetwork() const = 0;
    virtual void Vibrate() = 0;
    virtual void KeepAwake(bool awake) = 0; // the screen neither dims nor sleeps
    virtual void ShowMouse(bool shown) = 0;
    ScreenRotation Rotation;

    virtual std::string Clipboard() const = 0;
    virtual void SetClipboard(std::string text) = 0;
    // The game was installed from a store or as an ad-hoc build, and is no developer's own.
    bool IsDistributedBuild = false;
    std::string StoreScheme = "market";
    bool Open(const std::string& address); // outside the game: a web page, a text message, a page of the store; false: none of these
    virtual void OpenSettings() = 0; // the system's page about this game
    virtual void Share(std::string file, std::string text) = 0;
    // To the gallery. Gives the path of a copy that the game may show and delete; "": not saved.
    virtual Async<std::string> SavePicture(std::string album, std::string name, std::string png) = 0;

    virtual bool Has(std::string permission) const = 0;
    virtual Async<Permission> Ask(std::string permission) = 0;

    Value<std::string> Link; // that opened the game, or called it back, last; none: ""
    void OpenedBy(const std::string& link);

  protected:
    virtual bool Launch(const std::string& address) = 0;
};

} // namespace engine
