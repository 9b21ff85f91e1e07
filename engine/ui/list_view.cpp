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

// Places along the list.
double ListView::StartOf(int row) const { return Before(padding, axis) + sizes.StartOf(row); }

double ListView::Total() const { return count > 0 ? StartOf(count) - gap + After(padding, axis) : 0; }

double ListView::End() const { return std::max(0., Total() - ViewportLength()); }

float ListView::ViewportLength() const { return Along(GetObject().GetSize(), axis); }

float ListView::PlaceOf(int row) const { return float(StartOf(row) - place); }

float ListView::GetHeight() const { return float(Total()); }

Vec2 ListView::ContentSize() const {
    Vec2 size = GetObject().GetSize();
    Along(size, axis) = float(Total());
    return size;
}

// Its life.
void ListView::OnWake() {
    GetObject().GetOrAdd<Clip>();
    x = axis == Axis::X;
    y = axis == Axis::Y;
}

void ListView::OnEnable() {
    if (stale) Refresh();
}

void ListView::OnResize() {
    for (Row& row : shown) MeasureRow(row);
    if (snaps && resting) place = SnapPlace(Nearest);
    PopulateAndClamp();
}

void ListView::BindRows(Ref<Component> to, RowGetter rowAt) {
    owner = to;
    getter = rowAt;
}

void ListView::SetCount(int rows) {
    CheckIdle();
    if (count < 0) { // A copy of a list that was in use still holds its rows.
        if (content) {
            content->SetActive(false);
            content->Destroy();
        }
        content = Object::Create("Content", &GetObject());
        Edges across = padding;
        if (axis == Axis::X) across.left = across.right = 0;
        else across.top = across.bottom = 0;
        content->FillParent(across);
    }
    if (rows != count) resting = false;
    count = std::max(0, rows);
    sizes.SetCount(count);
    Refresh();
}

void ListView::Reset() {
    CheckIdle();
    Stop();
    RecycleAllRows();
    if (content) {
        content->SetActive(false);
        content->Destroy();
    }
    content = {};
    pool = {};
    sizes = {};
    isGuessed = false;
    count = snapRow = -1;
    place = 0;
    offset = finger = {};
    due = {};
    Nearest = -1;
}

void ListView::Refresh() {
    CheckIdle();
    RecycleAllRows();
    stale = false;
    if (DeferIfHidden()) return;
    PopulateAndClamp();
    auto [row, behind, isSnap] = std::exchange(due, {});
    if (row >= 0) isSnap ? SnapTo(row, true) : MoveTo(row, behind);
}

bool ListView::DeferIfHidden() { // A stale list is populated when it is shown again.
    if (!GetObject().IsActive()) stale = true;
    return stale;
}

void ListView::CheckIdle() const {
    if (filling) throw std::runtime_error("the list " + GetObject().GetName() + " is changed while it asks for its rows");
}

void ListView::Resized(int index) {
    for (Row& row : shown)
        if (row.index == index) {
            MeasureRow(row);
            return PopulateAndClamp();
        }
}

// Rows.
Component* ListView::Take(const char* name) { return Take(name, PlainRow::Type()); }

Component* ListView::Take(const char* name, const TypeInfo& type) {
    if (asked < 0) throw std::runtime_error("a row is taken only when the list asks for it");
    auto pattern = std::find_if(templates.begin(), templates.end(), [name](const Ref<Object>& t) { return t && t->GetName() == name; });
    if (pattern == templates.end()) throw std::runtime_error("the list " + GetObject().GetName() + " has no template " + name);
    pool.Give(taken);
    taken = pool.Take(*pattern, asked, content);
    size_t index = pattern - templates.begin();
    return RowPool::Find(*taken.object, type, index < templateSources.size() ? std::string_view(templateSources[index]) : name);
}

void ListView::LogOnce(const std::string& mistake) {
    if (std::ranges::count(loggedMistakes, mistake)) return;
    loggedMistakes.push_back(mistake);
    Log(LogLevel::Error, mistake);
}

