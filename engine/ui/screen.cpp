#include "engine/ui/screen.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/render/quads.h"
#include "engine/ui/camera.h"
#include "engine/ui/graphic.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <deque>
#include <utility>

namespace engine {

constexpr Vec2 Reference{1080, 1920};

// In how many pixels an object shows a unit. In steps, so that one which grows does not draw anew in each frame.
static float DetailFor(const Affine& world) {
    float scale = std::sqrt(std::abs(world.a * world.d - world.b * world.c)), detail = 1;
    while (scale > detail * 1.25f && detail < 4) detail *= 1.5f;
    while (scale < detail * 0.6f && detail > 0.1f) detail /= 2;
    return detail * Screen::PixelsPerUnit();
}

static Affine OnPixels(Affine world) {
    if (world.a != 1 || world.b != 0 || world.c != 0 || world.d != 1) return world;
    Vec2 pixel = Screen::ToPixels({world.tx, world.ty}), place = Screen::FromPixels({std::round(pixel.x), std::round(pixel.y)});
    world.tx = place.x;
    world.ty = place.y;
    return world;
}

struct Screen::Kept {
    // An object on the screen.
    struct Shown {
        const Object* object = nullptr;
        Standing standing;
        std::vector<std::shared_ptr<Region>> regions;
        float detail = 1;
        bool onPixels = false;
        // The last walk through the tree that visited the object, and how many objects it had visited before.
        unsigned walk = 0, place = 0;
    };

    struct Place {
        int order;
        unsigned shown;
    };

    Renderer renderer;
    Damage damage;
    DrawList drawList;
    Quads quads{renderer.atlas, damage};
    Sheet sheet{.atlas = renderer.atlas, .white = Sprite::Of({2, 2, std::vector<unsigned char>(16, 255)})};
    // Object::shown is an index into this. A deque keeps references valid while objects are added.
    std::deque<Shown> shown{1};
    // The quads of each shown object. They are apart from it, because sorting reads nothing else.
    std::vector<Block> blocks{1};
    std::vector<unsigned> free;
    // Both run from the back to the front.
    std::vector<unsigned> order;
    std::vector<Place> places;
    std::vector<Ref<Object>> changed;
    std::vector<Object*> roots;
    // The filters of the last drawn frame.
    std::vector<Ref<CameraFilter>> filters;
    // What surrounds the roots.
    Standing around;
    int width = 0, height = 0;
    // The number of the current walk, and the former place of the object that it visited last.
    unsigned walk = 0, last = 0;
    bool isOrdered = false, isStale = true;
    bool isResizing = false; // Every graphic is drawn anew, as glyphs are made for the size of a pixel.
    bool isLayered = true; // No object has moved to another canvas order since the last walk.

    bool Has(const Object& object) const { return shown[object.shown].object == &object; }

    bool IsResized() const { return around.rect != world->canvas || width != world->settings.width || height != world->settings.height; }

