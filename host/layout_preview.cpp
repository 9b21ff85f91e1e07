#include "host/layout_preview.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/render/pictures.h"
#include "engine/scene/styles.h"
#include "engine/scene/template.h"
#include "engine/ui/input_field.h"
#include "engine/ui/list_view.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "host/compiled_texts.h"
#include <cstdio>
#include <filesystem>

namespace host {
using namespace engine;

constexpr int SampleRowCount = 12, FramesBetweenChecks = 6;

static void FillEmptyTexts(Object& shown) {
    for (Ref<Text> text : shown.AllInChildren<Text>())
        if (text->GetText().empty() && !text->GetObject().InParents<InputField>())
            text->SetText(text->wrap ? "A sample text that is long enough for a second line, and says so" : "Sample");
}

namespace {

// Fills the list of its object, unless the list's screen has done so.
class SampleRows : public Component {
    COMPONENT(SampleRows)
  private:
    void OnStart() override {
        list = GetObject().Get<ListView>();
        if (list->IsSetUp() || list->templates.empty()) return;
        list->Bind(this, &Self::RowAt);
        list->SetCount(SampleRowCount);
    }

    Component* RowAt(int row) {
        Ref<Object> rowTemplate = list->templates[row % list->templates.size()];
        Component* sample = list->Take(rowTemplate->GetName().c_str());
        FillEmptyTexts(sample->GetObject());
        return sample;
    }

    Ref<ListView> list;
};

} // namespace

static std::string NameOf(const std::string& layout) { return layout.substr(layout.rfind('/') + 1); }

// The game's string tables are not loaded here, so a text that a component has looked up is still its key.
// Only a text with an underscore is taken for one, since some tables have plain numbers for keys.
static void TranslateKeys(Object& shown) {
    for (Ref<Text> text : shown.AllInChildren<Text>())
        if (text->GetText().find('_') != std::string::npos) text->SetText(Texts::Instance().Find(text->GetText()));
}

static void AddSamples(Object& shown) {
    TranslateKeys(shown);
    FillEmptyTexts(shown);
    for (Ref<ListView> list : shown.AllInChildren<ListView>()) list->GetObject().GetOrAdd<SampleRows>();
}

static bool IsScreenBlank() {
    constexpr size_t PixelBytes = 4;
    auto bytes = Screen::Instance().Read().rgba;
    return std::equal(bytes.begin() + PixelBytes, bytes.end(), bytes.begin());
}

// Shows these objects and returns their children.
static std::vector<Ref<Object>> Reveal(const std::vector<Ref<Object>>& objects) {
    std::vector<Ref<Object>> children;
    for (Ref<Object> object : objects) {
        if (!object) continue;
        for (Ref<Component> component : object->All())
            if (component && !component->GetType().Is(Widget::Type())) component->SetEnabled(false); // It might hide the object again.
        object->SetActive(true);
        if (Ref<Group> group = object->Get<Group>()) group->SetAlpha(1);
        if (!Screen::Space().Contains(object->ToWorld() * object->GetRect().Center())) object->SetPosition({});
        std::ranges::copy(object->Children(), std::back_inserter(children));
    }
    return children;
}

DESCRIBE(SampleRows, Component);
DESCRIBE(LayoutPreview, Component);

void LayoutPreview::Open(const std::string& layout) {
    Ref<Object> screen = Object::Create("look");
    screen->FillParent();
    Ref<LayoutPreview> preview = screen->Add<LayoutPreview>();
    preview->layout = layout;
    Stage::Use<Texts>(std::make_unique<CompiledTexts>(Stage::Settings().language));
    Template::Load(layout);
    preview->Show();
}

void LayoutPreview::Show() {
    shownVersion = LastSaveTime();
    try {
        Ref<Template> loaded = Template::Load(layout);
        for (Ref<Object> previous : GetObject().Children()) previous->Destroy();
        Ref<Object> root = loaded->Copy(ObjectRef(), NameOf(layout));
        root->SetActive(true);
        AddSamples(*root);
        StopRoutines();
        RunWhileShown(RevealWhileBlank(root));
    } catch (const LayoutError& error) {
        std::fprintf(stderr, "%s\n", error.what()); // The last valid version stays on the screen.
    }
}

// Some layouts are hidden until the game shows a part of them. They are revealed level by level until something is visible.
Async<> LayoutPreview::RevealWhileBlank(Ref<Object> root) {
    constexpr double FadeInSeconds = 0.15;
    co_await RealSeconds(FadeInSeconds); // A dialog that hides itself has faded out by the first check.
    for (std::vector<Ref<Object>> level{root}; !level.empty();) {
        co_await RealSeconds(FadeInSeconds);
        co_await EndOfFrame();
        if (!IsScreenBlank()) co_return;
        level = Reveal(level);
        AddSamples(GetObject());
    }
    Log(LogLevel::Info, layout + " has no picture or text of its own to show");
}

void LayoutPreview::OnFrame() {
    TranslateKeys(GetObject());
    if (Time::FrameNumber() % FramesBetweenChecks != 0 || LastSaveTime() == shownVersion) return;
    Stage::Use<Texts>(std::make_unique<CompiledTexts>(Stage::Settings().language));
    Stage::Use(std::make_unique<Pictures>());
    Stage::Use(std::make_unique<Styles>());
    Template::ForgetAll();
    Show();
}

std::int64_t LayoutPreview::LastSaveTime() const {
    auto last = std::filesystem::file_time_type::min();
    for (const std::string& name : {layout, std::string("style")}) {
        std::error_code missing;
        auto time = std::filesystem::last_write_time(Stage::Settings().content + "/" + name + ".xml", missing);
        if (!missing) last = std::max(last, time);
    }
    return last.time_since_epoch().count();
}

} // namespace host
