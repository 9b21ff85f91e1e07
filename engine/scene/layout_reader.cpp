#include "engine/scene/layout_reader.h"
#include "engine/core/describe.h"
#include "engine/data/packages.h"
#include "engine/scene/styles.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"
#include <algorithm>
#include <pugixml.hpp>

namespace engine {

namespace {

int LineOf(const std::string& text, std::ptrdiff_t offset) {
    return 1 + int(std::count(text.begin(), text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ptrdiff_t(text.size())), '\n'));
}

pugi::xml_document Parsed(const std::string& xml, const std::string& file) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
    if (!result) throw LayoutError(file + ":" + std::to_string(LineOf(xml, result.offset)) + ": " + result.description());
    if (!document.document_element()) throw LayoutError(file + ":1: no element");
    return document;
}

std::string FileOf(std::string_view path) { return std::string(path) + ".xml"; }

} // namespace

// The style sheet.
Styles::Styles() {
    std::string file = "style.xml", xml = LoadLayout("style");
    pugi::xml_document document = Parsed(xml, file);
    for (pugi::xml_node node : document.document_element()) {
        std::string name = node.attribute("name").value();
        if (node.name() == std::string_view("Color")) colors[name] = node.attribute("value").value();
        if (node.name() != std::string_view("Style")) continue;
        Attributes& style = styles[name];
        if (const Attributes* base = Find(node.attribute("base").value())) style = *base;
        for (pugi::xml_attribute a : node.attributes())
            if (a.name() != std::string_view("name") && a.name() != std::string_view("base")) style.emplace_back(a.name(), a.value());
    }
}
const Styles::Attributes* Styles::Find(std::string_view style) const {
    auto found = styles.find(style);
    return found == styles.end() ? nullptr : &found->second;
}
std::string_view Styles::Color(std::string_view name) const {
    auto found = colors.find(name);
    return found == colors.end() ? name : std::string_view(found->second);
}

std::string LoadLayout(std::string_view path) {
    std::optional<std::string> xml = ReadAsset(AssetKind::Template, path);
    if (!xml) throw LayoutError("no layout \"" + std::string(path) + "\"");
    return *xml;
}

class LayoutReader {
  public:
    LayoutReader(const std::string& file, const std::string& xml) : file(file), xml(xml), document(Parsed(xml, file)) {}
    Object* Read() {
        std::unique_ptr<Object, void (*)(Object*)> root(ReadRoot(), [](Object* unfinished) { delete unfinished; });
        return root.release();
    }

  private:
    using Attributes = Styles::Attributes;
    using Node = pugi::xml_node;
    struct Binding { // a field that holds a handle: filled when all below it stands
        Component* component;
        const Member* member;
        std::string path;
        Node at;
    };

    Object* ReadRoot() {
        Node element = document.document_element();
        auto* root = new Object(element.attribute("name").value());
        root->asleep = true;
        try {
            Fill(element, *root, AttributesOf(element));
            for (const Binding& binding : bindings) Bind(binding);
        } catch (...) {
            delete root;
            throw;
        }
        return root;
    }

    // An object: its place, its components, its children.
    void Fill(Node element, Object& object, Attributes attributes) {
        if (const TypeInfo* type = ComponentOf(element)) Make(object, *type, element);
        for (Node child : element.children())
            if (const TypeInfo* type = child.attribute("name") ? nullptr : ComponentOf(child))
                FillComponent(child, Make(object, *type, child));
        if (IsIn(attributes, "layout")) Implied<LayoutGroup>(object);
        Place(element, object, attributes);
        for (auto& [name, value] : attributes) Set(element, object, name, value);
        for (Node child : element.children()) {
            if (child.type() != pugi::node_element) continue;
            if (child.attribute("name") && (ComponentOf(child) || IsPlain(child))) ReadChild(child, object);
            else if (!ComponentOf(child)) ReadItem(child, object);
        }
        for (Component* component : object.components) BindUsual(*component, element);
    }

    static bool IsPlain(Node element) {
        std::string_view tag = element.name();
        return tag == "Object" || tag == "Use" || tag == "Template";
    }
    static const TypeInfo* ComponentOf(Node element) {
        const TypeInfo* type = element.type() == pugi::node_element && !IsPlain(element) ? FindType(element.name()) : nullptr;
        return type && type->Is(Component::Type()) && type->create ? type : nullptr;
    }

    void ReadChild(Node element, Object& parent) {
        if (++depth > 64) Fail(element, "nested too deeply");
        std::string_view tag = element.name();
        const char* layout = element.attribute(tag == "Template" ? "use" : "template").value();
        Object* child = tag == "Use" || *layout ? ReadUse(element, layout) : new Object("");
        child->name = element.attribute("name").value();
        child->parent = &parent;
        parent.children.push_back(child);
        child->asleep = tag == "Template";
        if (!*layout) Fill(element, *child, AttributesOf(element));
        if (tag == "Template") AddTemplate(element, parent, *child);
        --depth;
    }

