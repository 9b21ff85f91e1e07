/*
 * Holds back a text until its table is loaded. Waking starts a coroutine that checks once per
 * fixed step and then writes the latest key; SetStringCode before that only stores its key.
 */
#include "game/ui/widgets/set_text_by_string_id.h"
#include "engine/core/time.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/internal_data_manager.h"

namespace game {

DESCRIBE(SetTextByStringId, Component, FIELD(isLauncherString), FIELD(stringCode), FIELD(text, "."));

void SetTextByStringId::OnWake() { RunWhileAlive(ShowWhenLoaded()); }

Async<> SetTextByStringId::ShowWhenLoaded() {
    do co_await FixedStep();
    while (!(isLauncherString ? CInternalDataManager::IsLoadedTable() : CDataManager::IsLoadedStringTable()));
    // Must come before the call below, which would otherwise store the key without showing it.
    isLoaded = true;
    SetStringCode(stringCode);
}

void SetTextByStringId::SetStringCode(std::string key) {
    stringCode = std::move(key);
    if (isLoaded) text->SetText(GetString(stringCode));
}

} // namespace game
