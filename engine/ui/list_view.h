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

    // Sets the number of rows, keeps the scroll position, and refills the visible rows.
    void SetCount(int rows);

    int GetCount() const { return count; }

    bool IsSetUp() const { return count >= 0; }

    // Scrolls so that the row begins this far behind the viewport's leading edge.
    void MoveTo(int row, float offset = 0);
    Tween SlideTo(int row, float seconds, float offset = 0);
    // Refills the visible rows.
    void Refresh();
    // Measures a visible row again. The other rows move at once.
    void Resized(int row);
    // Returns the list to its state before the first SetCount.
    void Reset();
    // Returns the length of all rows. Rows that were never shown count with the estimated size.
    float GetHeight() const;

    // Takes a row of this template. The component is added if the template has none.
    template <class R> R* Take(const char* name) { return static_cast<R*>(Take(name, R::Type())); }

    // Takes a row of this template, for rows that have no class of their own.
    Component* Take(const char* name);

    // Returns the row at this index, or null if it is not visible.
    Ref<Object> ShownRow(int index) const;
    // Returns the index of the first visible row, or -1.
    int FirstShown() const;
    int LastShown() const;
    // Returns the visible rows in order.
    std::vector<Ref<Object>> ShownRows() const;
    // Returns the distance from the viewport's leading edge to the row's, in canvas units. It is negative once that edge has scrolled out.
    float PlaceOf(int row) const;

    // Comes to rest with a row in the middle.

    // Snaps to this row; -1 snaps to the nearest.
    void SnapTo(int row, bool atOnce = false);
    // Holds the row nearest to the middle. It also notifies after the first layout.
    Value<int> Nearest = -1;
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
    // Holds the layout's <Template> elements, which are never awake.
    std::vector<Ref<Object>> templates;
    // Holds the file and line of each template, for messages.
    std::vector<std::string> templateSources;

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

    void PopulateAndClamp(); // Fills the viewport, and keeps the offset between the list's ends.
    void PopulateViewport(int from = -1); // Takes the rows that came into view, and recycles those that left it.
    Row RowFor(int index);
    void LogOnce(const std::string& mistake);
    void MeasureRow(Row& row);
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
    double End() const; // Returns the largest offset.
    double SnapPlace(int row) const; // Returns the offset that has this row in the middle.
    int RowAtMiddle(double place) const;
    int RowAfterFlick(float speed) const;

    Ref<Component> owner;
    RowGetter getter = nullptr;
    RowSizes sizes; // Each includes the gap behind the row.
    RowPool pool;
    std::vector<Row> shown;
    std::vector<std::string> loggedMistakes;
    Row taken; // The getter has taken this row from the pool, during its call.
    int count = -1, asked = -1, snapRow = -1;
    double place = 0; // This is more precise than the view's own offset, or rows would shake far from the start.
    double slidden = 0;

    struct Due { // This is the position that was asked for while the list was hidden.
        int row = -1;
        float behind = 0;
        bool isSnap = false;
    } due;

    bool filling = false, stale = false, resting = false, isGuessed = false;
};

} // namespace engine
