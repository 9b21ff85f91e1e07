// A list of any length that has only the rows on show. It asks its owner for the row at an index: one taken from a template
// of the list, or none. Taking a row ends the routines and tweens that its last filling started. What is bound stays, and
// binding again replaces: bind once, or at every filling.
#pragma once
#include "engine/ui/scroll_view.h"

namespace engine {

class ListView : public ScrollView {
    COMPONENT(ListView)
  public:
    template <class C> void Bind(C* owner, Component* (C::*rowAt)(int)) { Set(owner, static_cast<RowAt>(rowAt)); }
    void SetCount(int rows);              // keeps the place, and fills the shown rows anew
    int GetCount() const { return count; }
    bool IsSetUp() const { return count >= 0; }
    void MoveTo(int row, float offset = 0);
    Tween SlideTo(int row, float seconds, float offset = 0);
    void Refresh();                       // fills the shown rows anew
    void Resized(int row);                // the others move at once
    void Reset();                         // as before the first count
    float GetHeight() const;              // of all rows

    template <class R> R* Take(const char* name) { return static_cast<R*>(Take(name, R::Type())); }
    Component* Take(const char* name);    // a row of this template; for those that have no class of their own

    Ref<Object> ShownRow(int index) const; // none: not on show
    int FirstShown() const;
    int LastShown() const;
    std::vector<Ref<Object>> ShownRows() const; // in order

    // Comes to rest with a row in the middle.
    void SnapTo(int row, bool atOnce = false);
    Value<int> Nearest = -1;              // to the middle; told after the first layout too
    Event<int> Rested;

    Axis axis = Axis::Y;
    float gap = 0;
    Edges padding;
    bool snaps = false;
    std::vector<Ref<Object>> templates;   // asleep; a layout's <Template> elements

  private:
    using RowAt = Component* (Component::*)(int);
    void Set(Ref<Component> owner, RowAt rowAt);
    Component* Take(const char* name, const TypeInfo& type);
    struct Rows;
    std::unique_ptr<Rows> rows;
    int count = -1;
};

} // namespace engine
