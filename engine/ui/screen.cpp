#include "engine/ui/screen.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/render/pictures.h"
#include "engine/render/quads.h"
#include "engine/ui/camera.h"
#include "engine/ui/graphic.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <deque>
#include <utility>

namespace engine {

constexpr Vec2 ReferenceSize{1080, 1920}; // The size of the canvas on a screen of these proportions.

// Returns the resolution in which to draw an object, in pixels a canvas unit. It changes in steps, so that an object that grows
// is not drawn again in every frame.
static float ResolutionFor(const Affine& world) {
    constexpr float Finest = 4, Coarsest = 0.1f;
    float scale = std::sqrt(std::abs(world.a * world.d - world.b * world.c));
    float step = 1;
    while (scale > step * 1.25f && step < Finest) step *= 1.5f;
    while (scale < step * 0.6f && step > Coarsest) step /= 2;
    return step * Screen::PixelsPerUnit();
}

// Moves an object that is neither scaled nor turned to whole pixels.
static Affine SnapToPixels(Affine world) {
    if (world.a != 1 || world.b != 0 || world.c != 0 || world.d != 1) return world;
    Vec2 pixel = Screen::ToPixels({world.tx, world.ty});
    Vec2 snapped = Screen::FromPixels({std::round(pixel.x), std::round(pixel.y)});
    world.tx = snapped.x;
    world.ty = snapped.y;
    return world;
}

// Keeps what every visible object has drawn, and renders the parts of the screen that have changed.
struct Screen::Compositor {
    struct ShownObject {
        const Object* object = nullptr;
        DrawState drawState;
        std::vector<std::shared_ptr<Region>> regions;
        float resolution = 1;
        bool snapsToPixels = false;
        // The last traversal of the whole tree that visited the object, and how many objects it had visited before.
        unsigned traversal = 0, position = 0;
    };

    struct DrawnObject {
        int order;
        unsigned index; // In `shown`.
    };

    Renderer renderer;
    Damage damage;
    DrawList drawList;
    Quads quads{renderer.atlas, damage};
    PaintContext context{.atlas = renderer.atlas, .white = Sprite::Of({2, 2, std::vector<unsigned char>(16, 255)})};
    // Object::shown is an index into this. A deque keeps references valid while objects are added.
    std::deque<ShownObject> shown{1};
    // The quads of each shown object. They are stored separately, because sorting reads nothing else.
    std::vector<Block> blocks{1};
    std::vector<unsigned> freeIndices;
    // The visible objects and their quads, both from the back to the front.
    std::vector<DrawnObject> drawnObjects;
    std::vector<unsigned> quadOrder;
    std::vector<Ref<Object>> changed;
    std::vector<Object*> roots;
    // The filters of the last drawn frame.
    std::vector<Ref<CameraFilter>> filters;
    // What the roots inherit.
    DrawState rootDrawState;
    int width = 0, height = 0;
    // The number of the current traversal, and the former position of the object that it visited last.
    unsigned traversal = 0, lastPosition = 0;
    bool isQuadOrderValid = false;
    bool needsFullRedraw = true;
    // Every graphic draws itself again, because glyphs are made for the size of a pixel.
    bool isResizing = false;
    // No object has moved to another canvas order since the last traversal.
    bool isObjectOrderValid = true;

    bool Has(const Object& object) const { return shown[object.shown].object == &object; }

    bool IsResized() const {
        return rootDrawState.rect != world->canvas || width != world->settings.width || height != world->settings.height;
    }

