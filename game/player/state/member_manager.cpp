/*
 * Holds the members in one fixed array and applies the server's intimacy records to them.
 * SetIntimacyData saves the old values, writes the new ones and reports a level-up where the level
 * has risen. The remaining functions turn a member's number into a name, an icon or a place on a
 * screen through tables.
 */
#include "game/player/state/member_manager.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/data/resources/strings.h"
#include <algorithm>
#include <span>

namespace game {

using enum MEMBER_TYPE;
NAMES(MemberNameType, Title, Origin, Origin_Long);
NAMES(MEMBER_ICON_TYPE, DEFAULT, FRIENDLY);

// The order must follow the numbers of MEMBER_TYPE from 1 up, because GetMemberData takes
// int(type) - 1 as the index.
CMemberManager::CMemberManager()
    : members{CMember(MEMBER_BEXO), CMember(MEMBER_PELUN), CMember(MEMBER_DRAVO), CMember(MEMBER_TOVIK),
              CMember(MEMBER_ELVO), CMember(MEMBER_FENRO), CMember(MEMBER_GAVRO)} {}

void CMemberManager::OnAccountChange() {
    using enum COSMETIC_ITEM_TYPE;
    constexpr long NothingWorn = -1;
    for (CMember& member : members) {
        for (COSMETIC_ITEM_TYPE slot : {COSMETIC_ONEPIECE, COSMETIC_HEAD, COSMETIC_TOP, COSMETIC_BOTTOM, COSMETIC_BG})
            member.SetEquipCosmeticID(slot, NothingWorn);
        member.SetCosmeticSpeechData({});
        member.equip_cosmetic_sticker_Data.clear();
    }
}

std::vector<Ref<CMember>> CMemberManager::GetMemberDataList() {
    std::vector<Ref<CMember>> all;
    for (CMember& member : Instance().members) all.push_back(&member);
    return all;
}

Ref<CMember> CMemberManager::GetMemberData(MEMBER_TYPE type) { return IsMember(type) ? &Instance().members[int(type) - 1] : nullptr; }

void CMemberManager::IntimacyData() {
    for (CMember& member : Instance().members) member.KeepIntimacy();
}

void CMemberManager::SetIntimacyData(const PlayerDB& record, bool isLogin) {
    // Members that the record does not mention also get their values before renewed, so their
    // gauges show no old gain.
    if (!isLogin) IntimacyData();
    for (const PlayerDB::intimacyDB& told : record.intimacy) {
        Ref<CMember> member = GetMemberData(MEMBER_TYPE(told.btid));
        if (!member) continue;
        // Matters if a record names a member twice: the second entry is then compared with the
        // first, and the same level is not reported again.
        if (!isLogin) member->KeepIntimacy();
        // A negative number leaves the held value unchanged, here and in the next two lines.
        if (told.exp_max >= 0) member->Intimacy_Max = told.exp_max;
        if (told.lv >= 0) member->IntimacyLevel = told.lv;
        if (told.exp >= 0) member->Intimacy = told.exp; // Set last, so that its listeners find the new level.
        // At login the values before become equal to the new ones, so the comparison below cannot
        // report a level-up.
        if (isLogin) member->KeepIntimacy();
        if (member->preIntimacyLevel < member->IntimacyLevel) OnIntimacyLevelUp(member->MemberType, member->IntimacyLevel);
    }
}

std::string CMemberManager::ConvertToMemberName(MEMBER_TYPE type, MemberNameType style) {
    std::span<const char* const> keys = CSysDefines::MEMBER_NAME_ID;
    if (style == MemberNameType::Origin) keys = CSysDefines::MEMBER_NAME_ID_ORIGIN;
    if (style == MemberNameType::Origin_Long) keys = CSysDefines::MEMBER_NAME_ID_ORIGIN_LONG;
    // A negative type uses the first name, and one past the end of the table gives an empty text.
    unsigned index = std::max(int(type), 0);
    return index < keys.size() ? GetString(keys[index]) : "";
}

Sprite CMemberManager::GetMemberIconIndex(MEMBER_TYPE type, bool hasBackground, MEMBER_ICON_TYPE kind) {
    // Both numbers index the icon tables below, so they are checked first.
    if (type < MEMBER_QUELT || type > USER) return {};
    if (kind < MEMBER_ICON_TYPE::DEFAULT || kind > MEMBER_ICON_TYPE::FRIENDLY) return {};
    return ResourceLookups::GetSprite((hasBackground ? CSysDefines::MEMBER_BG_ICON : CSysDefines::MEMBER_ICON)[int(kind)][int(type)]);
}

static int EntryAt(const int (&table)[8], int index) { return index >= 0 && index < 8 ? table[index] : 0; }

// The whole group (0) gets place 7 and member 4 gets place 0. A type outside the table also gives
// 0.
int CMemberManager::GetMemberIndex(MEMBER_TYPE type) { return EntryAt({7, 1, 2, 3, 0, 4, 5, 6}, int(type)); }

// Reverses the table of GetMemberIndex: place 0 gives 4 and place 7 gives 0. Change the two
// together.
MEMBER_TYPE CMemberManager::GetMemberType(int index) { return MEMBER_TYPE(EntryAt({4, 1, 2, 3, 5, 6, 7, 0}, index)); }

// Here the group stays at 0, and member 4 moves to 1, ahead of members 1 to 3.
int CMemberManager::GetPackerIndexFromMemberType(MEMBER_TYPE type) { return EntryAt({0, 2, 3, 4, 1, 5, 6, 7}, int(type)); }

} // namespace game