Row ListView::RowFor(int index) {
    Component* filled = nullptr;
    asked = index;
    taken = {};
    try {
        if (owner) filled = ((*owner).*getter)(index);
    } catch (const LayoutError& mistake) {
        LogOnce(mistake.what());
    } catch (...) {
        LogFailure(owner.Get());
    }
    asked = -1;
    if (!filled) {
        pool.Give(taken);
        taken = {};
    }
    taken.index = index;
    MeasureRow(taken);
    return taken;
}

void ListView::MeasureRow(Row& row) {
    if (!row.object) {
        row.size = row.room = 0;
        return sizes.Set(row.index, 0);
    }
    const Placement& p = row.pattern->GetPlacement();
    float part = Along(p.anchorMax, axis) - Along(p.anchorMin, axis); // A template may take a fraction of the viewport.
    row.size = part > 0 ? part * ViewportLength() + Along(p.size, axis) : Along(row.object->GetSize(), axis);
    row.room = row.size + gap;
    sizes.Set(row.index, row.room);
}

void ListView::RecycleAllRows() {
    for (const Row& row : std::exchange(shown, {})) pool.Give(row);
}

// Which rows are there.
void ListView::Moved() {
    place += double(Along(offset, axis)) - float(place);
    resting = false;
    if (filling || count < 0 || DeferIfHidden()) return;
    PopulateViewport();
    PublishOffset();
}

void ListView::PopulateAndClamp() {
    if (filling || count < 0 || DeferIfHidden()) return;
    for (int round = 0; round < 8; ++round) { // Measuring rows moves the end of the list.
        PopulateViewport();
        if (!isGuessed) EstimateRowSize();
        double held = std::clamp(place, 0., End());
        if (held == place || dragged) break;
        place = held;
    }
    PublishOffset();
}

// Expects the other rows to be as large as the first ones.
void ListView::EstimateRowSize() {
    float all = 0;
    for (const Row& row : shown) all += row.room;
    if (all <= 0) return;
    double before = StartOf(FirstShown());
    sizes.SetUsual(all / float(shown.size()));
    place += StartOf(FirstShown()) - before;
    isGuessed = true;
}

void ListView::PopulateViewport(int from) {
    ScopedValue guard(filling, true, false);
    double frame = ViewportLength();
    RecycleRowsOutOfView();
    if (shown.empty() && count > 0 && frame > 0) shown.push_back(RowFor(from >= 0 ? from : sizes.RowAt(place - Before(padding, axis))));
    while (!shown.empty() && shown.back().index + 1 < count && StartOf(shown.back().index + 1) < place + frame)
        shown.push_back(RowFor(shown.back().index + 1));
    while (!shown.empty() && shown.front().index > 0 && StartOf(shown.front().index) > place) {
        int first = shown.front().index;
        double before = StartOf(first);
        shown.insert(shown.begin(), RowFor(first - 1));
        place += StartOf(first) - before; // The visible rows stay where they are.
    }
    RecycleRowsOutOfView();
    pool.HideSpare();
    double at = shown.empty() ? 0 : StartOf(FirstShown()) - place;
    for (const Row& row : shown) {
        bool isHere = row.object && !row.object->IsRoot() &&
                      content == Ref(&row.object->Parent()); // A tutorial may have lifted the row out of the list.
        if (isHere) Layout::SetAlong(*row.object, axis, float(at), row.size);
        at += row.room;
    }
}

void ListView::RecycleRowsOutOfView() {
    if (shown.empty()) return;
    double start = StartOf(FirstShown()), end = StartOf(LastShown() + 1);
    for (; !shown.empty() && end - shown.back().room >= place + ViewportLength(); shown.pop_back()) {
        end -= shown.back().room;
        pool.Give(shown.back());
    }
    auto inside = shown.begin();
    for (; inside != shown.end() && start + inside->room <= place; ++inside) {
        start += inside->room;
        pool.Give(*inside);
    }
    shown.erase(shown.begin(), inside);
}

