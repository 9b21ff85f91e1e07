// A view of the desktop half: a layout from UI/Sdk/ that lies above the whole game until the player has made a choice.
#pragma once
#include "engine/core/stage.h"

namespace CorvaneS::Desktop {

class Panel : public engine::Component {
    COMPONENT(Panel)
  public:
    // Shows the layout of this name, which is also the name of its root object.
    static engine::Ref<Panel> Open(const std::string& name);
    // Shows a title and a text, and waits until the player has closed them.
    static engine::Async<> ShowMessage(std::string title, std::string text);
    // While a panel is open the back key belongs to it, and the game must ignore that key.
    static bool IsOpen();
    // Dismisses all panels that the back key could close. The others hold questions that the next player has to answer, too.
    static void DismissAll();

    void SetText(const char* path, std::string_view text) const;
    // Waits until the panel closes and returns the choice, which is empty if it was dismissed.
    engine::Async<std::string> Choice();
    // Closes the panel. Buttons call this from the layout: method="Choose" argument="agree".
    void Choose(std::string choice);

    // Whether the back key closes the panel.
    bool dismissible = true;

  private:
    void OnFrame() override;

    bool isFirstFrame = true;
    bool isClosed = false;
    engine::Event<std::string> chosen;
};

} // namespace CorvaneS::Desktop
