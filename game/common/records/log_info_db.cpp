/*
 * Describes the log record and carries its values from one record to another. Copy first empties
 * its own record through Init, then walks the description and takes over the members that IsGiven
 * finds filled. A member missing from the description would therefore be cleared but never copied.
 */
#include "game/common/records/log_info_db.h"

namespace game {

FIELDS(LogInfoDB::card, idx, lv, score);
FIELDS(LogInfoDB::mailbox, idx, type, id, cnt);
FIELDS(LogInfoDB::inti, btid, amount);
FIELDS(LogInfoDB::mobileSelectData, gdid, seq, sel);
FIELDS(LogInfoDB::IntimacyMember, level, exp);
// The progress markers are listed here although ProgressMarkers declares them, so Copy visits them
// too.
DESCRIBE(LogInfoDB, Record, FIELD(Topclear1), FIELD(Topclear2), FIELD(Topclear3), FIELD(Topclear4), FIELD(Topclear5), FIELD(Topclear6),
         FIELD(Topclear7), FIELD(Topclear8), FIELD(GetFreeCrystal), FIELD(GetPaidCrystal), FIELD(MyBefFreeCrystal), FIELD(MyBefPaidCrystal),
         FIELD(UseFreeCrystal), FIELD(UsePaidCrystal), FIELD(UseGold), FIELD(CompanyScore), FIELD(PlanPart1Score), FIELD(PlanPart2Score),
         FIELD(PlanPart3Score), FIELD(PlanPart4Score), FIELD(MissionScore), FIELD(AddScore), FIELD(MissionStarCount), FIELD(PreCardLevel),
         FIELD(IsUpgrade), FIELD(CardRewardLevel), FIELD(CardCnt), FIELD(SelectPartType), FIELD(SelectPartLevel), FIELD(SelectPartExp),
         FIELD(SelectResult), FIELD(PreSelectPartLevel), FIELD(PreSelectPartExp), FIELD(RequestChannel), FIELD(FriendState),
         FIELD(UserPayment), FIELD(IAPItemID), FIELD(IAPItemType), FIELD(ProductIdx), FIELD(ProductCnt), FIELD(FreeBuy),
         FIELD(CosmeticType), FIELD(CosmeticID), FIELD(StageMode), FIELD(StageAttribute), FIELD(SotangMode), FIELD(MemberType),
         FIELD(ChapterNo), FIELD(StageIdx), FIELD(MissionNo), FIELD(FirstTry), FIELD(FirstClear), FIELD(SelectCardResult1),
         FIELD(SelectCardResult2), FIELD(SelectCardResult3), FIELD(SelectCardResult4), FIELD(SelectCardResult5), FIELD(SelectCardResult6),
         FIELD(SelectCardResult7), FIELD(MailType), FIELD(MailType_Sub), FIELD(GetMailbox), FIELD(MyIntimacy), FIELD(MobileType),
         FIELD(MobileIndex), FIELD(IntimacyBexo), FIELD(IntimacyPelun), FIELD(IntimacyDravo), FIELD(IntimacyTovik), FIELD(IntimacyElvo),
         FIELD(IntimacyFenro), FIELD(IntimacyGavro), FIELD(ResultType), FIELD(MobileSelectEvent), FIELD(GetIntimacyExp), FIELD(intimacy),
         FIELD(NickName), FIELD(MakeType), FIELD(FirstFail), FIELD(ScheduleIdx), FIELD(SelectMember), FIELD(IsEmergency),
         FIELD(IsImmediately), FIELD(GetConditon), FIELD(MyBefConditon), FIELD(PhotoType), FIELD(PhotoIdx), FIELD(GetPhotoIdx),
         FIELD(GetRewardType), FIELD(GetRewardIdx), FIELD(StarCount), FIELD(MyStarCount));

// An optional value counts as a list of at most one item, and the only records that are not optional are the selected cards.
static bool IsGiven(const Shape& shape, const void* value) {
    switch (shape.kind) {
        case Kind::Text: return !static_cast<const std::string*>(value)->empty();
        // A card counts as given by its idx alone; with only a score it is skipped. Any other kind
        // of record among the members would be misread by this cast.
        case Kind::Record: return static_cast<const LogInfoDB::card*>(value)->idx.has_value();
        default: return shape.items->size(value) > 0;
    }
}

void LogInfoDB::Init(bool bAll) {
    // The markers must be saved before the reset below wipes them. Only the base part of the
    // record is kept.
    ProgressMarkers kept = bAll ? ProgressMarkers() : *this;
    *this = {};
    static_cast<ProgressMarkers&>(*this) = kept;
}

// The other record must not be this one, since Init would empty it before it is read.
void LogInfoDB::Copy(const LogInfoDB& log) {
    Init(false);
    for (const Member* member = Type().members; member->name; ++member) {
        const void* from = reinterpret_cast<const char*>(&log) + member->offset;
        // Skipping what is not given lets old markers survive: with Topclear1 at 5 here and absent
        // there, it stays 5, while a given Topclear2 replaces the old one.
        if (IsGiven(member->shape, from)) member->shape.copy(reinterpret_cast<char*>(this) + member->offset, from);
    }
}

} // namespace game
