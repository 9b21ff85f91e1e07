/*
 * Checks each layout below the content folder in two passes and gathers what is wrong as messages
 * in one set. The first pass looks at the clips, and a layout that throws LayoutError there is
 * left out of the second, in which RuleCheck shows a copy in each demo language with its hidden
 * parts opened in turn. The XML texts stay in memory throughout, because they also tell which
 * layouts are used by others. A mistake found in several languages or states counts once.
 */
#include "host/layout_check.h"
#include "engine/anim/clip_check.h"
#include "engine/data/files.h"
#include "engine/scene/template.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "host/compiled_texts.h"
#include "host/ui_rules.h"
#include <cstdio>
#include <set>

namespace host {
using namespace engine;

namespace {

using Mistakes = std::set<std::string>;

constexpr const char* DemoLanguages[] = {"en", "ko", "ja"};

// Shows one layout without its behaviour, and each of its hidden parts in turn.
class RuleCheck {
  public:
    // A part is a layout that others use.
    RuleCheck(const std::string& layout, bool isPart, Mistakes& mistakes) : layout(layout), isPart(isPart), mistakes(mistakes) {}

    void Run() {
        Ref<Object> screen = Object::Create(layout + ".xml");
        screen->FillParent();
        // The screen stays inactive until all components other than widgets are detached, so they
        // are gone before the layout is first shown.
        screen->SetActive(false);
        Ref<Object> copy = Template::Load(layout)->Copy(screen, "root");
        for (Ref<Component> component : screen->AllInChildren<Component>(true))
            if (!dynamic_cast<Widget*>(component.Get())) component->Detach();
        screen->SetActive(true);
        ShowAndCheck(*copy);
        screen->Destroy();
    }

  private:
    // Shows the part only for as long as it is checked, then puts its old state back, so that
    // hidden siblings are measured one at a time.
    void ShowAndCheck(Object& part) {
        bool wasActive = part.IsActiveSelf();
        part.SetActive(true);
        for (auto find : {FindTextsThatDoNotFit, FindSmallTexts, FindSmallTouchAreas})
            for (const std::string& problem : find(part)) mistakes.insert(problem);
        if (!isPart) // A part has its size only where it stands.
            for (const std::string& problem : FindEnlargedPictures(part)) mistakes.insert(problem);
        CheckHiddenParts(part);
        part.SetActive(wasActive);
    }

    // Follows the shown children down to the nearest hidden objects; ShowAndCheck shows such an
    // object and comes back here for what is hidden inside it. At a list the descent ends with its
    // row templates.
    void CheckHiddenParts(Object& shown) {
        if (Ref<ListView> list = shown.Get<ListView>()) return CheckRows(*list);
        for (Ref<Object> child : shown.Children()) {
            if (child->IsActiveSelf()) CheckHiddenParts(*child);
            else ShowAndCheck(*child);
        }
    }

    void CheckRows(ListView& list) {
        for (Ref<Object> row : list.templates) ShowAndCheck(*row->Copy(list.ObjectRef(), row->GetName()));
    }

    const std::string& layout;
    bool isPart;
    Mistakes& mistakes;
};

} // namespace

// Returns the XML of every layout by its path, as in "UI/Popup/Popup".
static std::map<std::string, std::string> ReadAllLayouts() {
    constexpr std::string_view Ending = ".xml";
    const std::string& folder = Stage::Settings().content;
    std::map<std::string, std::string> layouts;
    for (const std::string& file : FilesBelow(folder)) {
        if (!file.ends_with(Ending)) continue;
        // With a folder of "/content", "/content/UI/Popup/Popup.xml" loses 9 characters in front
        // and 4 at the end.
        std::string path = file.substr(folder.size() + 1);
        path.resize(path.size() - Ending.size());
        layouts[path] = ReadFile(file).value_or("");
    }
    layouts.erase("style");
    return layouts;
}

// Returns whether any layout names this one in the attribute.
static bool IsNamedIn(std::string_view attribute, const std::string& layout, const std::map<std::string, std::string>& layouts) {
    // The closing quote keeps "UI/Popup" from being found in a mention of "UI/PopupSmall".
    std::string mention = std::string(attribute) + "=\"" + layout + "\"";
    return std::ranges::any_of(layouts, [&](const auto& other) { return other.second.find(mention) != std::string::npos; });
}

static bool IsClipLibrary(const std::string& layout, const std::map<std::string, std::string>& layouts) {
    return layout == "motion" || IsNamedIn("library", layout, layouts);
}

static bool IsPart(const std::string& layout, const std::map<std::string, std::string>& layouts) {
    return IsNamedIn("template", layout, layouts) || IsNamedIn("use", layout, layouts);
}

int CheckLayouts() {
    std::map<std::string, std::string> layouts = ReadAllLayouts();
    Mistakes mistakes;
    std::vector<std::string> readable;
    for (const auto& [layout, xml] : layouts) {
        try {
            for (const std::string& error : FindClipErrors(layout, IsClipLibrary(layout, layouts))) mistakes.insert(error);
            readable.push_back(layout);
        } catch (const LayoutError& error) {
            mistakes.insert(error.what());
        }
    }
    for (const char* language : DemoLanguages) {
        // The texts must be replaced before the layouts are copied, as the rules measure whatever
        // language is in use.
        Stage::Use<Texts>(std::make_unique<CompiledTexts>(language));
        for (const std::string& layout : readable) RuleCheck(layout, IsPart(layout, layouts), mistakes).Run();
    }
    for (const std::string& mistake : mistakes) std::fprintf(stderr, "%s\n", mistake.c_str());
    return int(mistakes.size());
}

} // namespace host
