// The layers on which a story shows its portraits, pictures and panels: the children "Background", "Character" and "Screen".
#pragma once
#include "game/scenario/narvo/stage/portrait_controller.h"

namespace game::Narvo {

class Stage : public PortraitController {
    COMPONENT(Stage)
  public:
    // Returns the stages that are enabled.
    static const std::vector<Ref<Stage>>& ActiveStages();
    // Returns the first of them, or null.
    static Ref<Stage> GetActiveStage();
    // Returns the object at this path below the active stage, or null.
    static Ref<Object> FindOnActiveStage(std::string_view path);

    // Returns the position of that name, ignoring case, or null.
    Ref<Object> GetPosition(std::string_view name) const;
    // Returns the parent of the portraits.
    Ref<Object> PortraitHolder() const;
    // Fades the portraits and the say dialog out, then removes the portraits and the popup images.
    void PlayOverLap(float seconds);

    static constexpr const char* PopupHolderPath = "Screen/SafeArea/PopupImage";

    Ref<Canvas> portraitCanvas, ScreenCanvas;
    bool dimPortraits = false;
    Color dimColor{0x808080};
    float fadeDuration = 0.5f, moveDuration = 1;
    Ease fadeEaseType = Ease::Linear;
    Vec2 shiftOffset;
    Ref<Object> defaultPosition;
    std::vector<Ref<Object>> positions;
    std::vector<Ref<Character>> charactersOnStage;

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnStart() override;
    void ClearStage();
};

} // namespace game::Narvo
