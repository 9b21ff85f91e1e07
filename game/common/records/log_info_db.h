// What the server works out for the game logs of an action and the client cannot know by itself. Each answer brings its own
// and replaces the last one's; only the progress markers stay.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct ProgressMarkers {
    std::optional<long> Topclear1, Topclear2, Topclear3, Topclear4, Topclear5, Topclear6, Topclear7, Topclear8;
};

struct LogInfoDB : ProgressMarkers {
    RECORD(LogInfoDB)

    // Describes a selected card and what it brought.
    struct card {
        RECORD(card)
        std::optional<long> idx;
        std::optional<int> lv;
        std::optional<long> score;
    };

    // Describes what a mail gave.
    struct mailbox {
        RECORD(mailbox)
        std::optional<long> idx, type, id, cnt;
    };

    struct inti {
        RECORD(inti)
        std::optional<int> btid, amount;
    };

    // Describes a choice on the phone.
    struct mobileSelectData {
        RECORD(mobileSelectData)
        std::optional<long> gdid;
        std::optional<int> seq, sel;
    };

    struct IntimacyMember {
        RECORD(IntimacyMember)
        std::optional<int> level;
        std::optional<long> exp;
    };

    // MyBef: held before the action; Get and Use: gained and spent by it.
    std::optional<long> GetFreeCrystal, GetPaidCrystal, MyBefFreeCrystal, MyBefPaidCrystal, UseFreeCrystal, UsePaidCrystal, UseGold;
    std::optional<long> CompanyScore, PlanPart1Score, PlanPart2Score, PlanPart3Score, PlanPart4Score, MissionScore, AddScore;
    std::optional<int> MissionStarCount, PreCardLevel, IsUpgrade, CardRewardLevel, CardCnt;
    std::optional<int> SelectPartType, SelectPartLevel, SelectPartExp, SelectResult, PreSelectPartLevel, PreSelectPartExp;
    std::optional<int> RequestChannel, FriendState, UserPayment;
    std::string IAPItemID;
    std::optional<int> IAPItemType;
    std::optional<long> ProductIdx;
    std::optional<int> ProductCnt, FreeBuy;
    std::vector<int> CosmeticType;
    std::vector<long> CosmeticID;
    std::optional<int> StageMode, StageAttribute;
    std::string SotangMode;
    std::optional<int> MemberType;
    std::optional<long> ChapterNo, StageIdx, MissionNo;
    std::optional<int> FirstTry, FirstClear;
    card SelectCardResult1, SelectCardResult2, SelectCardResult3, SelectCardResult4, SelectCardResult5, SelectCardResult6,
        SelectCardResult7;
    std::vector<int> MailType, MailType_Sub;
    std::vector<mailbox> GetMailbox;
    std::vector<inti> MyIntimacy;
    std::optional<int> MobileType;
    std::optional<long> MobileIndex;
    std::optional<long> IntimacyBexo, IntimacyPelun, IntimacyDravo, IntimacyTovik, IntimacyElvo, IntimacyFenro, IntimacyGavro;
    std::optional<int> ResultType;
    std::vector<mobileSelectData> MobileSelectEvent;
    std::optional<int> GetIntimacyExp;
    std::optional<IntimacyMember> intimacy;
    std::string NickName;
    std::optional<int> MakeType, FirstFail;
    std::optional<long> ScheduleIdx;
    std::string SelectMember;
    std::optional<int> IsEmergency, IsImmediately, GetConditon, MyBefConditon, PhotoType;
    std::optional<long> PhotoIdx, GetPhotoIdx;
    std::optional<int> GetRewardType;
    std::optional<long> GetRewardIdx;
    std::optional<int> StarCount, MyStarCount;

    // Clears the record. The progress markers are cleared only if `bAll` is true.
    void Init(bool bAll);
    // Takes over what the other record holds, and clears everything else except the progress markers.
    void Copy(const LogInfoDB& log);
};

} // namespace game
