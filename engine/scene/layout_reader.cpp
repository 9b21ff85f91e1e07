#include "engine/scene/layout_reader.h"
#include "engine/anim/property.h"
#include "engine/data/words.h"
#include "engine/render/pictures.h"
#include "engine/scene/layout_handles.h"
#include "engine/scene/styles.h"
#include "engine/scene/template.h"
#include "engine/text/utf.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"

namespace engine {

class LayoutReader {
  public:
    LayoutReader(const std::string& name, const std::string& xml, AssetOrigin origin) : file(name, xml), origin(origin) {}

    Object* Read() {
        Node element = file.Root();
        bool isUse = element.name() == std::string_view("Use");
        Object* root = isUse ? ReadUse(element, element.attribute("template").value()) : new Object("");
        root->name = element.attribute("name").value();
        root->isTemplate = true;
        try {
            ApplyElement(element, *root, isUse);
            handles.ResolveAll(file);
        } catch (...) {
            delete root;
            throw;
        }
        return root;
    }

  private:
    using Node = pugi::xml_node;

    // Gives an object its components, place and children. The attributes of a <Use> have already gone to its template.
    void ApplyElement(Node element, Object& object, bool isUse) {
        size_t inherited = object.components.size();
        if (const TypeInfo* type = ComponentOf(element)) object.Make(*type);
        AddLabel(element, object, nullptr);
        ReadComponents(element, object);
        if (!isUse) {
            Attributes attributes = AttributesOf(element);
            if (attributes.Has("layout")) Implied<LayoutGroup>(object);
            Place(element, object, attributes);
            for (auto& [name, value] : attributes) Set(element, object, name, value);
        }
        ReadChildren(element, object);
        BindDefaultPaths(element, object, inherited);
    }

    void ReadComponents(Node element, Object& object) {
        for (Node child : element.children()) {
            const TypeInfo* type = child.attribute("name") ? nullptr : ComponentOf(child, FirstTypeOf(object));
            if (!type) continue;
            Component& component = *object.Make(*type);
            Component& first = *object.components.front();
            if (&first != &component) LayoutHandles::Nest(first, component);
            FillComponent(child, component);
        }
    }

    static const TypeInfo* FirstTypeOf(const Object& object) {
        return object.components.empty() ? nullptr : &object.components.front()->GetType();
    }

    void AddLabel(Node element, Object& object, Component* component) {
        std::string label = element.attribute("ref").value();
        if (!label.empty() && !handles.AddLabel(label, object, component)) file.Fail(element, "ref=\"" + label + "\" is used twice");
    }

    void ReadChildren(Node element, Object& object) {
        for (Node child : element.children()) {
            if (child.type() != pugi::node_element) continue;
            if (child.name() == std::string_view("Edit")) ReadEdit(child, object);
            else if (child.attribute("name") && (ComponentOf(child) || IsPlain(child))) ReadChild(child, object);
            else if (!ComponentOf(child, FirstTypeOf(object))) ReadItem(child, object);
        }
    }

    void BindDefaultPaths(Node element, Object& object, size_t firstComponent) {
        for (size_t i = firstComponent; i < object.components.size(); ++i) handles.AddUsual(*object.components[i], element);
    }

    // Changes an object that a template has made: its name, its fields, and what it holds.
    void ReadEdit(Node element, Object& owner) {
        std::string path = element.attribute("path").value();
        Object* object = owner.Find(path).Get();
        if (!object) file.Fail(element, "nothing to edit at \"" + path + "\"");
        if (pugi::xml_attribute name = element.attribute("name")) object->name = name.value();
        AddLabel(element, *object, nullptr);
        size_t inherited = object->components.size();
        ReadComponents(element, *object);
        Attributes attributes = AttributesOf(element);
        attributes.Remove("path");
        bool isActive = Take(element, attributes, "active", object->activeSelf);
        if (HasPlacement(attributes)) PlaceAgain(element, *object, attributes);
        object->activeSelf = isActive;
        for (auto& [name, value] : attributes) Set(element, *object, name, value);
        ReadChildren(element, *object);
        BindDefaultPaths(element, *object, inherited);
    }

