// What appears by itself, by how things stand: for layouts.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"
#include <string>

namespace engine {
class Image;
class ScrollView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class ActiveObjectByButtonPress : public Component { // shows one object while another is pressed
    COMPONENT(ActiveObjectByButtonPress)
  private:
    void OnWake() override;
    void OnDisable() override;
    Ref<Object> shown;
};

class CoppaButtonUIControl : public Component { // there for adults only
    COMPONENT(CoppaButtonUIControl)
  private:
    void OnWake() override;
};

class ToggleScrollGradationImage : public Component { // shades the end of a list that is longer than its frame
    COMPONENT(ToggleScrollGradationImage)
  private:
    void OnFrame() override;
    Ref<ScrollView> scroll;
    Ref<Image> gradation;
};

class AutoReSize : public Component { // grows on screens that are taller than the usual one, to reach their ends
    COMPONENT(AutoReSize)
  private:
    void OnWake() override;
    void OnEnable() override;
    Vec3 _oldScale;
};

class NickNameTextControl : public Component { // writes the player's name into its text
    COMPONENT(NickNameTextControl)
  private:
    void OnWake() override;
};

class ChangeToImageByCountry : public Component { // a picture with words in it, in the player's language
    COMPONENT(ChangeToImageByCountry)
  private:
    void OnWake() override;
    std::string DefaultSpriteName, PackerPath; // "Title" stands for "Title_KR" and so on
};

} // namespace game
