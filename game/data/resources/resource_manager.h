// The texts of the player's language, and the assets that the tables name by numbers. Short ways to a text: strings.h.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/singleton.h"
#include "game/data/resources/resource_data.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/data_manager.h"
#include <unordered_map>

namespace game {

struct CSrtData;

// This is one row of a string table.
struct CLocalStringData {
    long Index = 0;
    std::string KeyValue, String;
    long SoundID = 0;
};

enum class STRING_LANG { KR, EN, JP, LANG_MAX };
const EnumName* NamesOf(STRING_LANG);

class CResourceManager : public Singleton<CResourceManager, Forgets::Nothing> {
  public:
    // Makes this manager the source of the texts of layouts and widgets.
    static void Prepare();
    // Takes the language from the options. Its texts arrive with the next load.
    static void SetCurrentLang();
    static void LoadStringData();
    // Loads the launcher's built-in texts, which serve until the downloaded ones are loaded.
    static void LoadInternalStringData();

    // Normalises a key: trimmed and in lower case.
    static std::string CheckKeyString(std::string_view keyValue);
    // Returns the row of a key, or null. The scenario flag of this and the next functions chooses ScenarioStringDic.
    static const CLocalStringData* GeStringData(std::string_view keyValue, bool isScenario = false);
    static std::string GetString(std::string_view keyValue, bool isScenario = false);
    static std::string GetString(StringData data);
    // Fills the placeholders of a text. Each value is replaced in place by the text that is shown for it.
    static std::string GetStringFormat(bool isScenario, std::string_view keyValue, std::vector<StringValue>& values);
    // Looks up a key that is normalised already. Returns an empty text if it or the language is not loaded.
    static std::string GetStringByLang(std::string_view keyValue, STRING_LANG lang);
    // Defined in wiring/media.cpp.
    // It returns the subtitles of a film, or null.
    static std::shared_ptr<const std::vector<CSrtData>> GetSrtData(std::string fileName, bool isScenario);

    // A lookup that finds no record returns null.
    using Resource = std::shared_ptr<const CResourceData>;
    static void LoadResourceData();
    static Resource GetRourceData(long index);
    // Finds a record by its full path, with the extension.
    static Resource GetRourceData(std::string_view path);
    static Resource GetRourceDataBySpriteName(std::string_view spriteName);
    // Returns the package name of every costume record.
    static std::vector<std::string> GetCosmeticAssetBundleNames();

    // Holds texts of stories by their normalised keys. It is empty unless a tool fills it: the game's stories have tables of their own.
    OrderedMap<std::string, CLocalStringData> ScenarioStringDic;

  private:
    struct Dictionary {
        std::string language;
        // The keys are normalised.
        OrderedMap<std::string, CLocalStringData> all;
    };

    struct Resources {
        std::vector<CResourceData> all;
        // Maps an id to its index in the list.
        std::unordered_map<long, int> places;
    };

    static void Load(CDataManager::Table table);
    template <class F> static Resource Find(F isIt);

    std::string CurrentLang;
    Dictionary texts;
    std::shared_ptr<const Resources> resources;
};

} // namespace game