    void Update();
    void VisitAll();
    void RemoveUnvisited();
    // Updates an object. The descendants follow if the object has `moved`, or in a traversal of the whole tree.
    void Visit(Object& object, const DrawState& parent, bool moved, bool isTraversal);
    void AddObject(Object& object);
    void NoteVisit(ShownObject& entry, unsigned index);
    // Computes the object's draw state, and returns whether that has changed.
    bool UpdateDrawState(Object& object, const DrawState& parent, bool mustDraw);
    void DrawObject(const Object& object, ShownObject& entry);
    void OrderQuads();
    std::vector<FilterPass> FilterPasses() const;
};

// Visits the changed objects, and their descendants as far as the change affects them. Only a change of the tree itself needs a
// traversal of all objects, which draws only what is new.
void Screen::Compositor::Update() {
    World& w = *world;
    isResizing = IsResized();
    if (isResizing) {
        damage.SetCanvas(w.canvas);
        quads.pixelSize = 1 / PixelsPerUnit();
    }
    bool hasNewTree = isResizing || roots != w.roots;
    changed.swap(w.redrawn);
    for (Ref<Object> ref : changed)
        if (Object* object = ref.Get()) hasNewTree |= (object->redraw & Object::Tree) || (object->active && !Has(*object));
    if (hasNewTree) VisitAll();
    isResizing = false;
    for (Ref<Object> ref : changed) {
        Object* object = ref.Get();
        if (!object || !object->redraw) continue;
        if (object->active) Visit(*object, object->parent ? shown[object->parent->shown].drawState : rootDrawState, false, false);
        else object->redraw = 0; // It is drawn again when it is shown.
    }
    changed.clear();
    if (!isObjectOrderValid) VisitAll();
    if (!isQuadOrderValid) OrderQuads();
}

void Screen::Compositor::VisitAll() {
    ++traversal;
    roots = world->roots;
    width = world->settings.width;
    height = world->settings.height;
    rootDrawState.rect = world->canvas;
    rootDrawState.childClipping.clip = world->canvas;
    drawnObjects.clear();
    lastPosition = 0;
    for (Object* root : roots)
        if (root->active) Visit(*root, rootDrawState, false, true);
    RemoveUnvisited();
    auto isBelow = [](const DrawnObject& a, const DrawnObject& b) { return a.order < b.order; };
    if (!std::is_sorted(drawnObjects.begin(), drawnObjects.end(), isBelow))
        std::stable_sort(drawnObjects.begin(), drawnObjects.end(), isBelow);
    needsFullRedraw |= !isObjectOrderValid;
    isQuadOrderValid = false;
    isObjectOrderValid = true;
}

void Screen::Compositor::RemoveUnvisited() {
    for (unsigned i = 1; i < shown.size(); ++i) {
        if (!shown[i].object || shown[i].traversal == traversal) continue;
        quads.Free(blocks[i]);
        shown[i] = {};
        freeIndices.push_back(i);
    }
}

void Screen::Compositor::Visit(Object& object, const DrawState& parent, bool moved, bool isTraversal) {
    unsigned char change = std::exchange(object.redraw, 0);
    bool isNew = !Has(object);
    if (isNew) AddObject(object);
    bool mustDraw = isNew || isResizing || change & (Object::Appearance | Object::SizeChanged);
    if (mustDraw || moved || change) moved = UpdateDrawState(object, parent, mustDraw);
    ShownObject& entry = shown[object.shown];
    if (isTraversal) NoteVisit(entry, object.shown);
    if (!moved && !isTraversal) return;
    for (Object* child : object.children)
        if (child->active) Visit(*child, entry.drawState, moved, isTraversal);
}

void Screen::Compositor::AddObject(Object& object) {
    if (freeIndices.empty()) {
        freeIndices.push_back(unsigned(shown.size()));
        shown.emplace_back();
        blocks.emplace_back();
    }
    object.shown = freeIndices.back();
    freeIndices.pop_back();
    shown[object.shown].object = &object;
}

void Screen::Compositor::NoteVisit(ShownObject& entry, unsigned index) {
    bool wasVisitedBefore = entry.traversal != 0;
    if (wasVisitedBefore) {
        needsFullRedraw |= entry.position < lastPosition; // It used to come before the previous object, so the order has changed.
        lastPosition = entry.position;
    }
    entry.traversal = traversal;
    entry.position = unsigned(drawnObjects.size());
    drawnObjects.push_back({entry.drawState.order, index});
}

bool Screen::Compositor::UpdateDrawState(Object& object, const DrawState& parent, bool mustDraw) {
    ShownObject& entry = shown[object.shown];
    DrawState drawState = parent;
    drawState.world = parent.world * object.ToParent();
    drawState.rect = object.rect;
    drawState.clipping = parent.childClipping;
    for (Component* component : object.components)
        if (Widget* widget = component->AsWidget(); widget && component->IsEnabled()) widget->ApplyTo(drawState);
    float resolution = ResolutionFor(drawState.world);
    mustDraw |= drawState.rect != entry.drawState.rect || resolution != entry.resolution;
    bool hasChanged = drawState != entry.drawState;
    isObjectOrderValid &= drawState.order == entry.drawState.order;
    entry.drawState = drawState;
    entry.resolution = resolution;
    if (mustDraw) DrawObject(object, entry);
    if (mustDraw || hasChanged)
        quads.WriteVertices(blocks[object.shown], drawState, entry.snapsToPixels ? SnapToPixels(drawState.world) : drawState.world);
    return hasChanged;
}

void Screen::Compositor::DrawObject(const Object& object, ShownObject& entry) {
    Painter painter;
    painter.context = &context;
    context.quads.clear();
    context.snapsToPixels = false;
    context.space = entry.drawState.rect;
    context.scale = entry.resolution;
    context.pixelsPerUnit = std::max(entry.resolution, PixelsPerUnit()); // A growing text rasterises its glyphs only once.
    for (Component* component : object.components) {
        if (!component->IsEnabled() || !component->GetType().Is(Graphic::Type())) continue;
        auto* graphic = static_cast<Graphic*>(component);
        context.grey = static_cast<unsigned char>(Clamp(graphic->grey, 0, 1) * 255);
        try {
            graphic->Draw(painter);
        } catch (...) {
            LogFailure(graphic);
        }
    }
    entry.regions.swap(context.regions);
    context.regions.clear();
    entry.snapsToPixels = context.snapsToPixels;
    if (quads.Store(blocks[object.shown], context.quads)) isQuadOrderValid = false;
}

void Screen::Compositor::OrderQuads() {
    quadOrder.clear();
    for (const DrawnObject& object : drawnObjects) {
        Block block = blocks[object.index];
        for (unsigned quad = block.first; quad < block.first + block.capacity; ++quad) quadOrder.push_back(quad);
    }
    quads.InvalidateOccluders();
    isQuadOrderValid = true;
}

// Each filter follows the last object that its camera shows.
std::vector<FilterPass> Screen::Compositor::FilterPasses() const {
    std::vector<FilterPass> passes;
    for (const Ref<CameraFilter>& filter : filters) {
        unsigned quadCount = 0, filteredCount = 0;
        for (const DrawnObject& object : drawnObjects) {
            quadCount += blocks[object.index].capacity;
            if (filter->Covers(*shown[object.index].object)) filteredCount = quadCount;
        }
        if (filteredCount) passes.push_back({filteredCount, filter->kind});
    }
    std::ranges::stable_sort(passes, {}, &FilterPass::quadCount);
    return passes;
}

Screen::Screen() = default;
Screen::~Screen() = default;

void Screen::Draw() {
    if (!compositor) compositor = std::make_unique<Compositor>();
    Compositor& c = *compositor;
    c.renderer.atlas.ReleaseUnusedPages();
    c.needsFullRedraw |= c.filters != CameraFilter::Enabled();
    c.filters = CameraFilter::Enabled();
    bool hasNoNews = world->redrawn.empty() && c.roots == world->roots && !c.IsResized() && !c.needsFullRedraw;
    if (hasNoNews) return;
    c.Update();
    c.quads.AddDamage(c.quadOrder);
    c.quads.Upload(c.renderer);
    const Rect& canvas = world->canvas;
    if (std::exchange(c.needsFullRedraw, false)) c.damage.Add(canvas);
    std::vector<Rect> changed = c.damage.Take();
    if (changed.empty()) return;
    if (!c.filters.empty()) changed = {canvas}; // A filter reads pixels beside the one that it writes.
    Vec2 pixelsPerUnit{c.width / canvas.width, c.height / canvas.height};
    c.drawList.Build({c.quads.Footprints(), c.quadOrder, c.FilterPasses(), canvas, pixelsPerUnit}, changed);
    auto start = std::chrono::steady_clock::now();
    c.renderer.Resize(c.width, c.height);
    c.renderer.Draw(c.drawList, canvas, background);
    work.seconds += std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    work.calls = c.renderer.calls;
    for (const Rect& area : changed) work.screens += area.width * area.height / (canvas.width * canvas.height);
    ++work.frames;
}

void Screen::Show() const {
    if (compositor) compositor->renderer.Show();
}

void Screen::Resize(int width, int height, Edges covered) {
    world->settings.width = width;
    world->settings.height = height;
    world->covered = covered;
    // The canvas has at least the reference size, and more along the axis that is longer than in its proportions.
    bool isWider = width * ReferenceSize.y > height * ReferenceSize.x;
    Vec2 size = isWider ? Vec2{ReferenceSize.y * width / height, ReferenceSize.y} : Vec2{ReferenceSize.x, ReferenceSize.x * height / width};
    Rect canvas{-size.x / 2, -size.y / 2, size.x, size.y};
    if (world->canvas != canvas)
        for (Object* root : world->roots) root->Touch(Object::Moved);
    world->canvas = canvas;
    for (Object* root : world->roots)
        for (Ref<SafeArea> area : root->AllInChildren<SafeArea>()) area->OnEnable();
}

Rect Screen::Space() { return world->canvas; }

Rect Screen::SafeSpace() {
    const Rect& canvas = world->canvas;
    const Edges& covered = world->covered;
    float unitsPerPixel = 1 / PixelsPerUnit();
    return {canvas.x + covered.left * unitsPerPixel, canvas.y + covered.bottom * unitsPerPixel,
            canvas.width - (covered.left + covered.right) * unitsPerPixel, canvas.height - (covered.top + covered.bottom) * unitsPerPixel};
}

float Screen::PixelsPerUnit() { return world->settings.width / world->canvas.width; }

Vec2 Screen::FromPixels(Vec2 pixel) {
    return {world->canvas.x + pixel.x / PixelsPerUnit(), world->canvas.Top() - pixel.y / PixelsPerUnit()};
}

Vec2 Screen::ToPixels(Vec2 position) {
    return {(position.x - world->canvas.x) * PixelsPerUnit(), (world->canvas.Top() - position.y) * PixelsPerUnit()};
}

void Screen::SetBackground(Color color) {
    Instance().background = color;
    if (Instance().compositor) Instance().compositor->needsFullRedraw = true;
}

void Screen::DrawOnlyToRead() {
    Instance().isWatched = false;
    Pictures::Instance().decodesAhead = false;
}

Pixels Screen::Read() {
    if (!Instance().isWatched) Instance().Draw();
    return Instance().compositor ? Instance().compositor->renderer.Read() : Pixels();
}

} // namespace engine
