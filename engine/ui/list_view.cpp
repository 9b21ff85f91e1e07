/*
 * Keeps row objects only for the part of a long list that the viewport shows, and reuses them
 * through a pool. Scrolling, resizing, refreshing, jumping, sliding and snapping all lead to
 * PopulateViewport, which recycles, requests, measures and places rows around preciseOffset.
 * PublishOffset then copies that offset to the scroll view's own and updates nearest. Measuring a
 * row can move the start of those after it, so positions are computed anew after each request.
 * While filling is set, CheckIdle throws and the other populating paths return early.
 */
#include "engine/ui/list_view.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/axis.h"
#include "engine/ui/layout.h"
#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

namespace engine {

DESCRIBE(ListView, ScrollView, FIELD(axis), FIELD(gap), FIELD(padding), FIELD(snaps), FIELD(flickSpeed), FIELD(snapSeconds), FIELD(snapEnd),
         FIELD(templates), FIELD(templateSources));

namespace {
// Stands for a row that has no class of its own.
class PlainRow : public Component {
    COMPONENT(PlainRow)
};

DESCRIBE(PlainRow, Component);
} // namespace

double ListView::StartOf(int row) const { return Before(padding, axis) + sizes.StartOf(row); }

// Each stored size ends with a gap, so the one after the last row is taken off. Three rows of 100
// with a gap of 10 and a padding of 5 at both ends give 335 - 10 + 5 = 330.
double ListView::TotalLength() const { return count > 0 ? StartOf(count) - gap + After(padding, axis) : 0; }

// A list shorter than its viewport gives 0, which keeps the bounds of every clamp to this value in
// order.
double ListView::EndOffset() const { return std::max(0., TotalLength() - ViewportLength()); }

float ListView::ViewportLength() const { return Along(GetObject().GetSize(), axis); }

// Subtracts in double and narrows only the small result, so rows far down the list keep their
// precision.
float ListView::PositionOf(int row) const { return float(StartOf(row) - preciseOffset); }

float ListView::GetHeight() const { return float(TotalLength()); }

Vec2 ListView::ContentSize() const {
    Vec2 size = GetObject().GetSize();
    Along(size, axis) = float(TotalLength());
    return size;
}

void ListView::OnWake() {
    GetObject().GetOrAdd<Clip>();
    // The axis is read only here, so changing it after waking leaves the scroll directions as they
    // were.
    x = axis == Axis::X;
    y = axis == Axis::Y;
}

void ListView::OnEnable() {
    // Makes up for the refresh that DeferIfHidden put off.
    if (needsRefresh) Refresh();
}

void ListView::OnResize() {
    // Rows that take a fraction of the viewport change their length with it. They are measured
    // first, because the snap offset below depends on their sizes.
    for (Row& row : shown) MeasureRow(row);
    if (snaps && isAtRest) preciseOffset = SnapOffset(nearest);
    PopulateAndClamp();
}

void ListView::BindRows(Ref<Component> to, RowGetter rowAt) {
    owner = to;
    getter = rowAt;
}

void ListView::DestroyContent() {
    if (!content) return;
    content->SetActive(false);
    content->Destroy();
}

void ListView::CreateContent() {
    content = Object::Create("Content", ObjectRef());
    Edges across = padding;
    // The padding along the axis is left out here, since StartOf already adds it.
    if (axis == Axis::X) across.left = across.right = 0;
    else across.top = across.bottom = 0;
    content->FillParent(across);
}

void ListView::SetCount(int rows) {
    CheckIdle();
    if (!IsSetUp()) {
        DestroyContent(); // A copy of a list that was in use still has that list's rows.
        CreateContent();
    }
    // A new count can move the middle, so a snapping list has to settle again.
    if (rows != count) isAtRest = false;
    // Negative numbers become 0, since a count of -1 marks a list that is not set up.
    count = std::max(0, rows);
    sizes.SetCount(count);
    Refresh();
}

// The owner, its getter and the templates stay, so a later SetCount can fill the list without
// another Bind.
void ListView::Reset() {
    CheckIdle();
    Stop();
    RecycleAllRows();
    DestroyContent();
    content = {};
    pool = {};
    sizes = {};
    hasEstimatedSize = false;
    count = snapRow = -1;
    preciseOffset = 0;
    offset = unclampedOffset = {};
    pendingMove = {};
    nearest = -1;
}

void ListView::Refresh() {
    CheckIdle();
    RecycleAllRows();
    // Must come before DeferIfHidden, which returns this flag and would otherwise put the refresh
    // off forever.
    needsRefresh = false;
    if (DeferIfHidden()) return;
    PopulateAndClamp();
    // Emptied as it is read, so that a later refresh does not repeat the move.
    auto [row, inset, isSnap] = std::exchange(pendingMove, {});
    if (row < 0) return;
    if (isSnap) SnapTo(row, true);
    else MoveTo(row, inset);
}

// Returns true if the list is hidden or was so at its last change. It is then refreshed when it is shown.
bool ListView::DeferIfHidden() {
    // The flag outlives the hidden state: once the object is active again, callers still wait
    // until Refresh has cleared it.
    if (!GetObject().IsActive()) needsRefresh = true;
    return needsRefresh;
}

void ListView::CheckIdle() const {
    if (filling) throw std::runtime_error("the list " + GetObject().GetName() + " is changed while it asks for its rows");
}

// For a row that is not shown nothing happens, and its stored size stays until it is requested
// again.
void ListView::Resized(int index) {
    for (Row& row : shown) {
        if (row.index != index) continue;
        MeasureRow(row);
        return PopulateAndClamp();
    }
}

Component* ListView::Take(const char* name) { return Take(name, PlainRow::Type()); }

Component* ListView::Take(const char* name, const TypeInfo& type) {
    if (requestedRow < 0) throw std::runtime_error("a row is taken only when the list asks for it");
    auto hasName = [name](const Ref<Object>& candidate) { return candidate && candidate->GetName() == name; };
    auto prototype = std::find_if(templates.begin(), templates.end(), hasName);
    if (prototype == templates.end()) throw std::runtime_error("the list " + GetObject().GetName() + " has no template " + name);
    // If the owner takes a second row for the same request, the first one goes back, and only the
    // last is kept.
    pool.PutBack(takenRow);
    takenRow = pool.Take(*prototype, requestedRow, content);
    size_t index = prototype - templates.begin();
    std::string_view source = index < templateSources.size() ? std::string_view(templateSources[index]) : name;
    return RowPool::Find(*takenRow.object, type, source);
}

void ListView::LogOnce(const std::string& mistake) {
    if (std::ranges::count(loggedMistakes, mistake)) return;
    loggedMistakes.push_back(mistake);
    Log(LogLevel::Error, mistake);
}

// Asks the owner for the row at this index.
Row ListView::RequestRow(int index) {
    Component* filled = nullptr;
    requestedRow = index;
    takenRow = {};
    try {
        // The returned component is only tested for null. The row itself is the one that Take has
        // recorded in takenRow.
        if (owner) filled = ((*owner).*getter)(index);
    } catch (const LayoutError& mistake) {
        LogOnce(mistake.what());
    } catch (...) {
        LogFailure(owner.Get());
    }
    requestedRow = -1;
    // A null result or an exception leaves an empty row. It still enters `shown` with its index,
    // so that the indices there stay consecutive.
    if (!filled) {
        pool.PutBack(takenRow);
        takenRow = {};
    }
    takenRow.index = index;
    MeasureRow(takenRow);
    return takenRow;
}

void ListView::MeasureRow(Row& row) {
    if (!row.object) {
        // An empty row gives up its gap too, so its neighbours are only one gap apart.
        row.size = row.sizeWithGap = 0;
        return sizes.Set(row.index, 0);
    }
    const Placement& p = row.prototype->GetPlacement();
    float fraction = Along(p.anchorMax, axis) - Along(p.anchorMin, axis); // A template may take a fraction of the viewport.
    // A template anchored from 0 to 0.5 with a size of -20 is 380 long in a viewport of 800.
    // Without such a span, the filled object's own size counts, so the owner may set it for each
    // row.
    row.size = fraction > 0 ? fraction * ViewportLength() + Along(p.size, axis) : Along(row.object->GetSize(), axis);
    row.sizeWithGap = row.size + gap;
    sizes.Set(row.index, row.sizeWithGap);
}

void ListView::RecycleAllRows() {
    for (const Row& row : std::exchange(shown, {})) pool.PutBack(row);
}

void ListView::OnOffsetChanged() {
    // Say preciseOffset is 1000000.01, whose float copy is 1000000. When the view scrolls to
    // 1000003, the list moves to 1000003.01.
    preciseOffset += double(Along(offset, axis)) - float(preciseOffset); // Adding the change alone keeps the precision.
    isAtRest = false;
    // Unlike PopulateAndClamp, this path leaves an offset beyond the ends as the scroll view set
    // it.
    if (filling || count < 0 || DeferIfHidden()) return;
    PopulateViewport();
    PublishOffset();
}

void ListView::PopulateAndClamp() {
    if (filling || count < 0 || DeferIfHidden()) return;
    constexpr int MaxRounds = 8; // Each round may measure rows, which moves the end of the list.
    for (int round = 0; round < MaxRounds; ++round) {
        PopulateViewport();
        if (!hasEstimatedSize) EstimateRowSize();
        double clampedOffset = std::clamp(preciseOffset, 0., EndOffset());
        // A drag may pull the list beyond its ends, so the offset is not clamped until it is over.
        if (clampedOffset == preciseOffset || dragged) break;
        preciseOffset = clampedOffset;
    }
    PublishOffset();
}

// Assumes that the other rows are as large as the first ones on average.
void ListView::EstimateRowSize() {
    float total = 0;
    for (const Row& row : shown) total += row.sizeWithGap;
    // With no rows, or only empty ones, there is nothing to average. The flag stays unset, and the
    // next call tries again.
    if (total <= 0) return;
    double oldStart = StartOf(FirstShown());
    // First rows of 110, 110 and 140, gaps included, give every unmeasured row a size of 120.
    sizes.SetDefault(total / float(shown.size()));
    preciseOffset += StartOf(FirstShown()) - oldStart; // The visible rows stay where they are.
    hasEstimatedSize = true;
}

void ListView::PopulateViewport(int firstRow) {
    ScopedValue guard(filling, true, false);
    double viewport = ViewportLength();
    RecycleRowsOutOfView();
    if (shown.empty() && count > 0 && viewport > 0) {
        // JumpTo names its first row. Otherwise the offset decides, less the padding, which the
        // stored sizes do not contain.
        int rowAtStart = firstRow >= 0 ? firstRow : sizes.RowAt(preciseOffset - Before(padding, axis));
        shown.push_back(RequestRow(rowAtStart));
    }
    if (!shown.empty()) AddRowsAround(viewport);
    // Measuring can show that a requested row is out of view after all: at offset 50, a first row
    // estimated at 100 but measured at 20 ends before the viewport.
    RecycleRowsOutOfView();
    // Comes after the requests, which may take up rows that were recycled a moment ago.
    pool.HideUnused();
    ArrangeRows();
}

// Adds rows after the last and before the first visible one, until the viewport is full.
void ListView::AddRowsAround(double viewport) {
    while (LastShown() + 1 < count && StartOf(LastShown() + 1) < preciseOffset + viewport) shown.push_back(RequestRow(LastShown() + 1));
    while (FirstShown() > 0 && StartOf(FirstShown()) > preciseOffset) {
        int first = FirstShown();
        // The request may correct an estimate. If 100 turns out to be 130, this start moves by 30,
        // and the offset has to follow.
        double oldStart = StartOf(first);
        shown.insert(shown.begin(), RequestRow(first - 1));
        preciseOffset += StartOf(first) - oldStart; // The visible rows stay where they are.
    }
}

void ListView::ArrangeRows() {
    // Positions count from the viewport's leading edge, so they stay small enough for a float.
    double position = shown.empty() ? 0 : StartOf(FirstShown()) - preciseOffset;
    for (const Row& row : shown) {
        // A tutorial may have lifted the row out of the list.
        bool isInList = row.object && !row.object->IsRoot() && content == Ref(&row.object->Parent());
        if (isInList) Layout::PlaceAlong(*row.object, axis, float(position), row.size);
        // Advances for empty and lifted rows as well, so the rows after them keep their places.
        position += row.sizeWithGap;
    }
}

void ListView::RecycleRowsOutOfView() {
    if (shown.empty()) return;
    // Rows that only touch an edge count as out of view. With rows of 110, no padding and an
    // offset of 220, rows 0 and 1 go back and row 2 stays.
    double start = StartOf(FirstShown()), end = StartOf(LastShown() + 1);
    for (; !shown.empty() && end - shown.back().sizeWithGap >= preciseOffset + ViewportLength(); shown.pop_back()) {
        end -= shown.back().sizeWithGap;
        pool.PutBack(shown.back());
    }
    auto firstInView = shown.begin();
    for (; firstInView != shown.end() && start + firstInView->sizeWithGap <= preciseOffset; ++firstInView) {
        start += firstInView->sizeWithGap;
        pool.PutBack(*firstInView);
    }
    shown.erase(shown.begin(), firstInView);
}

void ListView::PublishOffset() {
    // Both offsets move by the same change, which preserves the distance between them.
    float change = float(preciseOffset) - Along(offset, axis);
    Along(offset, axis) += change;
    Along(unclampedOffset, axis) += change;
    // Set last, because it notifies listeners: the rows are placed by now and `filling` has ended,
    // so CheckIdle does not throw at them.
    nearest = shown.empty() ? -1 : RowInMiddle(preciseOffset);
}

void ListView::MoveTo(int row, float inset) {
    CheckIdle();
    // A hidden list remembers only the latest move, and Refresh carries it out.
    if (DeferIfHidden()) pendingMove = {row, inset, false};
    if (needsRefresh || count <= 0) return;
    Stop();
    row = std::clamp(row, 0, count - 1);
    JumpTo(row, StartOf(row) - inset);
}

void ListView::JumpTo(int row, double to) {
    bool isShown = FirstShown() <= row && row <= LastShown();
    preciseOffset = to;
    isAtRest = false;
    // Filling begins at the target and grows to both sides. AddRowsAround shifts the offset by
    // each measuring error before the target, which thus keeps its distance from the edge even if
    // the sizes there were estimates.
    if (!isShown) {
        RecycleAllRows();
        PopulateViewport(row);
    }
    PopulateAndClamp();
    scrolled(offset);
}

Tween ListView::SlideTo(int row, float seconds, float inset) {
    Stop();
    slideProgress = 0;
    isAtRest = false;
    // The tween carries only the progress from 0 to 1, and Slide turns it into an offset.
    sliding = Tween::Of(this, 0, 1, seconds, [this, row, inset](double progress) { Slide(row, inset, progress); });
    return sliding.InRealTime();
}

// Covers this step's share of the remaining way. The target is computed anew, since it moves while rows on the way are measured.
void ListView::Slide(int row, float inset, double progress) {
    // The count may have shrunk since the slide began.
    if (row >= count) return;
    double target = std::clamp(StartOf(row) - inset, 0., EndOffset());
    double remaining = 1 - slideProgress;
    // A step from 0.5 to 0.75 covers half of what remains, so 200 of 400. The last step covers all
    // of it, and a repeated one would divide by zero without the check.
    preciseOffset += remaining > 0 ? (target - preciseOffset) * (progress - slideProgress) / remaining : 0;
    slideProgress = progress;
    PopulateAndClamp();
    scrolled(offset);
}

int ListView::FirstShown() const { return shown.empty() ? -1 : shown.front().index; }

int ListView::LastShown() const { return shown.empty() ? -1 : shown.back().index; }

// Null can also mean a visible row that the owner left empty.
Ref<Object> ListView::ShownRow(int index) const {
    for (const Row& row : shown)
        if (row.index == index) return row.object;
    return {};
}

std::vector<Ref<Object>> ListView::ShownRows() const {
    std::vector<Ref<Object>> rows;
    for (const Row& row : shown)
        if (row.object) rows.push_back(row.object);
    return rows;
}

int ListView::RowInMiddle(double scrollOffset) const {
    // Stored sizes put the whole gap after a row. Adding half a gap splits the space between two
    // rows evenly among them.
    return sizes.RowAt(scrollOffset + (ViewportLength() + gap) / 2 - Before(padding, axis));
}

double ListView::SnapOffset(int row) const {
    // A row of 100 that starts at 500 in a viewport of 400 gives 350, which puts both middles at
    // 550. Rows near an end may not reach the middle, because of the clamp.
    double centered = StartOf(row) + (sizes.Get(row) - gap - ViewportLength()) / 2;
    return std::clamp(centered, 0., EndOffset());
}

void ListView::SnapTo(int row, bool atOnce) {
    snapRow = std::min(row, count - 1);
    isAtRest = false;
    if (DeferIfHidden() && atOnce) pendingMove = {row, 0, true};
    // Without `atOnce`, setting snapRow is enough: OnFrame springs towards it if the list snaps.
    if (needsRefresh || !atOnce || count <= 0) return;
    if (snapRow < 0) snapRow = nearest;
    int to = snapRow;
    // Shows the row first, so that SnapOffset works with its measured size. The copy in `to` holds
    // even if a listener of `scrolled` changes snapRow meanwhile.
    MoveTo(to);
    JumpTo(to, SnapOffset(to));
    ComeToRest();
}

void ListView::OnDragBegan() {
    snapRow = -1;
    isAtRest = false;
}

void ListView::OnDragEnded() {
    if (!snaps || snapRow >= 0 || count <= 0) return; // A listener of dragEnded may have called SnapTo.
    float speed = Along(velocity, axis);
    // A speed that shrinks by the factor d each second carries the list -speed / ln(d) further:
    // with 1000 and 0.135, about 500.
    snapRow = flickSpeed > 0 ? RowAfterFlick(speed) : RowInMiddle(preciseOffset - speed / std::log(deceleration));
}

// Returns the next row in the direction of the flick: the nearest one, unless the list has already reached or passed that.
int ListView::RowAfterFlick(float speed) const {
    int row = nearest;
    if (row < 0 || std::fabs(speed) < flickSpeed) return row;
    int direction = speed > 0 ? 1 : -1;
    // With rows centred at offsets 300 and 400, a forward flick at 360 goes to 400, which is
    // nearest and still ahead. At 330 the nearest, 300, is already passed, so the next one is
    // taken.
    bool isAhead = (SnapOffset(row) - preciseOffset) * direction > 0;
    return isAhead ? row : std::clamp(row + direction, 0, count - 1);
}

void ListView::OnFrame() {
    if (!snaps) return ScrollView::OnFrame();
    if (dragged || isAtRest || sliding.IsPlaying() || shown.empty()) return;
    double target = SnapOffset(snapRow >= 0 ? snapRow : int(nearest));
    // The spring works on the distance to the target, which is small enough for a float even far
    // down the list.
    float distance = float(preciseOffset - target);
    Spring(distance, Along(velocity, axis), Time::RealFrame(), 2 / snapSeconds);
    bool hasArrived = std::fabs(distance) < snapEnd;
    preciseOffset = hasArrived ? target : target + distance;
    // Does not clamp: the target already lies between the ends, and a list pulled beyond one
    // springs back instead of jumping.
    PopulateViewport();
    PublishOffset();
    scrolled(offset);
    if (hasArrived) ComeToRest();
}

void ListView::ComeToRest() {
    // The state is settled before the event, so a listener of `rested` that calls SnapTo is not
    // overruled.
    isAtRest = true;
    velocity = {};
    snapRow = -1;
    rested(nearest);
}

} // namespace engine