void ListView::PublishOffset() {
    float by = float(place) - Along(offset, axis);
    Along(offset, axis) += by;
    Along(finger, axis) += by;
    Nearest = shown.empty() ? -1 : RowAtMiddle(place);
}

void ListView::MoveTo(int row, float behind) {
    CheckIdle();
    if (DeferIfHidden()) due = {row, behind, false};
    if (stale || count <= 0) return;
    Stop();
    row = std::clamp(row, 0, count - 1);
    Jump(row, StartOf(row) - behind);
}

void ListView::Jump(int row, double to) {
    bool isShown = FirstShown() <= row && row <= LastShown();
    place = to;
    resting = false;
    if (!isShown) {
        RecycleAllRows();
        PopulateViewport(row);
    }
    PopulateAndClamp();
    Scrolled(offset);
}

Tween ListView::SlideTo(int row, float seconds, float behind) {
    Stop();
    slidden = 0;
    resting = false;
    sliding = Tween::Of(this, 0, 1, seconds, [this, row, behind](double part) { Slide(row, behind, part); });
    return sliding.InRealTime();
}

// The target moves while the rows on the way are measured.
void ListView::Slide(int row, float behind, double part) {
    if (row >= count) return;
    double aim = std::clamp(StartOf(row) - behind, 0., End()), rest = 1 - slidden;
    place += rest > 0 ? (aim - place) * (part - slidden) / rest : 0;
    slidden = part;
    PopulateAndClamp();
    Scrolled(offset);
}

int ListView::FirstShown() const { return shown.empty() ? -1 : shown.front().index; }

int ListView::LastShown() const { return shown.empty() ? -1 : shown.back().index; }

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

// Snapping.
int ListView::RowAtMiddle(double at) const { return sizes.RowAt(at + (ViewportLength() + gap) / 2 - Before(padding, axis)); }

double ListView::SnapPlace(int row) const { return std::clamp(StartOf(row) + (sizes.Get(row) - gap - ViewportLength()) / 2, 0., End()); }

void ListView::SnapTo(int row, bool atOnce) {
    snapRow = std::min(row, count - 1);
    resting = false;
    if (DeferIfHidden() && atOnce) due = {row, 0, true};
    if (stale || !atOnce || count <= 0) return;
    if (snapRow < 0) snapRow = Nearest;
    int to = snapRow;
    MoveTo(to);
    Jump(to, SnapPlace(to));
    ComeToRest();
}

void ListView::Grabbed() {
    snapRow = -1;
    resting = false;
}

void ListView::Released() {
    if (!snaps || snapRow >= 0 || count <= 0) return; // A listener of DragEnded may have named the row.
    float speed = Along(velocity, axis);
    snapRow = flickSpeed > 0 ? RowAfterFlick(speed) : RowAtMiddle(place - speed / std::log(deceleration));
}

// Returns the next row in the direction of the flick: the nearest one, unless the list has already reached or passed that.
int ListView::RowAfterFlick(float speed) const {
    int nearest = Nearest;
    if (nearest < 0 || std::fabs(speed) < flickSpeed) return nearest;
    int direction = speed > 0 ? 1 : -1;
    bool isAhead = (SnapPlace(nearest) - place) * direction > 0;
    return isAhead ? nearest : std::clamp(nearest + direction, 0, count - 1);
}

void ListView::OnFrame() {
    if (!snaps) return ScrollView::OnFrame();
    if (dragged || resting || sliding.IsPlaying() || shown.empty()) return;
    double aim = SnapPlace(snapRow >= 0 ? snapRow : int(Nearest));
    float away = float(place - aim), &speed = Along(velocity, axis);
    Spring(away, speed, Time::RealFrame(), 2 / snapSeconds);
    bool isThere = std::fabs(away) < snapEnd;
    place = isThere ? aim : aim + away;
    PopulateViewport();
    PublishOffset();
    Scrolled(offset);
    if (isThere) ComeToRest();
}

void ListView::ComeToRest() {
    resting = true;
    velocity = {};
    snapRow = -1;
    Rested(Nearest);
}

} // namespace engine
