// The header of the lobby: the player's picture, name and level as well.
#pragma once
#include "game/shared_ui/hud/hud_values.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace game {

class ProfileImageControl;

class HUDMain : public HUDValues {
    COMPONENT(HUDMain)
  public:
    void SetLevel(long level);
    void SetNickName(const std::string& name);

  private:
    struct Progress {
        long level = 0, exp = 0, maxExp = 0;
        // Returns the progress to the next level, from 0 to 1.
        float Part() const;
    };

    static Progress Now();
    void OnWake() override;
    void OnEnable() override;
    void ShowPicture();
    void OnExp();
    Async<> FillGauge();
    void OpenProfile();

    Ref<ProfileImageControl> ProfileImage;
    Ref<Image> ExpGauge;
    Ref<Text> Level, NickName;
    Ref<Button> ProfileButton;
    float aniTime = 1;
    Progress shown;
    Routine filling;
};

} // namespace game
