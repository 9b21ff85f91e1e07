/*
 * Reads and writes an object's animated properties as up to four plain numbers, so that one
 * interpolation serves them all. A PropertyBinding captures the layout's value, fills in the
 * animation's keys with it, blends them and writes the result through SetNumbers. It then reads
 * the value back, which lets the next Capture tell its own work from a change made elsewhere.
 */
#include "engine/anim/property.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/image.h"
#include <cmath>

namespace engine {

NAMES(Property, Position, World, Scale, Angles, Size, Alpha, Color, Fill, Active);

Numbers::operator Color() const {
    // Interpolation may overshoot, so the numbers are rounded and held within a byte: 270 becomes
    // 255.
    auto byte = [this](int i) { return static_cast<unsigned char>(std::lround(Clamp(values[i], 0, 255))); };
    return {byte(0), byte(1), byte(2), byte(3)};
}

Numbers Numbers::Toward(const Numbers& other, float fraction) const {
    // Starting from a copy makes a fraction of 1 give exactly the other value, free of rounding.
    // Components that this value lacks also come from the other.
    Numbers mixed = other;
    if (fraction != 1)
        for (int i = 0; i < count; ++i) mixed.values[i] = values[i] + (other.values[i] - values[i]) * fraction;
    return mixed;
}

bool Parse(std::string_view text, Numbers& numbers) {
    if (text.starts_with('#')) {
        Color color;
        if (!Parse(text, color)) return false;
        numbers = color;
        return true;
    }
    Numbers read;
    read.count = ParseNumbers(text, read.values);
    if (!read) return false;
    numbers = read;
    return true;
}

std::string Print(const Numbers& numbers) { return PrintNumbers(numbers.values, numbers.count); }

Numbers NumbersOf(const Object& object, Property property) {
    const Placement& placement = object.GetPlacement();
    switch (property) {
        case Property::Position: return placement.position;
        case Property::World: return object.GetWorldPosition();
        case Property::Scale: return placement.scale;
        case Property::Angles: return placement.angles;
        case Property::Size: return placement.size;
        case Property::Active: return float(object.IsActiveSelf());
        case Property::Alpha:
            if (Ref<Group> group = object.Get<Group>()) return group->alpha;
            else if (Ref<Graphic> graphic = object.Get<Graphic>()) return graphic->GetColor().Alpha();
            return 1;
        case Property::Color:
            if (Ref<Graphic> graphic = object.Get<Graphic>()) return graphic->GetColor();
            return {};
        case Property::Fill:
            if (Ref<Image> image = object.Get<Image>()) return image->fill;
            return {};
    }
}

static void SetAlpha(Object& object, float alpha) {
    Ref<Graphic> graphic = object.Get<Graphic>();
    // As in NumbersOf, a group comes before a graphic. An object with neither gets a group.
    if (graphic && !object.Get<Group>()) graphic->SetAlpha(alpha);
    else object.GetOrAdd<Group>()->SetAlpha(alpha);
}

void SetNumbers(Object& object, Property property, const Numbers& to) {
    switch (property) {
        case Property::Position: return object.SetPosition(to);
        case Property::World: return object.SetWorldPosition(to);
        case Property::Scale: return object.SetScale(to);
        case Property::Angles: return object.SetAngles(to);
        case Property::Size: return object.SetSize(to);
        // Between keys of 0 and 1, the object switches on just past the middle.
        case Property::Active: return object.SetActive(to.values[0] > 0.5f);
        case Property::Alpha: return SetAlpha(object, to.values[0]);
        case Property::Color:
            if (Ref<Graphic> graphic = object.Get<Graphic>()) graphic->SetColor(to);
            return;
        case Property::Fill:
            if (Ref<Image> image = object.Get<Image>()) image->SetFill(to.values[0]);
            return;
    }
}

void PropertyBinding::Capture() {
    if (!object) return;
    Numbers current = NumbersOf(*object, property);
    bool isOwnValue = lastApplied && current == lastApplied; // The animation itself has set it.
    // Taking its own result as the original would make positions drift: with x at 100 and a last
    // key of 10, the object stands at 110, and the next play would end at 120.
    if (!isOwnValue) original = current;
}

void PropertyBinding::Apply(const Numbers& from, const Numbers& to, float progress) { Set(Complete(from).Toward(Complete(to), progress)); }

void PropertyBinding::Restore() { Set(original); }

void PropertyBinding::Set(const Numbers& to) {
    if (!object) return;
    SetNumbers(*object, property, to);
    // Read back instead of copied from the argument, since the object may hold a slightly
    // different value, such as a colour rounded to bytes, and Capture tests for equality.
    lastApplied = NumbersOf(*object, property);
}

Numbers PropertyBinding::Complete(const Numbers& key) const {
    Numbers value = original;
    bool isSingle = key.count == 1;
    if (isSingle && property == Property::Angles) {
        value.values[2] = key.values[0];
        return value;
    }
    // An empty key skips the loop and so stands for the original. With an original position of
    // (100, 50, 0), a key of 10 and -20 gives (110, 30, 0).
    int count = isSingle ? value.count : key.count;
    for (int i = 0; i < count; ++i) {
        float number = key.values[isSingle ? 0 : i];
        value.values[i] = property == Property::Position ? original.values[i] + number : number;
    }
    return value;
}

} // namespace engine
