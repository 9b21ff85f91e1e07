// The loading screen: a tip, a member and a background, another each time it is shown.
#pragma once
#include "engine/core/component.h"
#include <string>

namespace engine {
class Text;
class Image;
} // namespace engine

namespace game {
using namespace engine;

class LoadingUI : public Component {
    COMPONENT(LoadingUI)
  private:
    void OnEnable() override;
    void OnDisable() override;
    void Show(Ref<Image> image, long resource);

    Ref<Text> ToolTipTitle, ToolTip;
    Ref<Image> LoadingBG, MemberImg;
    // The keys of the shown pictures in the asset service's dynamic pool.
    std::vector<std::string> shown;
};

} // namespace game
