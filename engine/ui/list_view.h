// A virtualised list of any length: only the visible rows exist. The list asks its owner for the row at an index, and the owner
// takes one from a template and fills it, or returns null for an empty row. Taking a row ends the routines and tweens that its last
// filling started. Handlers stay bound, and binding again replaces them, so they may be bound once or at every filling.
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

    // Scrolls so that the row begins this far after the viewport's leading edge.
    void MoveTo(int row, float inset = 0);
    // Does the same over some time.
    Tween SlideTo(int row, float seconds, float inset = 0);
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
    float PositionOf(int row) const;

    // Scrolls until this row is in the middle; -1 means the nearest one. Without `atOnce`, only a list that snaps moves there.
    void SnapTo(int row, bool atOnce = false);
    // Holds the row nearest to the middle. It also notifies after the first layout.
    Value<int> nearest = -1;
    // Raised with the row in the middle when a snapping list has come to rest.
    Event<int> rested;

    Axis axis = Axis::Y;
    float gap = 0;
    Edges padding;
    // Makes the list come to rest with a row in the middle.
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
    void OnOffsetChanged() override;
    void OnDragBegan() override;
    void OnDragEnded() override;

    void CreateContent();
    void DestroyContent();
    // Fills the viewport, and keeps the offset between the list's ends.
    void PopulateAndClamp();
    // Requests the rows that came into view, and recycles those that left it. An empty list begins with `firstRow`, if that is given.
    void PopulateViewport(int firstRow = -1);
    void AddRowsAround(double viewport);
    void ArrangeRows();
    Row RequestRow(int index);
    void LogOnce(const std::string& mistake);
    void MeasureRow(Row& row);
    void RecycleAllRows();
    void RecycleRowsOutOfView();
    void EstimateRowSize();
    // Copies the precise offset to the view's own, and updates `nearest`.
    void PublishOffset();
    bool DeferIfHidden();
    // Throws if the list is just asking for its rows.
    void CheckIdle() const;
    void JumpTo(int row, double to);
    void Slide(int row, float inset, double progress);
    void ComeToRest();
    float ViewportLength() const;
    // Returns the distance from the start of the content to the row.
    double StartOf(int row) const;
    double TotalLength() const;
    // Returns the largest offset.
    double EndOffset() const;
    // Returns the offset that has this row in the middle.
    double SnapOffset(int row) const;
    int RowInMiddle(double scrollOffset) const;
    int RowAfterFlick(float speed) const;

    Ref<Component> owner;
    RowGetter getter = nullptr;
    RowSizes sizes; // Each size includes the gap after the row.
    RowPool pool;
    std::vector<Row> shown;
    std::vector<std::string> loggedMistakes;
    // While the owner is asked for a row: its index, and the row that the owner has taken.
    int requestedRow = -1;
    Row takenRow;
    // A count of -1 means that SetCount has not been called.
    int count = -1;
    // The row to snap to, or -1 for the nearest.
    int snapRow = -1;
    // The scroll offset. The view's own `offset` is less precise, so that rows far from the start would shake.
    double preciseOffset = 0;
    double slideProgress = 0;

    // The last move that was asked for while the list was hidden.
    struct PendingMove {
        int row = -1;
        float inset = 0;
        bool isSnap = false;
    } pendingMove;

    bool filling = false;
    bool needsRefresh = false, isAtRest = false, hasEstimatedSize = false;
};

} // namespace engine
