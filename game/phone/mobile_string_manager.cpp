/*
 * Loads the phone's texts and subtitles for the current language and looks them up by key. The
 * loader fills local containers and hands them over through Publish, so lookups never meet a
 * half-filled table.
 */
#include "game/phone/mobile_string_manager.h"
#include "engine/text/utf.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"
#include "game/scenario/narvo/core/csv_support.h"

namespace game {

void CMobileStringManager::LoadStringData() {
    std::string language = CDataManager::GetLanguage();
    std::string tableName = CDataManager::OfLanguage(EDataDefine::DATA_STRING_MOBILE);
    CDataManager::Publish([tableName] { Instance().data_define_string_type = tableName; });
    auto table = CDataManager::GetTable(tableName);
    if (!table) return;
    Strings strings;
    SrtLists subtitles;
    for (DataRow row : *table) {
        std::string key = row.Text("STR_KEY");
        // Subtitle rows are sorted out first, whatever their key. Among the others, empty keys are
        // skipped and the first row of a repeated key wins.
        if (SrtLists::IsSubtitleRow(row)) subtitles.Add(row, language, Narvo::CSVSupport::Unescape);
        else if (!key.empty() && !strings.Has(key)) strings[key] = {.KeyValue = key, .String = row.Text(language)};
    }
    // Captures copies, since the locals may be gone when this runs. Clearing destroys the old
    // strings, so pointers from GeStringData must not be kept across a reload.
    CDataManager::Publish([language, strings, subtitles] {
        CMobileStringManager& self = Instance();
        self.StringDicLangs.Clear();
        self.StringDicLangs[language] = strings;
        self.SrtStringDic = subtitles;
    });
}

const CLocalStringData* CMobileStringManager::GeStringData(std::string_view key) {
    const Strings* strings = Instance().StringDicLangs.Find(CSharedParameter::GetCurrentLanguage());
    return strings ? strings->Find(key) : nullptr;
}

std::string CMobileStringManager::GetString(std::string_view key) {
    const CLocalStringData* found = GeStringData(key);
    // The table writes a line break as a backslash and an n.
    return found ? Replaced(found->String, "\\n", "\n") : "";
}

SrtLists::Lines CMobileStringManager::GetSrtData(std::string fileName) { return Instance().SrtStringDic.Find(fileName); }

} // namespace game
