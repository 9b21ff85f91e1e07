#include "game/quests/today_condition_data_manager.h"
#include "engine/text/format.h"
#include "game/app/helpers/count_texts.h"
#include "game/data/shared_parameter.h"
#include "game/player/items/ability_buff.h"

namespace game {

std::string CTodayConditionDataManager::GetEffectValue() {
    const auto& condition = CSharedParameter::Instance().CurrentTodayConditionInfo;
    if (!condition || condition->gdid <= 0) return "";
    int value = condition->effect.effect_value;
    if (condition->effect.effect_type == FlatBonus) return Format("+{0}", CountTexts::GetThousandCommaText(value));
    return Format(condition->effect.effect_type == PercentBonus ? "{0}%" : "{0}", value);
}

} // namespace game