    static bool HasPlacement(const Attributes& attributes) {
        for (const char* name : {"size", "width", "height", "anchor", "inset", "pos", "pivot", "angle", "angles", "scale"})
            if (attributes.Has(name)) return true;
        return false;
    }

    void PlaceAgain(Node element, Object& object, Attributes& attributes) {
        if (Ref<SizeFitter> fitter = object.Get<SizeFitter>()) fitter->x = fitter->y = false;
        Place(element, object, attributes);
    }

    static bool IsPlain(Node element) {
        std::string_view tag = element.name();
        return tag == "Object" || tag == "Use" || tag == "Template";
    }

    static const TypeInfo* ComponentOf(Node element, const TypeInfo* neighbour = nullptr) {
        const TypeInfo* type = element.type() == pugi::node_element && !IsPlain(element) ? FindType(element.name(), neighbour) : nullptr;
        return type && type->Is(Component::Type()) && type->create ? type : nullptr;
    }

    void ReadChild(Node element, Object& parent) {
        if (++depth > 64) file.Fail(element, "nested too deeply");
        std::string_view tag = element.name();
        const char* layout = element.attribute(tag == "Template" ? "use" : "template").value();
        Object* child = tag == "Use" || *layout ? ReadUse(element, layout) : new Object("");
        child->name = element.attribute("name").value();
        child->parent = &parent;
        parent.children.push_back(child);
        child->isTemplate = tag == "Template";
        ApplyElement(element, *child, *layout != 0);
        if (tag == "Template") AddTemplate(element, parent, *child);
        --depth;
    }

    // Another layout in this place. Its "$name" values come from here; what else is given here goes before its own.
    Object* ReadUse(Node element, const std::string& layout) {
        if (layout.empty()) file.Fail(element, "\"template\" is missing");
        if (outer > 16) file.Fail(element, "\"" + layout + "\" uses itself");
        std::string inner;
        try {
            inner = LayoutFile::Load(layout, LayoutFile::OriginOfParts(origin));
        } catch (const LayoutError& error) {
            file.Fail(element, error.what());
        }
        LayoutReader reader(layout + ".xml", inner, origin);
        reader.outer = outer + 1;
        for (auto& [name, value] : AttributesOf(element)) {
            bool isParameter = reader.file.Holds("\"$" + name + "\"") || reader.file.Holds("\"$" + name + "=");
            (isParameter ? reader.given : reader.before)[name] = value;
        }
        return reader.Read();
    }

    void AddTemplate(Node element, Object& list, Object& row) {
        for (Component* component : list.components)
            if (const Member* member = component->GetType().FindMember("templates"); member && member->shape.kind == Kind::List) {
                *static_cast<Ref<Object>*>(member->shape.items->add(reinterpret_cast<char*>(component) + member->offset, "")) = &row;
                if (auto* view = dynamic_cast<ListView*>(component)) view->templateSources.push_back(file.PlaceOf(element));
                return;
            }
        file.Fail(element, "only a list has templates");
    }

    // Those of the styles, then the element's own, then what a surrounding layout says.
    Attributes AttributesOf(Node element) const {
        Attributes own, all;
        for (pugi::xml_attribute a : element.attributes())
            if (std::string value = ValueOf(a); !value.empty() || !*a.value()) own[a.name()] = value;
        if (element == file.Root())
            for (auto& [name, value] : before) own[name] = value;
        if (const std::string* styles = own.Find("style"))
            for (std::string_view style : Words(*styles)) {
                const Attributes* found = Styles::Instance().Find(style);
                if (!found) file.Fail(element, "no style \"" + std::string(style) + "\"");
                for (auto& [name, value] : *found) all[name] = value;
            }
        for (auto& [name, value] : own) all[name] = value;
        for (const char* known : {"name", "ref", "style", "template", "use"}) all.Remove(known);
        return all;
    }

