/*
 * Reads all string tables of one language into a map when constructed, and answers lookups from
 * memory afterwards. Keys go through ToKey both when stored and when sought, so the two forms
 * match.
 */
#include "host/compiled_texts.h"
#include "engine/data/files.h"
#include "engine/text/utf.h"
#include "game/data/resources/languages.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_table.h"

namespace host {
using namespace engine;

CompiledTexts::CompiledTexts(std::string tag) : language(std::move(tag)) {
    int index = game::LanguageIndex(language);
    std::string code = index >= 0 && index < int(game::STRING_LANG::LANG_MAX) ? game::Languages::CodeAt(index) : "EN";
    for (const std::string& file : FilesBelow(Stage::Settings().content + "/../cdn/gd")) {
        if (!file.ends_with("_" + ToKey(code) + ".bytes")) continue;
        game::DataTable table = game::DataTable::Parse(ReadFile(file).value_or(""));
        // If several files contain a key, the text read last wins.
        for (game::DataRow row : table) texts[ToKey(row.Text("STR_KEY"))] = Replaced(row.Text(code), "\\n", "\n");
    }
}

std::string CompiledTexts::Find(std::string_view key) {
    auto found = texts.find(ToKey(key));
    // An unknown key comes back exactly as it was given.
    return found == texts.end() ? std::string(key) : found->second;
}

} // namespace host
