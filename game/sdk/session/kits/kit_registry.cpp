/*
 * Gathers the kit declarations below the content folder into the tables of the Setting registry.
 * The first call of Instance starts the scan, and refreshKits repeats it on demand. KitScan reads
 * the files one by one and merges their settings, Android sections and iOS sections. Finish then
 * removes the kits that the web view settings tell it to skip, and only its result replaces the
 * registry's tables.
 */
#include "game/sdk/session/kits/kit_registry.h"
#include "engine/data/files.h"
#include "engine/text/format.h"
#include "game/sdk/session/bridge/callback_message.h"
#include <filesystem>
#include <map>

namespace CorvaneS::QTXPlugin {

using namespace engine;
using Internal::TextOf;

constexpr std::string_view UiView = "UiView";

template <class T> static Internal::Plugin* InstanceOf() { return T::getInstance(); }

// Maps a class name from a kit file to the function that fetches its instance. An instance is thus
// asked for only when a file names its class.
static const std::map<std::string_view, Internal::Plugin* (*)()> settingClasses{
    {"CoreKitSetting", InstanceOf<CoreKitSetting>},         {"EmailAuthKitSetting", InstanceOf<EmailAuthKitSetting>},
    {"FacebookKitSetting", InstanceOf<FacebookKitSetting>}, {"GoogleKitSetting", InstanceOf<GoogleKitSetting>},
    {"TwitterKitSetting", InstanceOf<TwitterKitSetting>},   {"WebViewKitSetting", InstanceOf<WebViewKitSetting>}};

// The second argument only names the value in the error, so that a bad file or section can be
// found.
static Json RequireObject(const Json& value, std::string_view what) {
    if (value.GetKind() != Json::Kind::Object) throw KitError(Format("{0} is not a JSON object", what));
    return value;
}

// A value that is not a list counts as a list of one.
static std::vector<Json> ElementsOf(const Json& value) {
    if (value.GetKind() != Json::Kind::List) return {value};
    std::vector<Json> elements;
    for (int i = 0; i < value.Size(); ++i) elements.push_back(value[i]);
    return elements;
}

static Json WithMembersAsTexts(const Json& object) {
    Json texts = Json::Object();
    for (int i = 0; i < object.Size(); ++i) texts.Set(object.Name(i), TextOf(object[i]));
    return texts;
}

// The test for the member comes first, so an entry without "className" matches no kit.
static bool NamesClass(const Json& entry, const std::string& name) { return entry.Has("className") && TextOf(entry["className"]) == name; }

namespace {

class KitScan {
  public:
    void AddFile(const std::string& path) {
        std::optional<std::string> text = ReadFile(path);
        if (!text) return; // It has gone since it was listed.
        Json file = RequireObject(Json::Parse(*text), path);
        for (int i = 0; i < file.Size(); ++i) {
            Json kit = RequireObject(file[i], file.Name(i));
            if (kit.Has("Setting")) Register(file.Name(i), TextOf(kit["Setting"]));
            if (kit.Has("Android")) AddAndroid(RequireObject(kit["Android"], "Android"));
            if (kit.Has("iOS")) AddIOS(RequireObject(kit["iOS"], "iOS"));
        }
    }

    KitTables Finish() {
        // Removal waits until all files are read, because a kit to skip may stand in a file that
        // comes after the web view's.
        if (webViewKit && webViewKit->MergeLegacyZQPlugin)
            for (const std::string& name : webViewKit->SkipKitNameArray) Remove(name);
        return tables;
    }

  private:
    void Register(std::string_view kitName, const std::string& className) {
        auto found = settingClasses.find(className);
        // A class that is not in the map is passed over without an error; the kit's other sections
        // are still read.
        if (found == settingClasses.end()) return;
        Internal::Plugin* setting = found->second();
        // The first file to declare a kit name keeps it; a later one does not replace its setting.
        if (!tables.kits.Has(kitName)) tables.kits[kitName] = setting;
        if (auto* webView = dynamic_cast<WebViewKitSetting*>(setting)) webViewKit = webView;
    }

    void AddAndroid(const Json& sections) {
        for (int i = 0; i < sections.Size(); ++i) {
            // Sections of the same name from several files share one list, in the order in which
            // the files are read.
            std::vector<Json>& entries = tables.pluginAndroid[sections.Name(i)];
            for (const Json& entry : ElementsOf(sections[i])) entries.push_back(entry);
        }
    }

    void AddIOS(const Json& sections) {
        for (int i = 0; i < sections.Size(); ++i) {
            std::string_view name = sections.Name(i);
            Json& merged = tables.pluginiOS[name];
            // A section seen for the first time has no value yet. It must get its kind before
            // anything is merged into it: an object for the views, a list for the rest.
            if (!merged) merged = name == UiView ? Json::Object() : Json::List();
            if (name == UiView) AddViews(merged, RequireObject(sections[i], name));
            else if (name == "DeepLink" || name == "Transfer")
                for (const Json& entry : ElementsOf(sections[i])) merged.Add(WithMembersAsTexts(RequireObject(entry, name)));
            else merged.Add(TextOf(sections[i]));
        }
    }

    static void AddViews(Json& merged, const Json& views) {
        for (int i = 0; i < views.Size(); ++i) {
            // Checked before Set, so that two kits with the same view name end in an error and
            // neither declaration is lost.
            if (Internal::DicExtension::Find(merged, views.Name(i))) throw KitError(Format("two kits declare the view {0}", views.Name(i)));
            merged.Set(views.Name(i), TextOf(views[i]));
        }
    }

    void Remove(const std::string& name) {
        for (auto& [section, entries] : tables.pluginAndroid)
            std::erase_if(entries, [&](const Json& entry) { return NamesClass(entry, name); });
        if (Json* views = tables.pluginiOS.Find(UiView); views && Internal::DicExtension::Find(*views, name)) views->Remove(name);
        for (const char* section : {"DeepLink", "Transfer", "Request"}) {
            Json* list = tables.pluginiOS.Find(section);
            if (!list) continue;
            std::vector<Json> entries = ElementsOf(*list);
            // Entries may be objects, matched by class name, or plain texts, matched as a whole.
            std::erase_if(entries, [&](const Json& entry) { return NamesClass(entry, name) || entry.Text() == name; });
            *list = Json::List(entries);
        }
    }

    KitTables tables;
    // Points to the shared instance and does not own it; null until a file names
    // WebViewKitSetting.
    const WebViewKitSetting* webViewKit = nullptr;
};

} // namespace

Setting& Setting::Instance() {
    Setting& registry = Stage::Get<Setting>();
    // If the scan throws, the flag stays false and the next call tries again.
    if (!registry.isScanned) registry.refreshKits();
    return registry;
}

void Setting::refreshKits() {
    std::string folder = Stage::Settings().content + "/CorvaneS/Kits";
    if (!std::filesystem::is_directory(folder)) throw KitError("there is no folder " + folder);
    KitScan scan;
    for (const std::string& path : FilesBelow(folder))
        if (path.ends_with(".zqplugin")) scan.AddFile(path);
    // Only the KitTables part is assigned, and only after a complete scan. An exception on the way
    // leaves the former tables as they were, and a repeated scan keeps no entries from the one
    // before.
    static_cast<KitTables&>(*this) = scan.Finish();
    isScanned = true;
}

} // namespace CorvaneS::QTXPlugin