    // Another layout in this place. Its "$name" values come from here; what else is given here goes before its own.
    Object* ReadUse(Node element, const std::string& layout) {
        if (!*layout.c_str()) Fail(element, "\"template\" is missing");
        if (outer > 16) Fail(element, "\"" + layout + "\" uses itself");
        std::string inner;
        try {
            inner = LoadLayout(layout);
        } catch (const LayoutError& error) { Fail(element, error.what()); }
        LayoutReader reader(FileOf(layout), inner);
        reader.outer = outer + 1;
        for (auto& [name, value] : AttributesOf(element)) {
            bool asked = inner.find("\"$" + name + "\"") != inner.npos;
            if (name != "template" && name != "use") (asked ? reader.given : reader.before).emplace_back(name, value);
        }
        return reader.ReadRoot();
    }

    void AddTemplate(Node element, Object& list, Object& row) {
        for (Component* component : list.components)
            if (const Member* member = component->GetType().FindMember("templates"); member && member->shape.kind == Kind::List) {
                *static_cast<Ref<Object>*>(member->shape.items->add(reinterpret_cast<char*>(component) + member->offset, "")) = &row;
                return;
            }
        Fail(element, "only a list has templates");
    }

    // Attributes: those of the styles, then the element's own, then what a surrounding layout says.
    Attributes AttributesOf(Node element) const {
        Attributes own, all;
        for (pugi::xml_attribute a : element.attributes()) own.emplace_back(a.name(), a.value());
        if (element == document.document_element())
            for (auto& [name, value] : before) Put(own, name, value);
        for (auto& [name, value] : own)
            if (value.starts_with('$')) value = ValueOf(given, value.substr(1));
        std::string styles = ValueOf(own, "style");
        for (size_t at = 0; at < styles.size();) {
            size_t end = std::min(styles.find(' ', at), styles.size());
            std::string style = styles.substr(at, end - at);
            const Attributes* found = Styles::Instance().Find(style);
            if (!found) Fail(element, "no style \"" + style + "\"");
            for (auto& [name, value] : *found) Put(all, name, value);
            at = end + 1;
        }
        for (auto& [name, value] : own)
            if (name != "style" && !(value.empty() && element.attribute(name.c_str()).value()[0] == '$')) Put(all, name, value);
        std::erase_if(all, [](auto& a) { return a.first == "name" || a.first == "template" || a.first == "use"; });
        return all;
    }
    static void Put(Attributes& all, const std::string& name, const std::string& value) {
        for (auto& attribute : all)
            if (attribute.first == name) return void(attribute.second = value);
        all.emplace_back(name, value);
    }
    static std::string ValueOf(const Attributes& all, std::string_view name) {
        for (auto& attribute : all)
            if (attribute.first == name) return attribute.second;
        return "";
    }
    static bool IsIn(const Attributes& all, std::string_view name) {
        return std::any_of(all.begin(), all.end(), [name](auto& a) { return a.first == name; });
    }
    std::string Take(Attributes& all, std::string_view name) const {
        std::string value = ValueOf(all, name);
        std::erase_if(all, [name](auto& a) { return a.first == name; });
        return value;
    }
    template <class T> T Read(Node element, std::string_view name, const std::string& value, T otherwise) const {
        if (!value.empty() && !engine::Fill(&otherwise, shape<T>, value))
            Fail(element, std::string(name) + "=\"" + value + "\" cannot be read");
        return otherwise;
    }

