#include "engine/scene/layout_reader.h"
#include "engine/data/words.h"
#include "engine/render/pictures.h"
#include "engine/scene/layout_handles.h"
#include "engine/scene/styles.h"
#include "engine/scene/template.h"
#include "engine/stage/placement_reader.h"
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

    static constexpr int MaxElementDepth = 64;
    static constexpr int MaxUseDepth = 16;

    // Gives an object its components, placement and children. The attributes of a <Use> have already been applied to its layout.
    void ApplyElement(Node element, Object& object, bool isUse) {
        size_t inherited = object.components.size();
        if (const TypeInfo* type = ComponentOf(element)) object.Make(*type);
        AddLabel(element, object, nullptr);
        ReadComponents(element, object);
        if (!isUse) {
            Attributes attributes = AttributesOf(element);
            if (attributes.Has("layout")) object.GetOrMake<LayoutGroup>();
            PlacementReader::Read(object, {file, element}, attributes);
            for (auto& [name, value] : attributes) SetAttribute(element, object, name, value);
        }
        ReadChildren(element, object);
        BindDefaultPaths(element, object, inherited);
    }

    // Elements without a name are further components of the object around them.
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
        for (size_t i = firstComponent; i < object.components.size(); ++i) handles.AddDefaultPaths(*object.components[i], element);
    }

    // Changes an object that an inner layout has made: its name, its fields, and what it contains.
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
        bool isActive = AttributeReader(file, element).Take(attributes, "active", object->activeSelf);
        if (PlacementReader::HasPlacement(attributes)) ReplacePlacement(element, *object, attributes);
        object->activeSelf = isActive;
        for (auto& [name, value] : attributes) SetAttribute(element, *object, name, value);
        ReadChildren(element, *object);
        BindDefaultPaths(element, *object, inherited);
    }

    void ReplacePlacement(Node element, Object& object, Attributes& attributes) {
        if (Ref<SizeFitter> fitter = object.Get<SizeFitter>()) {
            fitter->x = false;
            fitter->y = false;
        }
        PlacementReader::Read(object, {file, element}, attributes);
    }

    // Returns whether the element's tag says what to make, rather than naming a component.
    static bool IsPlain(Node element) {
        std::string_view tag = element.name();
        return tag == "Object" || tag == "Use" || tag == "Template";
    }

    // Returns the component class that the element's tag names, or null.
    static const TypeInfo* ComponentOf(Node element, const TypeInfo* neighbour = nullptr) {
        if (element.type() != pugi::node_element || IsPlain(element)) return nullptr;
        const TypeInfo* type = FindType(element.name(), neighbour);
        return type && type->Is(Component::Type()) && type->create ? type : nullptr;
    }

    void ReadChild(Node element, Object& parent) {
        if (++elementDepth > MaxElementDepth) file.Fail(element, "nested too deeply");
        std::string_view tag = element.name();
        const char* layout = element.attribute(tag == "Template" ? "use" : "template").value();
        Object* child = tag == "Use" || *layout ? ReadUse(element, layout) : new Object("");
        child->name = element.attribute("name").value();
        child->parent = &parent;
        parent.children.push_back(child);
        child->isTemplate = tag == "Template";
        ApplyElement(element, *child, *layout != 0);
        if (tag == "Template") AddTemplate(element, parent, *child);
        --elementDepth;
    }

    // Reads another layout in the element's place. An attribute fills the parameter "$name" of that layout, or overrides the root's
    // attribute.
    Object* ReadUse(Node element, const std::string& layout) {
        if (layout.empty()) file.Fail(element, "\"template\" is missing");
        if (useDepth > MaxUseDepth) file.Fail(element, "\"" + layout + "\" uses itself");
        std::string xml;
        try {
            xml = LayoutFile::Load(layout, LayoutFile::OriginOfParts(origin));
        } catch (const LayoutError& error) {
            file.Fail(element, error.what());
        }
        LayoutReader reader(layout + ".xml", xml, origin);
        reader.useDepth = useDepth + 1;
        for (auto& [name, value] : AttributesOf(element)) {
            bool isParameter = reader.file.Contains("\"$" + name + "\"") || reader.file.Contains("\"$" + name + "=");
            Attributes& target = isParameter ? reader.parameters : reader.rootOverrides;
            target[name] = value;
        }
        return reader.Read();
    }

    void AddTemplate(Node element, Object& list, Object& row) {
        for (Component* component : list.components) {
            const Member* templates = component->GetType().FindMember("templates");
            if (!templates || templates->shape.kind != Kind::List) continue;
            void* added = templates->shape.items->add(FieldOf(component, *templates), "");
            *static_cast<Ref<Object>*>(added) = &row;
            if (auto* view = dynamic_cast<ListView*>(component)) view->templateSources.push_back(file.LocationOf(element));
            return;
        }
        file.Fail(element, "only a list has templates");
    }

    // Returns the attributes of the element's styles, overridden by its own, and for the root by those of the surrounding layout.
    Attributes AttributesOf(Node element) const {
        Attributes own = OwnAttributesOf(element);
        if (element == file.Root())
            for (auto& [name, value] : rootOverrides) own[name] = value;
        Attributes all;
        if (const std::string* styles = own.Find("style"))
            for (std::string_view style : Words(*styles)) {
                const Attributes* found = Styles::Instance().Find(style);
                if (!found) file.Fail(element, "no style \"" + std::string(style) + "\"");
                for (auto& [name, value] : *found) all[name] = value;
            }
        for (auto& [name, value] : own) all[name] = value;
        for (const char* handledElsewhere : {"name", "ref", "style", "template", "use"}) all.Remove(handledElsewhere);
        return all;
    }

    // Leaves out attributes whose parameter has no value. An attribute that is written as empty stays.
    Attributes OwnAttributesOf(Node element) const {
        Attributes own;
        for (pugi::xml_attribute attribute : element.attributes()) {
            std::string value = ValueOf(attribute);
            bool isWrittenEmpty = !*attribute.value();
            if (!value.empty() || isWrittenEmpty) own[attribute.name()] = value;
        }
        return own;
    }

    // Replaces "$name" or "$name=default" by the parameter that the surrounding layout gives. Without either, the value is empty.
    std::string ValueOf(pugi::xml_attribute attribute) const {
        std::string_view value = attribute.value();
        if (!value.starts_with('$')) return std::string(value);
        size_t equals = value.find('=');
        if (const std::string* parameter = parameters.Find(value.substr(0, equals).substr(1))) return *parameter;
        return equals == value.npos ? "" : std::string(value.substr(equals + 1));
    }

    // Sets a field of the object's components, of a component that the attribute implies, or of the caption of a button.
    void SetAttribute(Node element, Object& object, const std::string& name, const std::string& value) {
        if (name == "alpha") return SetAlpha(element, object, value);
        for (Component* component : object.components)
            if (SetField(element, *component, name, value)) return;
        if (name == "tag") return object.SetTag(value);
        if (Component* implied = ImpliedComponent(object, name)) {
            SetField(element, *implied, name, value);
            return;
        }
        std::string captionField = name == "fontColor" ? "color" : name;
        if (!Text::Type().FindMember(captionField)) file.Fail(element, "nothing here has a field \"" + name + "\"");
        SetField(element, Caption(object), captionField, value);
    }

    // Returns the component that the attribute implies, which is made if the object has none. Returns null if it implies none.
    Component* ImpliedComponent(Object& object, const std::string& attribute) {
        if (attribute == "sprite" || attribute == "color") return &object.GetOrMake<Image>();
        for (const char* sizeHint : {"grow", "growY", "ignored", "leastWidth", "leastHeight"})
            if (attribute == sizeHint) return &object.GetOrMake<LayoutElement>();
        if (LayoutGroup::Type().FindMember(attribute)) return &object.GetOrMake<LayoutGroup>();
        return nullptr;
    }

    bool SetField(Node element, Component& component, const std::string& name, const std::string& value) {
        return SetField(element, {&component}, component.GetType(), name, value);
    }

    // Returns false if there is no such field. "field.member" names a member of a record.
    // A value for a record as a whole goes to its last member.
    bool SetField(Node element, const FieldOwner& owner, const TypeInfo& type, std::string_view name, const std::string& value) {
        size_t dot = name.find('.');
        const Member* member = FindField(type, name.substr(0, dot));
        if (!member) return false;
        if (member->shape.kind == Kind::Record) {
            const TypeInfo& record = member->shape.type();
            std::string_view inner = dot == name.npos ? LastMemberOf(record) : name.substr(dot + 1);
            return SetField(element, owner.Record(*member), record, inner, value);
        }
        if (dot != name.npos) return false;
        if (LayoutHandles::IsHandle(member->shape)) handles.Add(owner, *member, value, element);
        else AttributeReader(file, element).Fill(owner.Find(), *member, name, value);
        return true;
    }

    // Finds a field by its name, or by the other name that DESCRIBE gives it.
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

    void SetAlpha(Node element, Object& object, const std::string& value) {
        float alpha = AttributeReader(file, element).Read("alpha", value, 1.f);
        if (Ref<Graphic> graphic = object.Get<Graphic>()) graphic->SetAlpha(alpha);
        else object.GetOrMake<Group>().alpha = alpha;
    }

    // Returns the text of the child "Text", which is made if there is none.
    Text& Caption(Object& object) {
        constexpr float ButtonEnds = 48; // The text keeps clear of a button's round ends.
        for (Object* child : object.children)
            if (child->name == "Text") return child->GetOrMake<Text>();
        auto* text = new Object("Text");
        text->parent = &object;
        object.children.push_back(text);
        text->placement.anchorMin = {0, 0};
        text->placement.anchorMax = {1, 1};
        text->placement.size = {-ButtonEnds, 0};
        return text->GetOrMake<Text>();
    }

    void FillComponent(Node element, Component& component) {
        const TypeInfo& type = component.GetType();
        AddLabel(element, component.GetObject(), &component);
        Attributes attributes = AttributesOf(element);
        component.SetEnabled(AttributeReader(file, element).Take(attributes, "enabled", true));
        for (auto& [name, value] : attributes)
            if (!SetField(element, component, name, value)) file.Fail(element, std::string(type.name) + " has no field \"" + name + "\"");
        for (Node item : element.children()) {
            if (const TypeInfo* inner = ComponentOf(item, &type)) ReadNested(item, *inner, component);
            else if (item.type() == pugi::node_element) AddItem(item, {&component}, type);
        }
    }

    // A component inside the element of another belongs to the same object, and a field of the other refers to it.
    void ReadNested(Node element, const TypeInfo& type, Component& outer) {
        Component& inner = *outer.GetObject().Make(type);
        if (!LayoutHandles::Nest(outer, inner)) file.Fail(element, std::string(outer.GetType().name) + " cannot hold a " + type.name);
        FillComponent(element, inner);
    }

    // Reads an item of a list field, such as <states name="open" .../>, for the first component that has the list.
    void ReadItem(Node element, Object& object) {
        for (Component* component : object.components)
            if (component->GetType().FindMember(element.name())) return AddItem(element, {component}, component->GetType());
        file.Fail(element, "no component or list \"" + std::string(element.name()) + "\"");
    }

    // Adds an item to a list of a component or of another item.
    void AddItem(Node element, const FieldOwner& owner, const TypeInfo& type) {
        const Member* list = type.FindMember(element.name());
        bool isRecordList = list && list->shape.items && list->shape.kind != Kind::Map && list->shape.item->kind == Kind::Record;
        if (!isRecordList) file.Fail(element, std::string("no component or list \"") + element.name() + "\" for " + type.name);
        list->shape.items->add(FieldOf(owner.Find(), *list), "");
        FillRecord(element, owner.LastItem(*list), list->shape.item->type());
    }

    void FillRecord(Node element, const FieldOwner& record, const TypeInfo& type) {
        for (pugi::xml_attribute attribute : element.attributes())
            if (!SetField(element, record, type, attribute.name(), ValueOf(attribute)))
                file.Fail(element, std::string(type.name) + " has no field \"" + attribute.name() + "\"");
        for (Node item : element.children())
            if (item.type() == pugi::node_element) AddItem(item, record, type);
    }

    LayoutFile file;
    AssetOrigin origin;
    // The surrounding layout gives both: values for "$name", and attributes that override the root's.
    Attributes parameters, rootOverrides;
    LayoutHandles handles;
    int elementDepth = 0;
    // The number of layouts around this one.
    int useDepth = 0;
};

Object* ReadLayout(const std::string& file, const std::string& xml, AssetOrigin origin) {
    bool& prefersPackages = Pictures::Instance().prefersPackages;
    ScopedValue preference(prefersPackages, origin == AssetOrigin::Package, prefersPackages);
    return LayoutReader(file, xml, origin).Read();
}

} // namespace engine