    void Update();
    void WalkAll();
    void Visit(Object& object, const Standing& above, bool moved, bool all);
    bool Stand(Object& object, const Standing& above, bool anew);
    void Draw(const Object& object, Shown& one);
    void Order();
    std::vector<FilterPass> FilterPasses() const;
};

// Visits the changed objects, and their descendants as far as the change affects them. Only a change of the tree itself needs a walk
// through all of it, which draws only what is new.
void Screen::Kept::Update() {
    World& w = *world;
    isResizing = IsResized();
    if (isResizing) damage.SetCanvas(w.canvas);
    bool all = isResizing || roots != w.roots;
    changed.swap(w.redrawn);
    for (Ref<Object> ref : changed)
        if (Object* object = ref.Get()) all |= (object->redraw & Object::Tree) || (object->active && !Has(*object));
    if (all) WalkAll();
    isResizing = false;
    for (Ref<Object> ref : changed) {
        Object* object = ref.Get();
        if (!object || !object->redraw) continue;
        if (object->active) Visit(*object, object->parent ? shown[object->parent->shown].standing : around, false, false);
        else object->redraw = 0; // It is drawn again when it is shown.
    }
    changed.clear();
    if (!isLayered) WalkAll();
    if (!isOrdered) Order();
}

void Screen::Kept::WalkAll() {
    ++walk;
    roots = world->roots;
    width = world->settings.width;
    height = world->settings.height;
    around.rect = around.within.clip = world->canvas;
    places.clear();
    last = 0;
    for (Object* root : roots)
        if (root->active) Visit(*root, around, false, true);
    for (unsigned i = 1; i < shown.size(); ++i) {
        if (!shown[i].object || shown[i].walk == walk) continue;
        quads.Give(blocks[i]);
        shown[i] = {};
        free.push_back(i);
    }
    auto isBelow = [](const Place& a, const Place& b) { return a.order < b.order; };
    if (!std::is_sorted(places.begin(), places.end(), isBelow)) std::stable_sort(places.begin(), places.end(), isBelow);
    isStale |= !isLayered;
    isOrdered = false;
    isLayered = true;
}

void Screen::Kept::Visit(Object& object, const Standing& above, bool moved, bool all) {
    unsigned char change = std::exchange(object.redraw, 0);
    bool isNew = !Has(object);
    if (isNew) {
        if (free.empty()) {
            free.push_back(unsigned(shown.size()));
            shown.emplace_back();
            blocks.emplace_back();
        }
        object.shown = free.back();
        free.pop_back();
        shown[object.shown].object = &object;
    }
    bool anew = isNew || isResizing || change & (Object::Appearance | Object::SizeChanged);
    if (anew || moved || change) moved = Stand(object, above, anew);
    Shown& one = shown[object.shown];
    if (all) {
        if (one.walk) { // An earlier place than the previous object's means that the order has changed.
            isStale |= one.place < last;
            last = one.place;
        }
        one.walk = walk;
        one.place = unsigned(places.size());
        places.push_back({one.standing.order, object.shown});
    }
    if (!moved && !all) return;
    for (Object* child : object.children)
        if (child->active) Visit(*child, one.standing, moved, all);
}

// Returns whether the object's placement, clipping or order has changed.
bool Screen::Kept::Stand(Object& object, const Standing& above, bool anew) {
    Shown& one = shown[object.shown];
    Standing now = above;
    now.world = above.world * object.ToParent();
    now.rect = object.rect;
    now.cut = above.within;
    for (Component* component : object.components)
        if (Widget* widget = component->AsWidget(); widget && component->IsEnabled()) widget->ApplyTo(now);
    float detail = DetailFor(now.world);
    anew |= now.rect != one.standing.rect || detail != one.detail;
    bool moved = now != one.standing;
    isLayered &= now.order == one.standing.order;
    one.standing = now;
    one.detail = detail;
    if (anew) Draw(object, one);
    if (anew || moved) quads.Stand(blocks[object.shown], now, one.onPixels ? OnPixels(now.world) : now.world);
    return moved;
}

void Screen::Kept::Draw(const Object& object, Shown& one) {
    Painter painter;
    painter.sheet = &sheet;
    sheet.quads.clear();
    sheet.onPixels = false;
    sheet.space = one.standing.rect;
    sheet.scale = one.detail;
    sheet.pixelsPerUnit = std::max(one.detail, PixelsPerUnit()); // A growing text rasterises its glyphs only once.
    for (Component* component : object.components) {
        if (!component->IsEnabled() || !component->GetType().Is(Graphic::Type())) continue;
        auto* graphic = static_cast<Graphic*>(component);
        sheet.grey = static_cast<unsigned char>(Clamp(graphic->grey, 0, 1) * 255);
        try {
            graphic->Draw(painter);
        } catch (...) {
            LogFailure(graphic);
        }
    }
    one.regions.swap(sheet.regions);
    sheet.regions.clear();
    one.onPixels = sheet.onPixels;
    if (quads.Put(blocks[object.shown], sheet.quads)) isOrdered = false;
}

void Screen::Kept::Order() {
    order.clear();
    for (const Place& place : places) {
        Block block = blocks[place.shown];
        for (unsigned quad = block.first; quad < block.first + block.room; ++quad) order.push_back(quad);
    }
    isOrdered = true;
}

// Each filter follows the last object that its camera shows.
std::vector<FilterPass> Screen::Kept::FilterPasses() const {
    std::vector<FilterPass> passes;
    for (const Ref<CameraFilter>& filter : filters) {
        unsigned count = 0, covered = 0;
        for (const Place& place : places) {
            count += blocks[place.shown].room;
            if (filter->Covers(*shown[place.shown].object)) covered = count;
        }
        if (covered) passes.push_back({covered, filter->kind});
    }
    std::ranges::stable_sort(passes, {}, &FilterPass::quadCount);
    return passes;
}

Screen::Screen() = default;
Screen::~Screen() = default;

void Screen::Draw() {
    if (!kept) kept = std::make_unique<Kept>();
    Kept& k = *kept;
    k.renderer.atlas.ReleaseUnusedPages();
    k.isStale |= k.filters != CameraFilter::Enabled();
    k.filters = CameraFilter::Enabled();
    if (world->redrawn.empty() && k.roots == world->roots && !k.IsResized() && !k.isStale) return;
    k.Update();
    k.quads.Upload(k.renderer);
    const Rect& canvas = world->canvas;
    if (std::exchange(k.isStale, false)) k.damage.Add(canvas);
    std::vector<Rect> changed = k.damage.Take();
    if (changed.empty()) return;
    if (!k.filters.empty()) changed = {canvas}; // A filter reads pixels beside the one that it writes.
    Vec2 pixelsPerUnit{k.width / canvas.width, k.height / canvas.height};
    k.drawList.Build({k.quads.Footprints(), k.order, k.FilterPasses(), canvas, pixelsPerUnit}, changed);
    auto start = std::chrono::steady_clock::now();
    k.renderer.Resize(k.width, k.height);
    k.renderer.Draw(k.drawList, canvas, background);
    work.seconds += std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    work.calls = k.renderer.calls;
    for (const Rect& area : changed) work.screens += area.width * area.height / (canvas.width * canvas.height);
    ++work.frames;
}

void Screen::Show() const {
    if (kept) kept->renderer.Show();
}

// The size policy.
void Screen::Resize(int width, int height, Edges covered) {
    world->settings.width = width;
    world->settings.height = height;
    world->covered = covered;
    Vec2 size = width * Reference.y > height * Reference.x ? Vec2{Reference.y * width / height, Reference.y}
                                                           : Vec2{Reference.x, Reference.x * height / width};
    Rect canvas{-size.x / 2, -size.y / 2, size.x, size.y};
    if (world->canvas != canvas)
        for (Object* root : world->roots) root->Touch(Object::Moved);
    world->canvas = canvas;
    for (Object* root : world->roots)
        for (Ref<SafeArea> area : root->AllInChildren<SafeArea>()) area->OnEnable();
}

Rect Screen::Space() { return world->canvas; }

Rect Screen::SafeSpace() {
    const Rect& all = world->canvas;
    const Edges& covered = world->covered;
    float unit = 1 / PixelsPerUnit();
    return {all.x + covered.left * unit, all.y + covered.bottom * unit, all.width - (covered.left + covered.right) * unit,
            all.height - (covered.top + covered.bottom) * unit};
}

float Screen::PixelsPerUnit() { return world->settings.width / world->canvas.width; }

Vec2 Screen::FromPixels(Vec2 pixel) {
    return {world->canvas.x + pixel.x / PixelsPerUnit(), world->canvas.Top() - pixel.y / PixelsPerUnit()};
}

Vec2 Screen::ToPixels(Vec2 place) {
    return {(place.x - world->canvas.x) * PixelsPerUnit(), (world->canvas.Top() - place.y) * PixelsPerUnit()};
}

void Screen::SetBackground(Color color) {
    Instance().background = color;
    if (Instance().kept) Instance().kept->isStale = true;
}

void Screen::DrawOnlyToRead() { Instance().isWatched = false; }

Pixels Screen::Read() {
    if (!Instance().isWatched) Instance().Draw();
    return Instance().kept ? Instance().kept->renderer.Read() : Pixels();
}

} // namespace engine
