// A list of choices that opens below its button.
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

    Value<int> Selected = 0;

    std::vector<std::string> options;
    Ref<class Text> label;
    // This is the hidden template of an option: a button with a text.
    Ref<Object> row;
    float rowHeight = 96;
    int rowsShown = 6;

  private:
    void OnWake() override;
    void OnDisable() override;
    void OnTap() override;
    void Show();
    Component* RowAt(int index);
    // This covers the screen, so that a tap beside the list closes it.
    Ref<Object> cover;
    Ref<class ListView> list;
};

} // namespace engine
