// A list of choices that opens below its button.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"

namespace engine {

class Dropdown : public Control {
    COMPONENT(Dropdown)
  public:
    void SetOptions(std::vector<std::string> options); // keeps the choice, where it still is one
    void Select(int index);
    void Open();
    void Close();

    bool IsOpen() const { return bool(list); }

    Value<int> Selected = 0;

    std::vector<std::string> options;
    Ref<class Text> label;
    Ref<Object> row; // the template of a choice: a button with a text; hidden
    float rowHeight = 96;
    int rowsShown = 6;

  private:
    void OnWake() override;
    void OnDisable() override;
    void OnTap() override;
    void Show();
    Component* RowAt(int index);
    Ref<Object> cover; // all over the screen: a tap beside the list closes it
    Ref<class ListView> list;
};

} // namespace engine
