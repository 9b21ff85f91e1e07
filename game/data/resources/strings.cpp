/*
 * Turns keys into the player's texts and fills their placeholders. Load reads one language column
 * into a new dictionary and publishes it; GetString normalises the key, searches that dictionary
 * and falls back to the key itself. GetStringFormat first resolves each value to the text shown
 * for it, then formats. PlayerTexts offers the same lookup to the engine.
 */
#include "game/data/resources/strings.h"
#include "engine/text/format.h"
#include "engine/text/texts.h"
#include "engine/text/utf.h"
#include "game/data/resources/languages.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/internal_data_manager.h"

namespace game {

NAMES(STRING_LANG, KR, EN, JP, LANG_MAX);

namespace {
class PlayerTexts : public Texts {
  public:
    std::string Find(std::string_view key) override { return GetString(key); }

    // The tag is kept in a member because the returned view would otherwise point into a destroyed
    // temporary; a view holds only until the next call.
    std::string_view LanguageTag() override { return tag = Languages::CurrentTag(); }

  private:
    std::string tag;
};
} // namespace

void CResourceManager::Prepare() { Stage::Use<Texts>(std::make_unique<PlayerTexts>()); }

// If this changes the language, the loaded dictionary no longer matches it, so GeStringData finds
// nothing and GetString returns the keys until the next load.
void CResourceManager::SetCurrentLang() { Instance().CurrentLang = Languages::CurrentCode(); }

void CResourceManager::LoadStringData() { Load(CDataManager::GetTable(CDataManager::OfLanguage(EDataDefine::DATA_STRING))); }

void CResourceManager::LoadInternalStringData() {
    Load(CInternalDataManager::GetTable(CDataManager::OfLanguage(EDataDefine::DATA_STRING_LAUNCHER)));
}

void CResourceManager::Load(CDataManager::Table table) {
    if (!table) return;
    // This one code both marks the dictionary's language and names the column read for each text.
    Dictionary texts{.language = CDataManager::GetLanguage()};
    for (DataRow row : *table) {
        std::string key = CheckKeyString(row.Text("STR_KEY"));
        if (key.empty() || texts.all.Has(key)) continue; // The first row of a key counts.
        texts.all[key] = {.KeyValue = key, .String = row.Text(texts.language)};
    }
    // Without mutable, the captured dictionary would be const and the move in the body would
    // become a copy.
    CDataManager::Publish([texts = std::move(texts)]() mutable {
        // The language is copied before the next line moves the dictionary away.
        Instance().CurrentLang = texts.language;
        Instance().texts = std::move(texts);
        // This comes last, so whatever it triggers finds the new texts in place.
        Stage::Get<Texts>().changed(0);
    });
}

std::string CResourceManager::CheckKeyString(std::string_view keyValue) { return ToKey(keyValue); }

const CLocalStringData* CResourceManager::GeStringData(std::string_view keyValue, bool isScenario) {
    const CResourceManager& all = Instance();
    if (isScenario) return all.ScenarioStringDic.Find(CheckKeyString(keyValue));
    return all.texts.language == all.CurrentLang ? all.texts.all.Find(CheckKeyString(keyValue)) : nullptr;
}

std::string CResourceManager::GetString(std::string_view keyValue, bool isScenario) {
    const CLocalStringData* found = GeStringData(keyValue, isScenario);
    return Replaced(found ? found->String : std::string(keyValue), "\\n", "\n"); // The tables write line breaks so.
}

// The parameter is a copy, so replacing its values in place does not reach the caller.
std::string CResourceManager::GetString(StringData data) {
    if (data.ValueStringKeys.empty()) return GetString(data.FormatStringKey, data.IsScenario);
    return GetStringFormat(data.IsScenario, data.FormatStringKey, data.ValueStringKeys);
}

// Leaves a string, a float or a double in the value, which GetStringFormat relies on. Whole
// numbers are grouped, so 1234567 becomes 1,234,567 for en-US, and the result is not looked up as
// a key. A nested StringData goes by its own scenario flag, and a key with an empty text stays as
// it is.
static void Resolve(StringValue& value, bool isScenario) {
    // Widened first, so that the next line handles both kinds of whole number.
    if (auto* small = std::get_if<int>(&value)) value = long(*small);
    if (auto* number = std::get_if<long>(&value)) value = GroupDigits(*number, Languages::CurrentTag());
    else if (auto* data = std::get_if<StringData>(&value)) value = CResourceManager::GetString(*data);
    else if (auto* key = std::get_if<std::string>(&value))
        if (std::string text = CResourceManager::GetString(*key, isScenario); !text.empty()) value = text;
}

std::string CResourceManager::GetStringFormat(bool isScenario, std::string_view keyValue, std::vector<StringValue>& values) {
    std::vector<Argument> arguments;
    for (StringValue& value : values) {
        Resolve(value, isScenario);
        if (auto* number = std::get_if<double>(&value)) arguments.push_back(*number);
        else if (auto* single = std::get_if<float>(&value)) arguments.push_back(*single);
        else arguments.push_back(std::get<std::string>(value));
    }
    return FormatWith(GetString(keyValue, isScenario), arguments);
}

// Only the loaded language can answer: with KR loaded, asking for EN returns an empty text.
// Written line-break marks stay as they are, unlike in GetString.
std::string CResourceManager::GetStringByLang(std::string_view keyValue, STRING_LANG lang) {
    const Dictionary& texts = Instance().texts;
    const CLocalStringData* found = texts.language == NameOf(NamesOf(lang), long(lang)) ? texts.all.Find(keyValue) : nullptr;
    return found ? found->String : "";
}

std::string GetString(std::string_view key) { return CResourceManager::GetString(key); }

std::string GetStringFormat(std::string_view key, std::vector<StringValue> values) {
    return CResourceManager::GetStringFormat(false, key, values);
}

} // namespace game