    // An axis without a size of its own is as long as the parent's, or as the content where it is anchored to a side.
    void Place(Node element, Object& object, Attributes& attributes) {
        Placement& p = object.placement;
        object.activeSelf = Read(element, "active", Take(attributes, "active"), true);
        Vec2 size = Read(element, "size", Take(attributes, "size"), Vec2{-1, -1});
        bool isFixed = size.x >= 0;
        float width = Read(element, "width", Take(attributes, "width"), size.x),
              height = Read(element, "height", Take(attributes, "height"), size.y);
        std::string anchor = Take(attributes, "anchor");
        Edges inset = Read(element, "inset", Take(attributes, "inset"), Edges());
        p.angles.z = Read(element, "angle", Take(attributes, "angle"), 0.f);
        p.angles = Read(element, "angles", Take(attributes, "angles"), p.angles);
        p.scale = Read(element, "scale", Take(attributes, "scale"), p.scale);
        bool inGroup = object.parent && object.parent->Get<LayoutGroup>();
        bool hasGroup = bool(object.Get<LayoutGroup>());

        Anchor side = anchor.empty() || anchor == "fill" ? Anchor::Center : Read(element, "anchor", anchor, Anchor::Center);
        float partX = PartOf(side).x, partY = 1 - PartOf(side).y;
        bool fitX = width < 0 && !anchor.empty() && partX != 0.5f,
             fitY = height < 0 && ((!anchor.empty() && partY != 0.5f) || (hasGroup && anchor != "fill"));
        PlaceAlong(p.anchorMin.x, p.anchorMax.x, p.pivot.x, p.position.x, p.size.x, partX, width, fitX, inset.left, inset.right);
        PlaceAlong(p.anchorMin.y, p.anchorMax.y, p.pivot.y, p.position.y, p.size.y, partY, height, fitY, inset.bottom, inset.top);
        p.position = p.position + Vec3(Read(element, "pos", Take(attributes, "pos"), Vec2()));
        if (std::string pivot = Take(attributes, "pivot"); !pivot.empty()) p.pivot = Read(element, "pivot", pivot, p.pivot);

        bool mayJoinGroup = !object.parent && (width >= 0 || height >= 0); // used by another layout, or as a row
        if (!isFixed && (inGroup || mayJoinGroup)) {
            LayoutElement& wish = Implied<LayoutElement>(object);
            wish.width = width, wish.height = height;
        }
        if (!inGroup && (fitX || fitY)) {
            SizeFitter& fitter = Implied<SizeFitter>(object);
            fitter.x = fitX, fitter.y = fitY;
        }
    }
    static void PlaceAlong(float& anchorMin, float& anchorMax, float& pivot, float& position, float& size, float part, float length,
                           bool fits, float before, float after) {
        if (length < 0 && !fits) { // the parent's whole length
            anchorMin = 0, anchorMax = 1, pivot = 0.5f;
            size = -before - after, position = (before - after) / 2;
            return;
        }
        anchorMin = anchorMax = pivot = part;
        size = std::max(length, 0.f), position = part == 0 ? before : part == 1 ? -after : before - after;
    }

    // A field of the object's components; or of one that the attribute implies; or of a button's caption.
    void Set(Node element, Object& object, const std::string& name, const std::string& value) {
        if (name == "alpha") return SetAlpha(element, object, value);
        for (Component* component : object.components)
            if (SetField(element, *component, name, value)) return;
        if (name == "sprite" || name == "color") return void(SetField(element, Implied<Image>(object), name, value));
        if (name == "grow" || name == "growY" || name == "ignored" || name.starts_with("least"))
            return void(SetField(element, Implied<LayoutElement>(object), name, value));
        if (LayoutGroup::Type().FindMember(name)) return void(SetField(element, Implied<LayoutGroup>(object), name, value));
        std::string captions = name == "fontColor" ? "color" : name;
        if (Text::Type().FindMember(captions)) return void(SetField(element, Caption(object), captions, value));
        Fail(element, "nothing here has a field \"" + name + "\"");
    }
    bool SetField(Node element, Component& component, const std::string& name, const std::string& value) {
        const Member* member = component.GetType().FindMember(name);
        for (const TypeInfo* type = &component.GetType(); !member && type; type = type->Base())
            for (const Member* m = type->members; m->name; ++m)
                if (!IsHandle(m->shape) && name == m->path) member = m;
        if (!member || !member->shape.copy) return false;
        if (IsHandle(member->shape)) return bindings.push_back({&component, member, value, element}), true;
        bool isColor = member->shape.parsing == &ParsingOf<Color>::parsing;
        if (!engine::Fill(reinterpret_cast<char*>(&component) + member->offset, member->shape,
                          isColor ? Styles::Instance().Color(value) : std::string_view(value)))
            Fail(element, name + "=\"" + value + "\" cannot be read");
        return true;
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
        text->placement.anchorMin = {0, 0}, text->placement.anchorMax = {1, 1};
        text->placement.size = {-48, 0}; // clear of a button's round ends
        return Implied<Text>(*text);
    }

    Component& Make(Object& object, const TypeInfo& type, Node element) {
        if (object.components.size() > 64) Fail(element, "too many components");
        return *object.Make(type);
    }
    void FillComponent(Node element, Component& component) {
        for (auto& [name, value] : AttributesOf(element))
            if (!SetField(element, component, name, value))
                Fail(element, std::string(component.GetType().name) + " has no field \"" + name + "\"");
        for (Node item : element.children())
            if (item.type() == pugi::node_element) AddItem(item, component);
    }

