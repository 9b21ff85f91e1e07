#include "host/layout_preview.h"
#include "engine/anim/clip_check.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/data/files.h"
#include "engine/scene/styles.h"
#include "engine/scene/template.h"
#include "engine/text/texts.h"
#include "engine/text/utf.h"
#include "engine/ui/input_field.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/data/resources/languages.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_table.h"
#include <cstdio>
#include <filesystem>
#include <map>

namespace host {
using namespace engine;

namespace {

void FillEmptyTexts(Object& shown) {
    for (Ref<Text> text : shown.AllInChildren<Text>())
        if (text->GetText().empty() && !text->GetObject().InParents<InputField>())
            text->SetText(text->wrap ? "A sample text that is long enough for a second line, and says so" : "Sample");
}

class SampleRows : public Component { // fills the list beside it
    COMPONENT(SampleRows)
  private:
    void OnStart() override {
        list = GetObject().Get<ListView>();
        if (list->IsSetUp() || list->templates.empty()) return; // its screen has done so
        list->Bind(this, &SampleRows::RowAt);
        list->SetCount(12);
    }

    Component* RowAt(int row) {
        Component* taken = list->Take(list->templates[row % list->templates.size()]->GetName().c_str());
        FillEmptyTexts(taken->GetObject());
        return taken;
    }

    Ref<ListView> list;
};

// The texts in the language of --lang, read from the compiled string tables beside the built-in content, since no server is asked for them.
class SampleTexts : public Texts {
  public:
    SampleTexts() {
        std::string folder = Stage::Settings().content + "/../cdn/gd";
        int index = game::LanguageIndex(Stage::Settings().language);
        std::string code = index >= 0 && index < int(game::STRING_LANG::LANG_MAX) ? game::Languages::CodeAt(index) : "EN";
        for (const std::string& file : FilesBelow(folder)) {
            if (!file.ends_with("_" + ToKey(code) + ".bytes")) continue;
            game::DataTable table = game::DataTable::Parse(ReadFile(file).value_or(""));
            for (game::DataRow row : table) texts[ToKey(row.Text("STR_KEY"))] = Replaced(row.Text(code), "\\n", "\n");
        }
    }

    std::string Find(std::string_view key) override {
        auto found = texts.find(ToKey(key));
        return found == texts.end() ? std::string(key) : found->second;
    }

  private:
    std::map<std::string, std::string> texts;
};

std::string NameOf(const std::string& layout) { return layout.substr(layout.rfind('/') + 1); }

// The game's string tables are not loaded here, so a text that a component has looked up is still its key.
void TranslateKeys(Object& shown) {
    for (Ref<Text> text : shown.AllInChildren<Text>())
        if (!text->GetText().empty()) text->SetText(Texts::Instance().Find(text->GetText()));
}

void AddSamples(Object& shown) {
    TranslateKeys(shown);
    FillEmptyTexts(shown);
    for (Ref<ListView> list : shown.AllInChildren<ListView>()) list->GetObject().Add<SampleRows>();
}

} // namespace

DESCRIBE(SampleRows, Component);
DESCRIBE(LayoutPreview, Component);

void LayoutPreview::Open(const std::string& layout) {
    Stage::Use<Texts>(std::make_unique<SampleTexts>());
    Ref<Object> screen = Object::Create("look");
    screen->FillParent();
    Ref<LayoutPreview> look = screen->Add<LayoutPreview>();
    look->layout = layout;
    Template::Load(layout);
    look->Show();
}

void LayoutPreview::Show() {
    shown = SavedAt();
    try {
        Ref<Template> fresh = Template::Load(layout);
        for (Ref<Object> old : GetObject().Children()) old->Destroy();
        AddSamples(*fresh->Copy(&GetObject(), NameOf(layout)));
    } catch (const LayoutError& error) {
        std::fprintf(stderr, "%s\n", error.what());
    } // the last good one stays
}

void LayoutPreview::OnFrame() {
    if (Time::FrameNumber() % 6 || SavedAt() == shown) return;
    Stage::Use(std::make_unique<Styles>());
    Template::ForgetAll();
    Show();
}

std::int64_t LayoutPreview::SavedAt() const {
    auto last = std::filesystem::file_time_type::min();
    for (const std::string& name : {layout, std::string("style")}) {
        std::error_code missing;
        auto time = std::filesystem::last_write_time(Stage::Settings().content + "/" + name + ".xml", missing);
        if (!missing) last = std::max(last, time);
    }
    return last.time_since_epoch().count();
}

static std::vector<std::string> ErrorsOf(const std::string& layout, const std::string& allLayouts) try {
    bool isLibrary = layout == "motion" || allLayouts.find("library=\"" + layout + "\"") != allLayouts.npos;
    return FindClipErrors(layout, isLibrary);
} catch (const LayoutError& error) {
    return {error.what()};
}

int CheckLayouts() {
    const std::string& folder = Stage::Settings().content;
    std::vector<std::string> files = FilesBelow(folder);
    std::erase_if(files, [](const std::string& file) { return !file.ends_with(".xml") || file.ends_with("/style.xml"); });
    std::string allLayouts;
    for (const std::string& file : files) allLayouts += ReadFile(file).value_or("");
    int errors = 0;
    for (const std::string& file : files)
        for (const std::string& error : ErrorsOf(file.substr(folder.size() + 1, file.size() - folder.size() - 5), allLayouts)) {
            ++errors;
            std::fprintf(stderr, "%s\n", error.c_str());
        }
    return errors;
}

} // namespace host