    // Replaces "$name" or "$name=default" with what the surrounding layout gives. Without either, the value is empty.
    std::string ValueOf(pugi::xml_attribute attribute) const {
        std::string_view value = attribute.value();
        if (!value.starts_with('$')) return std::string(value);
        size_t equals = value.find('=');
        if (const std::string* found = given.Find(value.substr(0, equals).substr(1))) return *found;
        return equals == value.npos ? "" : std::string(value.substr(equals + 1));
    }

    static std::string Take(Attributes& all, std::string_view name) {
        const std::string* found = all.Find(name);
        std::string value = found ? *found : "";
        all.Remove(name);
        return value;
    }

    template <class T> T Read(Node element, std::string_view name, const std::string& value, T otherwise) const {
        if (!value.empty() && !engine::ParseInto(&otherwise, shape<T>, value))
            file.Fail(element, std::string(name) + "=\"" + value + "\" cannot be read");
        return otherwise;
    }

    template <class T> T Take(Node element, Attributes& all, std::string_view name, T otherwise) const {
        return Read(element, name, Take(all, name), otherwise);
    }

    // An axis without a size of its own is as long as the parent's, or as the content where it is anchored to a side.
    void Place(Node element, Object& object, Attributes& attributes) {
        Placement& p = object.placement;
        object.activeSelf = Take(element, attributes, "active", true);
        Vec2 size = Take(element, attributes, "size", Vec2{-1, -1});
        bool isFixed = size.x >= 0;
        float width = Take(element, attributes, "width", size.x), height = Take(element, attributes, "height", size.y);
        std::string anchor = Take(attributes, "anchor");
        Edges inset = Take(element, attributes, "inset", Edges());
        p.angles.z = Take(element, attributes, "angle", 0.f);
        p.angles = Take(element, attributes, "angles", p.angles);
        p.scale = Take(element, attributes, "scale", p.scale);
        bool inGroup = object.parent && object.parent->Get<LayoutGroup>();
        bool hasGroup = bool(object.Get<LayoutGroup>());

        Vec2 part = PartOf(anchor.empty() || anchor == "fill" ? Anchor::Center : Read(element, "anchor", anchor, Anchor::Center));
        const bool isAtSideX = !anchor.empty() && part.x != 0.5f, isAtSideY = !anchor.empty() && part.y != 0.5f;
        const bool isAsHighAsItsRows = hasGroup && anchor != "fill";
        const bool fitX = width < 0 && isAtSideX, fitY = height < 0 && (isAtSideY || isAsHighAsItsRows);
        PlaceAlong(p.anchorMin.x, p.anchorMax.x, p.pivot.x, p.position.x, p.size.x, part.x, width, fitX, inset.left, inset.right);
        PlaceAlong(p.anchorMin.y, p.anchorMax.y, p.pivot.y, p.position.y, p.size.y, 1 - part.y, height, fitY, inset.bottom, inset.top);
        p.position = p.position + Vec3(Take(element, attributes, "pos", Vec2()));
        p.pivot = Take(element, attributes, "pivot", p.pivot);

        // Another layout may use this root in a group, or a list as a row.
        bool mayJoinGroup = !object.parent && (width >= 0 || height >= 0);
        if (!isFixed && (inGroup || mayJoinGroup)) {
            LayoutElement& hint = Implied<LayoutElement>(object);
            hint.width = width;
            hint.height = height;
        }
        if (!inGroup && (fitX || fitY)) {
            SizeFitter& fitter = Implied<SizeFitter>(object);
            fitter.x = fitX;
            fitter.y = fitY;
        }
    }

    static void PlaceAlong(float& anchorMin, float& anchorMax, float& pivot, float& position, float& size, float part, float length,
                           bool fits, float before, float after) {
        if (length < 0 && !fits) { // It fills the parent's whole length.
            anchorMin = 0;
            anchorMax = 1;
            pivot = 0.5f;
            size = -before - after;
            position = (before - after) / 2;
            return;
        }
        anchorMin = anchorMax = pivot = part;
        size = std::max(length, 0.f);
        if (part == 0) position = before;
        else if (part == 1) position = -after;
        else position = before - after;
    }

