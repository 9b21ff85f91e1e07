/*
 * Copies one member's name, level and intimacy into the gauge's widgets in a single pass. The
 * member is dereferenced without a test, so the caller has to pass one that is set.
 */
#include "game/scenario/member_intimacy_gauge.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/player/state/member_manager.h"

namespace game {

DESCRIBE(MemberIntimacyGauge, Component, FIELD(MemberImage, "Picture"), FIELD(ExpGauge, "Info/Gauge"), FIELD(LvValue, "Level/Text"),
         FIELD(MemberName, "Info/Line/Name"), FIELD(IntimacyValue, "Info/Line/Value"), FIELD(IntimacyMaxValue, "Info/Line/Max"));

void MemberIntimacyGauge::SetData(const Sprite& picture, Ref<CMember> member) {
    MemberImage->SetSprite(picture);
    // Both counts become floats first, so the filled part keeps its fraction: 30 of 120 gives
    // 0.25.
    ExpGauge->SetValue(Over(float(member->Intimacy), float(member->Intimacy_Max)));
    LvValue->SetNumber(member->IntimacyLevel);
    MemberName->SetText(CMemberManager::ConvertToMemberName(member->MemberType));
    IntimacyValue->SetNumber(member->Intimacy);
    IntimacyMaxValue->SetText("/" + CountTexts::GetThousandCommaText(member->Intimacy_Max));
}

} // namespace game
