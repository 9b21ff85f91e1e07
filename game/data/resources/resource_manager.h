// The texts of the player's language, and the assets that the tables name by numbers. Short ways to a text: strings.h.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "game/data/resources/resource_data.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/data_manager.h"
#include <unordered_map>

namespace game {

struct CSrtData;

struct CLocalStringData { // one text
    long Index = 0;
    std::string KeyValue, String;
    long SoundID = 0;
};

enum class STRING_LANG { KR, EN, JP, LANG_MAX };
const EnumName* NamesOf(STRING_LANG);

class CResourceManager : public Singleton<CResourceManager> {
  public:
    static void Prepare(); // from now on layouts and widgets find their texts here
    static void SetCurrentLang(); // as the options have it; its texts come with the next load
    static void LoadStringData();
    static void LoadInternalStringData(); // the launcher's, until the others are there

    static std::string CheckKeyString(std::string_view keyValue); // as keys are compared
    static const CLocalStringData* GeStringData(std::string_view keyValue); // none: nullptr
    static std::string GetString(std::string_view keyValue);
    static std::string GetString(StringData data);
    static std::string GetStringFormat(std::string_view keyValue, std::vector<StringValue>& values); // each becomes what is shown of it
    static std::string GetStringByLang(std::string_view keyValue, STRING_LANG lang); // as the table has them both; none: ""
    // Defined in wiring/media.cpp.
    static std::shared_ptr<const std::vector<CSrtData>> GetSrtData(std::string fileName, bool isScenario); // a film's subtitles

    using Resource = std::shared_ptr<const CResourceData>; // none: the table has no such one
    static void LoadResourceData();
    static Resource GetRourceData(long index);
    static Resource GetRourceData(std::string_view path); // whole, with the extension
    static Resource GetRourceDataBySpriteName(std::string_view spriteName);
    static std::vector<std::string> GetCosmeticAssetBundleNames(); // the package of each costume

  private:
    struct Dictionary { // of one language
        std::string language;
        OrderedMap<std::string, CLocalStringData> all; // by their keys, as keys are compared
    };

    struct Resources {
        std::vector<CResourceData> all;
        std::unordered_map<long, int> places; // in it, by their ids
    };

    static void Load(CDataManager::Table table);
    template <class F> static Resource Find(F isIt);

    std::string CurrentLang;
    Dictionary texts;
    std::shared_ptr<const Resources> resources;
};

} // namespace game