    // A field of the object's components; or of one that the attribute implies; or of a button's caption.
    void Set(Node element, Object& object, const std::string& name, const std::string& value) {
        if (name == "alpha") return SetAlpha(element, object, value);
        for (Component* component : object.components)
            if (SetField(element, *component, name, value)) return;
        if (name == "tag") return object.SetTag(value);
        if (name == "sprite" || name == "color") return void(SetField(element, Implied<Image>(object), name, value));
        if (name == "grow" || name == "growY" || name == "ignored" || name == "leastWidth" || name == "leastHeight")
            return void(SetField(element, Implied<LayoutElement>(object), name, value));
        if (LayoutGroup::Type().FindMember(name)) return void(SetField(element, Implied<LayoutGroup>(object), name, value));
        std::string captions = name == "fontColor" ? "color" : name;
        if (Text::Type().FindMember(captions)) return void(SetField(element, Caption(object), captions, value));
        file.Fail(element, "nothing here has a field \"" + name + "\"");
    }

    bool SetField(Node element, Component& component, const std::string& name, const std::string& value) {
        return SetField(element, {&component}, component.GetType(), name, value);
    }

    // "field.member" names a member of a record. A value for a record as a whole goes to its last member.
    bool SetField(Node element, const Filled& whole, const TypeInfo& type, std::string_view name, const std::string& value) {
        size_t dot = name.find('.');
        const Member* member = FindField(type, name.substr(0, dot));
        if (!member) return false;
        if (member->shape.kind == Kind::Record) {
            const TypeInfo& record = member->shape.type();
            return SetField(element, whole.Inside(*member), record, dot == name.npos ? LastMemberOf(record) : name.substr(dot + 1), value);
        }
        if (dot != name.npos) return false;
        if (LayoutHandles::IsHandle(member->shape)) handles.Add(whole, *member, value, element);
        else if (!FillField(whole.Find(), *member, value)) file.Fail(element, std::string(name) + "=\"" + value + "\" cannot be read");
        return true;
    }

    static const Member* FindField(const TypeInfo& whole, std::string_view name) {
        const Member* member = whole.FindMember(name);
        for (const TypeInfo* type = &whole; !member && type; type = type->Base())
            for (const Member* m = type->members; m->name; ++m)
                if (!LayoutHandles::IsHandle(m->shape) && name == m->path) member = m;
        return member && member->shape.copy ? member : nullptr;
    }

    static std::string_view LastMemberOf(const TypeInfo& record) {
        std::string_view last;
        for (const Member* m = record.members; m->name; ++m) last = m->name;
        return last;
    }

    // Colours may be given by their names.
    static bool FillField(void* whole, const Member& member, const std::string& value) {
        void* field = static_cast<char*>(whole) + member.offset;
        const Shape& shape = member.shape;
        const auto* parsing = (shape.item ? shape.item : &shape)->parsing;
        bool mayBeColor = parsing == &ParsingOf<Color>::parsing || parsing == &ParsingOf<Numbers>::parsing;
        if (!mayBeColor) return engine::ParseInto(field, shape, value);
        std::string colors;
        for (const std::string& name : Split(value, "|")) colors.append(colors.empty() ? "" : "|").append(ResolveColor(name));
        return engine::ParseInto(field, shape, colors);
    }

    // Turns "night", or "night/60" for an opacity of 60 percent, into its value. Any other text is returned as it is.
    static std::string ResolveColor(std::string_view text) {
        size_t slash = text.find('/');
        std::string_view value = Styles::Instance().Color(text.substr(0, slash));
        if (slash == text.npos) return std::string(value);
        Color color;
        float percent = 0;
        if (!Parse(value, color) || !engine::ParseInto(&percent, shape<float>, text.substr(slash + 1))) return std::string(text);
        return Print(color.WithAlpha(percent / 100));
    }

