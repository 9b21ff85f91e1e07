/*
 * Shows one member's intimacy, either from a CMember or from another player's record. The first
 * overload packs the member into such a record, lets the second fill all the fields, and then
 * writes the two numbers again in its own format.
 */
#include "game/shared_ui/player/member_intimacy_gauge.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/player/state/member_manager.h"

namespace game {

DESCRIBE(MemberIntimacyGauge, Component, FIELD(MemberImage, "Picture"), FIELD(ExpGauge, "Info/Gauge"), FIELD(LvValue, "Level/Text"),
         FIELD(MemberName, "Info/Line/Name"), FIELD(IntimacyValue, "Info/Line/Value"), FIELD(IntimacyMaxValue, "Info/Line/Max"));

void MemberIntimacyGauge::SetData(const Sprite& picture, Ref<CMember> member) {
    SetData(picture,
            {.btid = int(member->MemberType), .lv = member->IntimacyLevel, .exp = member->Intimacy, .exp_max = member->Intimacy_Max});
    // These replace the plain numbers that the other overload has just set, so they must follow
    // it: a maximum of 1500 turns from /1500 into /1,500.
    IntimacyValue->SetNumber(member->Intimacy);
    IntimacyMaxValue->SetText("/" + CountTexts::GetThousandCommaText(member->Intimacy_Max));
}

void MemberIntimacyGauge::SetData(const Sprite& picture, const PlayerDB::intimacyDB& friendship) {
    MemberImage->SetSprite(picture);
    // A maximum of 0 leaves the gauge empty.
    ExpGauge->SetValue(DivideOrZero(float(friendship.exp), float(friendship.exp_max)));
    LvValue->SetNumber(friendship.lv);
    MemberName->SetText(CMemberManager::ConvertToMemberName(MEMBER_TYPE(friendship.btid)));
    IntimacyValue->SetText(std::to_string(friendship.exp));
    IntimacyMaxValue->SetText("/" + std::to_string(friendship.exp_max));
}

void MemberIntimacyGauge::Release() { ResourceLookups::ReleaseChildImg(ObjectRef()); }

} // namespace game
