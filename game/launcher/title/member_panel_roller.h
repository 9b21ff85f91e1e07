// The title's two picture panels, which cross-fade through the members' pictures in random order.
#pragma once
#include "engine/core/component.h"
#include "engine/render/sprite.h"

namespace engine {
class Image;
}

namespace game {
using namespace engine;

class MemberPanelRoller : public Component {
    COMPONENT(MemberPanelRoller)
  public:
    static constexpr int MEMBER_PANEL_COUNT = 8;

    // Loads and shuffles the pictures, and shows the first. With fewer than two, nothing fades.
    void StartRolling();
    // Makes the next picture the current one, as the end of a cross-fade does, and schedules the next cross-fade.
    void ChangeMemberPanelStatus();
    void StopCrossFade();
    // Stops, and lets go of all pictures.
    void Release();

  private:
    // Goes on from the current picture, since hiding the title for the intro ends a cross-fade half-way.
    void OnEnable() override;
    Async<> CrossFadeMemberPanel();
    void ShowCurrentAndNext();

    Ref<Image> FirstMemberPanel, SecondMemberPanel;
    // How long a picture stays and how long a cross-fade takes, in seconds.
    float memberPanel_RollingTime = 4, memberPanel_FadeTime = 1;

    std::vector<Sprite> member_panel_image_list;
    std::size_t memberPanelIndex = 0;
    Ref<Image> currentPanel, nextPanel;
    bool isCrossFading = false;
    Routine member_panel_coroutine;
};

} // namespace game
