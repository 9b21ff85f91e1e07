// What the screens of all story maps share: MapScreenBase is the content's root, and MapControlBase the root of its map.
#pragma once
#include "engine/core/component.h"
#include "game/app/navigation/canvas_manager.h"

namespace game {

class MapBottomUIControl;

class MapControlBase : public Component {
    COMPONENT(MapControlBase)
  public:
    // Hands the contents that are already open to the bottom bar.
    void CheckAlreadyOpenedContent();
    // Lets the bottom bar play the opening effects that it owes.
    void CheckWillOpenContent();
    // Returns whether the bottom bar's menu is open, and closes it if asked to.
    bool DisableMapBottomUI(bool close);
    Ref<MapBottomUIControl> GetBottomUIControl() const;
    // Loads the plays of the shown chapter's missions again, and shows them.
    Async<> RenewPlays();

  protected:
    // Goes on to the card mission that the map has been asked to open, and returns whether there is one. Any other mission is reached by
    // its marker. `Missions` is the mission manager of the map's story.
    template <class Missions> bool OpenPendingMission() {
        auto pending = Missions::TakePendingMission();
        if (!pending || !pending->IsCardMission()) return false;
        missionMove = MoveToMission(pending->Index);
        return true;
    }

    // Waits until the navigation has finished its arrival on the map.
    static Async<> AfterArrival();
    // Opens the pages of a card mission. The second season's map overrides it.
    virtual void OpenMissionPages(long mission);
    virtual Async<> ReloadPlays();

    Ref<Object> BottomUI;

  private:
    // Hides the map once the player has arrived, and opens the mission's pages.
    Async<> MoveToMission(long mission);

    Routine missionMove;
};

class MapScreenBase : public ICanvasManager {
    COMPONENT(MapScreenBase)
  public:
    void Initialize() override {}

    // Destroys the map. The next Initialize builds it again.
    virtual void Release();

    Ref<Object> GetMapControlObj() const { return MapGameObject; }

  protected:
    // Shows the map in place of any other story's. It is built from the template if there is none.
    void ShowMap(const char* templatePath);
    // Shows or hides these children of the map. Missing ones are skipped.
    void ShowMapParts(std::initializer_list<const char*> paths, bool show);
    // Lets what a story scene has given fly to the header, since a scene has no result page. Popups go first.
    Async<> ShowSceneReward();
    // Returns whether a map exists whose bottom menu is open, and closes that if asked to.
    bool IsBottomMenuOpen(bool close) const;

    void OnDestroy() override { Release(); }

    Ref<Object> safeArea, MapGameObject;

  private:
    void OnWake() override;
    void OnDataExpired();
    // Does nothing while a mission's pages or another content have taken the map's place. The next arrival on the map catches up on it.
    void RenewExpiredPlays();
    void CloseOtherMaps();

    bool havePlaysExpired = false;
};

} // namespace game
