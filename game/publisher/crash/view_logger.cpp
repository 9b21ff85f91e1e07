/*
 * Notices changes of the scene, content, mission and popup and hands them to subscribers as
 * events. Contents and the views named through ChangeView arrive by binding, while the scene,
 * mission and popup are polled in each fixed step. Contents, missions and named views share one
 * trail, contentName, so each is announced as following the last of them. ViewLogToCorvane
 * subscribes and turns the events into breadcrumbs.
 */
#include "game/publisher/crash/view_logger.h"
#include "engine/text/format.h"
#include "game/app/core/director.h"
#include "game/common/singleton.h"
#include "game/data/shared_parameter.h"
#include "game/publisher/crash_report.h"
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {

DESCRIBE(ViewLogger, Component);
DESCRIBE(ViewLogToCorvane, Component);
DESCRIBE(ViewLogToConsole, Component);

namespace {

struct ViewLog : Singleton<ViewLog, Forgets::Nothing> {
    // Held by pointer, so that OnDestroy can drop all subscriptions at once by replacing the
    // object.
    std::unique_ptr<ViewLogger::Events> events = std::make_unique<ViewLogger::Events>();
    Event<std::string> currentView;
};

} // namespace

template <class Enum> static std::string NameOrNumber(Enum value) {
    std::string name = NameOf(NamesOf(value), long(value));
    return name.empty() ? std::to_string(long(value)) : name;
}

// The first name is only stored. Names are not compared here, so the same one given twice is
// announced as a change from it to itself.
static void Announce(const Event<ViewChange>& event, std::optional<std::string>& last, const std::string& name) {
    if (std::optional<std::string> previous = std::exchange(last, name)) event({*previous, name});
}

// Stores the value and returns whether an earlier one was different.
template <class T> static bool HasChanged(std::optional<T>& last, const T& value) {
    std::optional<T> previous = std::exchange(last, value);
    return previous && *previous != value;
}

const ViewLogger::Events& ViewLogger::GetEvents() { return *ViewLog::Instance().events; }

void ViewLogger::ChangeView(std::string viewName) { ViewLog::Instance().currentView(std::move(viewName)); }

void ViewLogger::OnStart() {
    CSharedParameter::Instance().CurrentContents.BindChanges(this, [this](CONTENTS_TYPE now) { OnContentName(NameOrNumber(now)); });
    ViewLog::Instance().currentView.Bind(this, &Self::OnContentName);
}

void ViewLogger::OnFixed() {
    WatchScene();
    WatchMission();
    WatchPopup();
}

// This ends the life of what GetEvents has returned before, so callers must fetch the reference
// anew and not keep it.
void ViewLogger::OnDestroy() { ViewLog::Instance().events = std::make_unique<Events>(); }

void ViewLogger::WatchScene() {
    int id = CDirector::GetCurrentSceneID();
    // The id is stored before the checks, so a negative one is remembered but not announced.
    if (std::exchange(sceneId, id) == id || id < 0) return;
    Announce(GetEvents().onChangeScene, sceneName, NameOrNumber(CSceneNames(id)));
}

void ViewLogger::WatchMission() {
    std::shared_ptr<const MissionData> inPlay = MissionInPlay();
    // The pointers are compared, so a new object counts as a new mission. The end of a mission, a
    // null pointer, is remembered in silence, and a mission already in play at the first step is
    // not reported.
    if (HasChanged(mission, inPlay) && inPlay) OnContentName(TitleOf(*inPlay));
}

void ViewLogger::WatchPopup() {
    POPUP_TYPE loaded = CPopupManager::Instance().LoadedPopup;
    if (HasChanged(popup, loaded)) GetEvents().onShowPopup(loaded);
}

void ViewLogger::OnContentName(std::string name) { Announce(GetEvents().onChangeContentScene, contentName, name); }

void ViewLogToCorvane::OnEnable() {
    const ViewLogger::Events& events = ViewLogger::GetEvents();
    events.onChangeScene.Bind(this, [](const ViewChange& change) {
        CCorvaneCrashReport::LeaveBreadcrumb(Format("[Change Scnene] {0} -> {1}", change.prev, change.current));
    });
    events.onChangeContentScene.Bind(this, [](const ViewChange& change) {
        CCorvaneCrashReport::LeaveBreadcrumb(Format("[Change Content] {0} -> {1}", change.prev, change.current));
    });
    events.onShowPopup.Bind(this, [](POPUP_TYPE type) { CCorvaneCrashReport::LeaveBreadcrumb("[Show Popup] " + NameOrNumber(type)); });
}

void ViewLogToCorvane::OnDisable() {
    const ViewLogger::Events& events = ViewLogger::GetEvents();
    events.onChangeScene.Unbind(this);
    events.onChangeContentScene.Unbind(this);
    events.onShowPopup.Unbind(this);
}

} // namespace game