    void SetAlpha(Node element, Object& object, const std::string& value) {
        float alpha = Read(element, "alpha", value, 1.f);
        if (Ref<Graphic> graphic = object.Get<Graphic>()) graphic->SetAlpha(alpha);
        else Implied<Group>(object).alpha = alpha;
    }

    template <class C> C& Implied(Object& object) {
        if (Ref<C> there = object.Get<C>()) return *there;
        return static_cast<C&>(*object.Make(C::Type()));
    }

    Text& Caption(Object& object) {
        for (Object* child : object.children)
            if (child->name == "Text") return Implied<Text>(*child);
        auto* text = new Object("Text");
        text->parent = &object;
        object.children.push_back(text);
        text->placement.anchorMin = {0, 0};
        text->placement.anchorMax = {1, 1};
        text->placement.size = {-48, 0}; // The text keeps clear of a button's round ends.
        return Implied<Text>(*text);
    }

    void FillComponent(Node element, Component& component) {
        const TypeInfo& type = component.GetType();
        AddLabel(element, component.GetObject(), &component);
        Attributes attributes = AttributesOf(element);
        component.SetEnabled(Take(element, attributes, "enabled", true));
        for (auto& [name, value] : attributes)
            if (!SetField(element, component, name, value)) file.Fail(element, std::string(type.name) + " has no field \"" + name + "\"");
        for (Node item : element.children()) {
            if (const TypeInfo* inner = ComponentOf(item, &type)) ReadNested(item, *inner, component);
            else if (item.type() == pugi::node_element) AddItem(item, {&component}, type);
        }
    }

    // A component inside the element of another stands on the same object, and joins a field of that other.
    void ReadNested(Node element, const TypeInfo& type, Component& outer) {
        Component& inner = *outer.GetObject().Make(type);
        if (!LayoutHandles::Nest(outer, inner)) file.Fail(element, std::string(outer.GetType().name) + " cannot hold a " + type.name);
        FillComponent(element, inner);
    }

    // An item of a list field: <states name="open" .../>
    void ReadItem(Node element, Object& object) {
        for (Component* component : object.components)
            if (component->GetType().FindMember(element.name())) return AddItem(element, {component}, component->GetType());
        file.Fail(element, "no component or list \"" + std::string(element.name()) + "\"");
    }

    // Adds an item to a list of a component or of another item.
    void AddItem(Node element, const Filled& whole, const TypeInfo& type) {
        const Member* member = type.FindMember(element.name());
        if (!member || !member->shape.items || member->shape.kind == Kind::Map || member->shape.item->kind != Kind::Record)
            file.Fail(element, std::string(type.name) + " has no list \"" + element.name() + "\"");
        member->shape.items->add(static_cast<char*>(whole.Find()) + member->offset, "");
        FillRecord(element, whole.Last(*member), member->shape.item->type());
    }

    void FillRecord(Node element, const Filled& record, const TypeInfo& type) {
        for (pugi::xml_attribute a : element.attributes())
            if (!SetField(element, record, type, a.name(), ValueOf(a)))
                file.Fail(element, std::string(type.name) + " has no field \"" + a.name() + "\"");
        for (Node item : element.children())
            if (item.type() == pugi::node_element) AddItem(item, record, type);
    }

    LayoutFile file;
    AssetOrigin origin;
    Attributes given, before; // The layout's user gives these: values for "$name", and attributes of the root.
    LayoutHandles handles;
    int depth = 0, outer = 0;
};

Object* ReadLayout(const std::string& file, const std::string& xml, AssetOrigin origin) {
    bool& prefersPackages = Pictures::Instance().PrefersPackages;
    ScopedValue preference(prefersPackages, origin == AssetOrigin::Package, prefersPackages);
    return LayoutReader(file, xml, origin).Read();
}

} // namespace engine
