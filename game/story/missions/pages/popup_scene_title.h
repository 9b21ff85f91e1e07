// The title card of a story mission. Opening it begins an attempt; its next button starts the scene.
#pragma once
#include "game/media/music_guards.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {

struct AnotherTwoData;
struct MissionData;

class PopupSceneTitle : public Popup {
    POPUP(PopupSceneTitle)
  public:
    void Init();
    // A null mission changes nothing.
    void SetData(std::shared_ptr<const MissionData> mission);
    void SetData(std::shared_ptr<const AnotherTwoData> mission);
    // Returns to the map, except before the first story.
    void OnBackKeyPress() override;

  protected:
    void SetIcons(int kind);
    virtual void GoToScene();

    Ref<Text> _sceneName, _sceneNumber, _sceneTitle;
    Ref<Image> _background;
    Ref<Object> storyIcon, movieIcon;
    std::shared_ptr<const MissionData> _data;
    std::shared_ptr<const AnotherTwoData> _anotherTwoData;

  private:
    std::optional<MusicLowered> music;
};

} // namespace game