    // An item of a list field: <states name="open" .../>
    void ReadItem(Node element, Object& object) {
        for (Component* component : object.components)
            if (component->GetType().FindMember(element.name())) return AddItem(element, *component);
        Fail(element, "no component or list \"" + std::string(element.name()) + "\"");
    }
    void AddItem(Node element, Component& component) {
        const Member* member = component.GetType().FindMember(element.name());
        if (!member || !member->shape.items || member->shape.item->kind != Kind::Record)
            Fail(element, std::string(component.GetType().name) + " has no list \"" + element.name() + "\"");
        FillRecord(element, member->shape.items->add(reinterpret_cast<char*>(&component) + member->offset, ""), member->shape.item->type());
    }
    void FillRecord(Node element, void* record, const TypeInfo& type) {
        for (pugi::xml_attribute a : element.attributes()) {
            const Member* member = type.FindMember(a.name());
            std::string value = *a.value() == '$' ? ValueOf(given, a.value() + 1) : a.value();
            if (!member || !engine::Fill(static_cast<char*>(record) + member->offset, member->shape, value))
                Fail(element, std::string(type.name) + "." + a.name() + "=\"" + value + "\" cannot be read");
        }
        for (Node item : element.children()) {
            if (item.type() != pugi::node_element) continue;
            const Member* member = type.FindMember(item.name());
            if (!member || !member->shape.items || member->shape.item->kind != Kind::Record)
                Fail(item, std::string(type.name) + " has no list \"" + item.name() + "\"");
            FillRecord(item, member->shape.items->add(static_cast<char*>(record) + member->offset, ""), member->shape.item->type());
        }
    }

    // Handles.
    static bool IsHandle(const Shape& shape) {
        return shape.kind == Kind::Object || shape.kind == Kind::Widget ||
               (shape.kind == Kind::List && (shape.item->kind == Kind::Object || shape.item->kind == Kind::Widget));
    }
    void BindUsual(Component& component, Node element) { // where no attribute says otherwise
        for (const TypeInfo* type = &component.GetType(); type; type = type->Base())
            for (const Member* m = type->members; m->name; ++m) {
                bool isSet =
                    std::any_of(bindings.begin(), bindings.end(), [&](auto& b) { return b.component == &component && b.member == m; });
                if (IsHandle(m->shape) && *m->path && !isSet) bindings.push_back({&component, m, m->path, element});
            }
    }
    void Bind(const Binding& binding) {
        const Member& member = *binding.member;
        void* field = reinterpret_cast<char*>(binding.component) + member.offset;
        Ref<Object> found = binding.component->GetObject().Find(binding.path);
        if (member.shape.kind != Kind::List) {
            if ((!found || !Point(field, member.shape, *found)) && !member.optional) Fail(binding.at, Wanted(binding, member.shape));
            return;
        }
        if (binding.path.find('|') != std::string::npos) return BindEach(binding, field);
        if (!found && !member.optional) Fail(binding.at, Wanted(binding, member.shape));
        if (!found) return;
        for (Object* child : found->children) // a list: one for each child that fits
            if (member.shape.item->kind == Kind::Object || child->Get(member.shape.item->type()))
                Point(member.shape.items->add(field, ""), *member.shape.item, *child);
    }
    void BindEach(const Binding& binding, void* field) {
        for (std::string_view paths = binding.path; !paths.empty();) {
            size_t bar = paths.find('|');
            Ref<Object> found = binding.component->GetObject().Find(paths.substr(0, bar));
            if (!found || !Point(binding.member->shape.items->add(field, ""), *binding.member->shape.item, *found))
                Fail(binding.at, Wanted(binding, *binding.member->shape.item));
            paths = bar == paths.npos ? "" : paths.substr(bar + 1);
        }
    }
    static bool Point(void* field, const Shape& shape, Object& object) {
        if (shape.kind == Kind::Object) return *static_cast<Ref<Object>*>(field) = &object, true;
        Component* component = object.Get(shape.type());
        if (component) *static_cast<Ref<Component>*>(field) = component;
        return component;
    }
    static std::string Wanted(const Binding& binding, const Shape& shape) {
        std::string what = shape.type ? shape.type().name : "object";
        return std::string(binding.component->GetType().name) + "." + binding.member->name + ": no " + what + " at \"" + binding.path +
               "\"";
    }

    [[noreturn]] void Fail(Node at, const std::string& what) const {
        throw LayoutError(file + ":" + std::to_string(LineOf(xml, at.offset_debug())) + ": " + what);
    }

    std::string file, xml;
    pugi::xml_document document;
    Attributes given, before; // by whoever uses this layout: values for "$name", and attributes of the root
    std::vector<Binding> bindings;
    int depth = 0, outer = 0;
};

Object* ReadLayout(const std::string& xml, const std::string& file) { return LayoutReader(file, xml).Read(); }

} // namespace engine
