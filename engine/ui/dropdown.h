// A button that opens a list of options.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"

namespace engine {

class Dropdown : public Control {
    COMPONENT(Dropdown)
  public:
    // Replaces the options, and keeps the selection if it is still valid.
    void SetOptions(std::vector<std::string> options);
    void Select(int index);
    void Open();
    void Close();

    bool IsOpen() const { return bool(list); }

    Value<int> selected = 0;

    std::vector<std::string> options;
    Ref<class Text> label;
    // The hidden template of an option: a button with a text.
    Ref<Object> row;
    // The hidden template of what lies behind the open list, a little larger than that; null for none.
    Ref<Object> ground;
    float rowHeight = 96;
    int rowsShown = 6;
    // The name of the sound of a tap, which is passed to the game.
    std::string sound;

  private:
    void OnWake() override;
    void OnDisable() override;
    void OnTap() override;
    // The back key closes an open list, and then does not reach the screen below.
    void OnKey(Key key) override;
    // Shows the selected option in the label.
    void UpdateLabel();
    void OpenCover();
    // Adds the frame of the list to the cover: below the button, or above it if there is no room below.
    Ref<Object> AddListFrame();
    void AddGround(const Object& frame);
    Component* RowAt(int index);
    // Covers the screen while the list is open, so that a tap beside the list closes it.
    Ref<Object> cover;
    Ref<class ListView> list;
};

} // namespace engine
