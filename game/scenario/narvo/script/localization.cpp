/*
 * Gathers the texts of a scene, writes them out as CSV or plain text, and replaces markers in
 * strings by entries of a shared table. FindTextItems collects the items for both exports, and
 * GetCSVData merges existing translations into them. At run time SubstituteStrings calls Init,
 * which on first use caches the localizable objects by id and, unless Authoring is on, has them
 * take their standard text. The language chosen last and the table are kept in Languages, so they
 * outlive the component.
 */
#include "game/scenario/narvo/script/localization.h"
#include "engine/scene/scenes.h"
#include "engine/text/utf.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/csv_support.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/localizable.h"
#include "game/scenario/narvo/core/narvo_manager.h"

namespace game::Narvo {

DESCRIBE(Localization, Component, FIELD(activeLanguage), FIELD(localizationFile), METHOD(SetActiveLanguage));

namespace {

constexpr std::string_view PlayerId = "CHARACTER.Player";

struct Languages : Singleton<Languages, Forgets::Nothing> {
    std::string mostRecentLanguage;
    std::map<std::string, std::string> localizedStrings;
};

} // namespace

static ILocalizable* AsLocalizable(const Ref<Component>& component) { return dynamic_cast<ILocalizable*>(component.Get()); }

// The key of a text that only an object of the scene can own.
static bool IsSceneKey(std::string_view key) {
    return std::ranges::any_of(std::array{"CHARACTER.", "SAY.", "MENU.", "WRITE.", "SETTEXT."},
                               [key](const char* prefix) { return key.starts_with(prefix); });
}

namespace {

class SetLanguage : public Command {
    COMPONENT(SetLanguage)
    StringData _languageCode;

    Step OnEnter() override {
        if (Ref<Localization> localization = engine::Stage::Find<Localization>()) {
            localization->SetActiveLanguage(_languageCode, true);
            // Remembered outside the scene, so that LevelWasLoaded can hand it to the component
            // after a change of scene.
            Languages::Instance().mostRecentLanguage = _languageCode;
        }
        return Continue();
    }

