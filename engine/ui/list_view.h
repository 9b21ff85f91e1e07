// A list of any length that has only the rows on show. It asks its owner for the row at an index: one taken from a template
// of the list, or none. Taking a row ends the routines and tweens that its last filling started. What is bound stays, and
// binding again replaces: bind once, or at every filling.
#pragma once
#include "engine/ui/row_pool.h"
#include "engine/ui/row_sizes.h"
#include "engine/ui/scroll_view.h"

namespace engine {

class ListView : public ScrollView {
    COMPONENT(ListView)
  public:
    template <class C> void Bind(C* owner, Component* (C::*rowAt)(int)) { BindRows(owner, static_cast<RowGetter>(rowAt)); }

    void SetCount(int rows); // keeps the place, and fills the shown rows anew

    int GetCount() const { return count; }

    bool IsSetUp() const { return count >= 0; }

    void MoveTo(int row, float offset = 0); // it begins this far behind the frame's beginning
    Tween SlideTo(int row, float seconds, float offset = 0);
    void Refresh(); // fills the shown rows anew
    void Resized(int row); // the others move at once
    void Reset(); // as before the first count
    float GetHeight() const; // of all rows; those never shown count as the usual one

    template <class R> R* Take(const char* name) { return static_cast<R*>(Take(name, R::Type())); } // added, where the template has none

    Component* Take(const char* name); // a row of this template; for those that have no class of their own

    Ref<Object> ShownRow(int index) const; // none: not on show
    int FirstShown() const; // -1: none is
    int LastShown() const;
    std::vector<Ref<Object>> ShownRows() const; // in order
    float PlaceOf(int row) const; // of its beginning, from the frame's

    // Comes to rest with a row in the middle.
    void SnapTo(int row, bool atOnce = false); // -1: to the nearest
    Value<int> Nearest = -1; // to the middle; told after the first layout too
    Event<int> Rested;

    Axis axis = Axis::Y;
    float gap = 0;
    Edges padding;
    bool snaps = false;
    // With a value above 0, a snapping list turns pages: a drag that ends at this speed or faster moves on by one row,
    // and a slower one snaps to the nearest. With 0, the list snaps to the row to which its speed would carry it.
    float flickSpeed = 0;
    // The smoothing time of the snap, and the distance at which it counts as finished.
    float snapSeconds = 0.07f, snapEnd = 2;
    std::vector<Ref<Object>> templates; // asleep; a layout's <Template> elements

  private:
    using RowGetter = Component* (Component::*)(int);
    void BindRows(Ref<Component> owner, RowGetter getter);
    Component* Take(const char* name, const TypeInfo& type);
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnResize() override;
    Vec2 ContentSize() const override;
    void Moved() override;
    void Grabbed() override;
    void Released() override;

    void PopulateAndClamp(); // fills it, held between its ends
    void PopulateViewport(int from = -1); // what came into the frame, and takes back what left it
    Row RowFor(int index);
    void MeasureRow(Row& row); // its size
    void RecycleAllRows();
    void RecycleRowsOutOfView();
    void EstimateRowSize();
    void PublishOffset();
    bool DeferIfHidden();
    void CheckIdle() const;
    void Jump(int row, double to);
    void Slide(int row, float behind, double part);
    void ComeToRest();
    float ViewportLength() const;
    double StartOf(int row) const;
    double Total() const;
    double End() const; // the farthest place
    double SnapPlace(int row) const; // with this row in the middle
    int RowAtMiddle(double place) const;
    int RowAfterFlick(float speed) const;

    Ref<Component> owner;
    RowGetter getter = nullptr;
    RowSizes sizes; // each with the gap behind it
    RowPool pool;
    std::vector<Row> shown;
    Row taken; // by the getter, in the call that asks it
    int count = -1, asked = -1, snapRow = -1;
    double place = 0; // the offset along the list, finer than the view's own: rows must not shake far from the start
    double slidden = 0;

    struct Due { // a place asked for while it is hidden
        int row = -1;
        float behind = 0;
        bool isSnap = false;
    } due;

    bool filling = false, stale = false, resting = false, isGuessed = false;
};

} // namespace engine
