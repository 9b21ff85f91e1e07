// Watches what the player sees, so that a crash report can show the way that led to it.
#pragma once
#include "engine/core/stage.h"
#include <optional>

namespace game {
using namespace engine;

enum class POPUP_TYPE;
struct MissionData;

struct ViewChange {
    std::string prev, current;
};

// Announces every change of the scene, the content and the popup that was loaded last. The first of each announces nothing.
class ViewLogger : public Component {
    COMPONENT(ViewLogger)
  public:
    struct Events {
        Event<ViewChange> onChangeScene, onChangeContentScene;
        Event<POPUP_TYPE> onShowPopup;
    };

    // Anyone may subscribe, also before there is a logger. Its destruction removes all subscribers.
    static const Events& GetEvents();

    // Reports a view that is neither a scene, a content nor a mission.
    static void ChangeView(std::string viewName);

  private:
    // These two are defined in wiring/publisher/view_logger.cpp.
    static std::shared_ptr<const MissionData> MissionInPlay();
    static std::string TitleOf(const MissionData& mission);

    void OnStart() override;
    void OnFixed() override;
    void OnDestroy() override;
    void WatchScene();
    void WatchMission();
    void WatchPopup();
    void OnContentName(std::string name);

    // What the last step has read; absent before the first.
    std::optional<int> sceneId;
    std::optional<std::shared_ptr<const MissionData>> mission;
    std::optional<POPUP_TYPE> popup;
    std::optional<std::string> sceneName, contentName;
};

// Turns the changes into breadcrumbs while it is enabled.
class ViewLogToCorvane : public Component {
    COMPONENT(ViewLogToCorvane)
    void OnEnable() override;
    void OnDisable() override;
};

// Adds nothing; it marks the place for a listener that writes to the console.
class ViewLogToConsole : public Component {
    COMPONENT(ViewLogToConsole)
};

} // namespace game