    std::string GetSummary() const override { return _languageCode; }
};

DESCRIBE(SetLanguage, Command, FIELD(_languageCode));

} // namespace

void Localization::OnEnable() {
    StringSubstituter::RegisterHandler(this);
    Scenes::Instance().changed.Bind(this, &Self::LevelWasLoaded);
}

void Localization::OnDisable() {
    StringSubstituter::UnregisterHandler(this);
    Scenes::Instance().changed.Unbind(this);
}

void Localization::LevelWasLoaded() {
    const std::string& recent = Languages::Instance().mostRecentLanguage;
    // While no language has been remembered, the one set on the component stays.
    if (!recent.empty()) activeLanguage = recent;
}

void Localization::Init() {
    if (std::exchange(initialized, true)) return; // Set first: an object may substitute while it takes its text.
    CacheLocalizeableObjects();
    SetActiveLanguage(activeLanguage);
}

void Localization::CacheLocalizeableObjects() {
    // Two objects with the same id share one entry, and the one found last holds it.
    for (Ref<Component> component : engine::Stage::FindAll<Component>(true))
        if (ILocalizable* localizable = AsLocalizable(component)) localizeableObjects[localizable->GetStringId()] = component;
}

void Localization::SetActiveLanguage(const std::string&, bool) {
    if (!Authoring::Instance().isOn) PopulateTextPropertyAll();
}

void Localization::PopulateTextPropertyAll() {
    if (localizeableObjects.Size() == 0) CacheLocalizeableObjects();
    // An object may have been destroyed since it was cached, so its reference is tested before
    // use.
    for (const auto& [id, component] : localizeableObjects)
        if (id != PlayerId && component) AsLocalizable(component)->SetStandardText();
}

bool Localization::PopulateTextProperty(const std::string& stringId) {
    // Counts as handled although nothing is changed, so SetStandardText adds it to its total.
    if (stringId == PlayerId) return true;
    if (localizeableObjects.Size() == 0) CacheLocalizeableObjects();
    const Ref<Component>* component = localizeableObjects.Find(stringId);
    if (!component || !*component) return false;
    // The cast finds the interface, since only localizable components enter the cache.
    AsLocalizable(*component)->SetStandardText();
    return true;
}

std::optional<std::string> Localization::GetLocalizedString(const std::string& key) {
    const auto& strings = Languages::Instance().localizedStrings;
    auto found = strings.find(key);
    return found == strings.end() ? std::nullopt : std::optional(found->second);
}

bool Localization::SubstituteStrings(std::string& buffer) {
    Init();
    return StringSubstituter::ReplaceMarkers(buffer, &GetLocalizedString);
}

// Commands come first, in the order in which they run, so that a translator reads the story in order.
Localization::TextItems Localization::FindTextItems() {
    TextItems items;
    auto add = [&items](const ILocalizable& text) { items[text.GetStringId()] = {text.GetDescription(), text.GetStandardText()}; };
    for (Ref<Flowchart> flowchart : engine::Stage::FindAll<Flowchart>())
        for (Ref<Block> block : flowchart->GetObject().All<Block>())
            for (Ref<Command> command : block->commandList)
                if (ILocalizable* text = AsLocalizable(command)) add(*text);
    // This pass can meet the commands again; Has keeps the entries that the first pass made.
    for (Ref<Component> component : engine::Stage::FindAll<Component>(true))
        if (ILocalizable* text = AsLocalizable(component); text && !items.Has(text->GetStringId())) add(*text);
    return items;
}

// Merges CSV rows into the items. The description and standard text of an item already present win
// over the file, while its translations are taken from the file.
void Localization::AddCSVDataItems(TextItems& items, std::string_view csvData) {
    enum Column : size_t { Key, Description, Standard, FirstLanguage };

    std::vector<std::vector<std::string>> rows = CSVSupport::SplitRows(csvData);
    for (size_t row = 1; row < rows.size(); ++row) {
        const std::vector<std::string>&header = rows.front(), &fields = rows[row];
        // The three fixed columns are read below without a further check of the size.
        if (fields.size() < FirstLanguage) continue;
        std::string key = CSVSupport::Unescape(fields[Key]);
        // A scene key without an item has no object in this scene, so its row is dropped. Other
        // keys may come from the file alone.
        if (!items.Has(key) && IsSceneKey(key)) continue;
        if (!items.Has(key)) items[key] = {CSVSupport::Unescape(fields[Description]), CSVSupport::Unescape(fields[Standard])};
        // With two languages in the header and a row of four fields, only column 3 is read. An
        // empty field does not erase a translation found earlier.
        for (size_t column = FirstLanguage; column < std::min(header.size(), fields.size()); ++column)
            if (std::string text = CSVSupport::Unescape(fields[column]); !text.empty()) items[key].localizedStrings[header[column]] = text;
    }
}

std::string Localization::GetCSVData() {
    TextItems items = FindTextItems();
    // The order matters: where both sources translate the same text, the second one wins.
    AddCSVDataItems(items, localizationFile.text);
    AddCSVDataItems(items, LocalizationText);

    // Collected over all items, in order of first appearance, so that each row gets the same
    // columns.
    std::vector<std::string> languages;
    for (const auto& [key, item] : items)
        for (const auto& [language, text] : item.localizedStrings)
            if (!std::ranges::count(languages, language)) languages.push_back(language);

    std::string csv = "Key,Description,Standard";
    for (const std::string& language : languages) csv += "," + language;
    csv += "\n";
    for (const auto& [key, item] : items) {
        csv += CSVSupport::Escape(key) + "," + CSVSupport::Escape(item.description) + "," + CSVSupport::Escape(item.standardText);
        for (const std::string& language : languages) {
            const std::string* text = item.localizedStrings.Find(language);
            // An empty field keeps the later languages in their columns.
            csv += "," + (text ? CSVSupport::Escape(*text) : "");
        }
        csv += "\n";
    }
    notificationText = Format("Exported {0} localization text items.", items.Size());
    return csv;
}

std::string Localization::GetStandardText() {
    TextItems items = FindTextItems();
    std::string text;
    // An item with the key SAY.1 and the text Hello becomes the lines "#SAY.1" and "Hello", then
    // an empty one.
    for (const auto& [key, item] : items) text += Format("#{0}\n{1}\n\n", key, Trimmed(item.standardText));
    notificationText = Format("Exported {0} standard text items.", items.Size());
    return text;
}

// Only the "#id" lines count: each object takes its text from the string table, not from the lines that follow.
void Localization::SetStandardText(std::string_view text) {
    int updated = 0;
    for (const std::string& line : Split(text, "\n")) {
        // The line "# SAY.1 " gives "SAY.1"; a line without the sign gives an empty id and is
        // passed over.
        std::string id(line.starts_with('#') ? Trimmed(std::string_view(line).substr(1)) : "");
        if (!id.empty() && PopulateTextProperty(id)) ++updated;
    }
    notificationText = Format("Updated {0} standard text items.", updated);
}

} // namespace game::Narvo
