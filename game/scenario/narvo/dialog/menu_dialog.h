// The choices of a story: a fixed set of buttons, which options fill in order.
#pragma once
#include "game/common/singleton.h"
#include "game/scenario/narvo/script/lua_environment.h"
#include <random>

namespace engine {
class Button;
class Slider;
} // namespace engine

namespace game::Narvo {

class Block;
class MenuDialog;

class MenuSignals : public Singleton<MenuSignals, Forgets::Nothing> {
  public:
    static void DoMenuStart(Ref<MenuDialog> menu);
    static void DoMenuEnd(Ref<MenuDialog> menu);

    Event<Ref<MenuDialog>> OnMenuStart, OnMenuEnd;
};

class MenuDialog : public Component {
    COMPONENT(MenuDialog)
  public:
    // Returns the dialog in use, or null if none has been chosen yet.
    static Ref<MenuDialog> ActiveMenuDialog();
    static void SetActiveMenuDialog(Ref<MenuDialog> dialog);
    // Returns the active dialog, else one of the scene, else a new one. It is null only if the template is missing too.
    static Ref<MenuDialog> GetMenuDialog();

    // Shows or hides the background with the dialog.
    void SetActive(bool state);

    bool IsActive() const { return GetObject().IsActive(); }

    int DisplayedOptionsCount() const;

    // Both return false if every button is taken. A hidden option uses up its button.
    bool AddOption(const std::string& text, bool interactable, bool hideOption, Ref<Block> targetBlock);
    bool AddOption(const std::string& text, bool interactable, Ref<LuaEnvironment> environment, const LuaValue& function);
    // Without a slider in the dialog, no timer runs.
    void ShowTimer(float duration, Ref<Block> targetBlock);
    Async<> ShowTimer(float duration, Ref<LuaEnvironment> environment, LuaValue function);
    void Shuffle(std::mt19937& random);
    // Removes all options and stops the timer.
    void Clear();
    void HideSayDialog() const;

    bool autoSelectFirstButton = false;

  private:
    void OnWake() override;
    bool AddOption(const std::string& text, bool interactable, bool hideOption, std::function<void()> action);
    void Choose(size_t index);
    Async<> WaitForTimeout(float duration, std::function<void()> action);
    Async<> CallLuaClosure(Ref<LuaEnvironment> environment, LuaValue function);

    std::vector<Ref<Button>> cachedButtons;
    Ref<Slider> cachedSlider;
    Ref<Object> goBG;
    // What each used button does. Their number is the index of the next option.
    std::vector<std::function<void()>> actions;
    Routine timer;
};

} // namespace game::Narvo
