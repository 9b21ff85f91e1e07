#include "engine/anim/property.h"
#include <charconv>
#include <cmath>
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/image.h"

namespace engine {

NAMES(Property, Position, World, Scale, Angles, Size, Alpha, Color, Fill, Active);

Numbers::operator Color() const {
    auto byte = [this](int i) { return static_cast<unsigned char>(std::lround(Clamp(part[i], 0, 255))); };
    return {byte(0), byte(1), byte(2), byte(3)};
}
Numbers Numbers::Toward(const Numbers& other, float by) const {
    Numbers mixed = other;
    if (by != 1)
        for (int i = 0; i < count; ++i) mixed.part[i] = part[i] + (other.part[i] - part[i]) * by;
    return mixed;
}

bool Parse(std::string_view text, Numbers& numbers) {
    if (text.starts_with('#')) {
        Color color;
        return Parse(text, color) ? numbers = color, true : false;
    }
    Numbers read;
    read.count = ParseNumbers(text, read.part);
    return read ? numbers = read, true : false;
}
std::string Print(const Numbers& numbers) {
    std::string text;
    for (int i = 0; i < numbers.count; ++i) {
        char buffer[32];
        auto end = std::to_chars(buffer, buffer + sizeof buffer, numbers.part[i]).ptr;
        text.append(i ? " " : "").append(buffer, end);
    }
    return text;
}

// One number fits where all parts are alike; what is not given stays.
static Vec3 Whole(const Numbers& n, Vec3 old) {
    if (n.count == 1) return {n.part[0], n.part[0], n.part[0]};
    return {n.part[0], n.part[1], n.count > 2 ? n.part[2] : old.z};
}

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
void SetNumbers(Object& object, Property property, const Numbers& to) {
    const Placement& placement = object.GetPlacement();
    switch (property) {
        case Property::Position: return object.SetPosition(Whole(to, placement.position));
        case Property::World: return object.SetWorldPosition(to);
        case Property::Scale: return object.SetScale(Whole(to, placement.scale));
        case Property::Angles: return object.SetAngles(to.count == 1 ? Vec3(0, 0, to.part[0]) : Whole(to, placement.angles));
        case Property::Size: return object.SetSize(Whole(to, {}));
        case Property::Active: return object.SetActive(to.part[0] > 0.5f);
        case Property::Alpha:
            if (Ref<Graphic> graphic = object.Get<Graphic>(); graphic && !object.Get<Group>()) graphic->SetAlpha(to.part[0]);
            else object.GetOrAdd<Group>()->SetAlpha(to.part[0]);
            return;
        case Property::Color:
            if (Ref<Graphic> graphic = object.Get<Graphic>()) graphic->SetColor(to);
            return;
        case Property::Fill:
            if (Ref<Image> image = object.Get<Image>()) image->SetFill(to.part[0]);
            return;
    }
}

} // namespace engine
