/*
 * Finds a chapter's neighbours and decides whether the player may enter it. Nothing is cached in
 * the row: each call asks the season's tables, the mission manager or the member data again, so
 * the answers follow the player's progress.
 */
#include "game/story/season/another_two_chapter_data.h"
#include "game/app/system/defines.h"
#include "game/app/system/sys_defines.h"
#include "game/data/resources/strings.h"
#include "game/player/state/member.h"
#include "game/player/state/member_manager.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"

namespace game {

// Searches by the number shown to the player, not by the row's Index.
static AnotherTwoChapterData::Chapter ChapterNumbered(long number) {
    for (const auto& chapter : AnotherTwoDataManager::GetChapterList())
        if (chapter->Chapter_No == number) return chapter;
    return nullptr;
}

AnotherTwoChapterData::Chapter AnotherTwoChapterData::GetPrevChapter() const {
    return Chapter_No == 1 ? nullptr : ChapterNumbered(Chapter_No - 1);
}

AnotherTwoChapterData::Chapter AnotherTwoChapterData::GetNextChapter() const {
    const auto& chapters = AnotherTwoDataManager::GetChapterList();
    // The last row is recognised by its address, so this shortcut works for the table's own object
    // and not for a copy.
    return chapters.empty() || chapters.back().get() == this ? nullptr : ChapterNumbered(Chapter_No + 1);
}

bool AnotherTwoChapterData::CheckEnterableByArrive() const {
    Chapter reached = AnotherTwoDataManager::GetChapterOfMission(AnotherTwoMissionManager::GetNextMission());
    // If the next mission lies in chapter 3, chapters 1 to 3 count as reached. Without a known
    // chapter none does.
    return reached && reached->Chapter_No >= Chapter_No;
}

bool AnotherTwoChapterData::CheckEnterableByMemberIntimacy() const {
    auto isCloseEnough = [this](MEMBER_TYPE type) {
        Ref<CMember> member = CMemberManager::GetMemberData(type);
        // A member without data counts as not close enough.
        return member && member->IntimacyLevel >= Chapter_IntimacyLV;
    };
    if (Chapter_Intimacy_Member == 0) return std::ranges::all_of(CDefines::Member_Show_List, isCloseEnough);
    // A number that is neither 0 nor a member keeps the chapter closed.
    return IsMember(Chapter_Intimacy_Member) && isCloseEnough(MEMBER_TYPE(Chapter_Intimacy_Member));
}

std::string AnotherTwoChapterData::IntimacyMessage() const {
    std::string whose = IsMember(Chapter_Intimacy_Member) ? CSysDefines::MEMBER_NAME_ID[Chapter_Intimacy_Member] : "Common_Info_AllMember";
    return GetStringFormat("Another_S2_Popup_Intimacy_Achieve_Text", GetString(whose), Chapter_IntimacyLV);
}

} // namespace game
