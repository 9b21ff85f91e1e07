/*
 * Turns what a video is linked to into the text of its requirement and into its progress, and
 * checks whether its shortcut can be followed. The text and the progress both depend on Link(),
 * while the shortcut is judged by ShortCutID and ShortCutID_Sub alone. The helpers look up the
 * linked mission, chapter, album set or phone event, and return no text when a row they need is
 * absent. Nothing is stored between calls.
 */
#include "game/collections/archive/archive_requirements.h"
#include "engine/text/format.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/common/types/member_type.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/mobile_data_manager.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_data_manager.h"

namespace game {
using MaybeText = std::optional<std::string>;

// Chapter 3 and mission "5" give the story's name followed by "3-5".
static std::string StageText(std::string_view storyKey, long chapter, const std::string& mission) {
    return Format("{0} {1}-{2}", GetString(storyKey), chapter, mission);
}

static std::string AlbumText(std::string_view setKey, std::string_view deedKey) {
    return Format("{0} <{1}> {2}", GetString("Common_PhotoAlbum"), GetString(setKey), GetString(deedKey));
}

static const char* MemberStoryKey(MEMBER_TYPE member) {
    constexpr const char* keys[] = {"Navi_BexoStory", "Navi_PelunStory", "Navi_DravoStory", "Navi_TovikStory",
                                    "Navi_ElvoStory", "Navi_FenroStory", "Navi_GavroStory"};
    // Members count from 1 and the array from 0, so 1 takes the first key and 7 the last. Values
    // outside that range, such as 0 or 8, give an empty key.
    return int(member) >= 1 && int(member) <= std::ssize(keys) ? keys[int(member) - 1] : "";
}

static MaybeText MissionText(long missionId, bool isMemberStory) {
    auto mission = MissionDataManager::GetMissionData(missionId);
    // A missing mission also leaves the chapter null, so the check below covers both lookups.
    auto chapter = mission ? MissionDataManager::GetChapterData(mission->Mission_ChapterNo) : nullptr;
    if (!chapter || (isMemberStory && !chapter->IsMemberScenario())) return {};
    const char* story = isMemberStory ? MemberStoryKey(chapter->GetChapterMemberType()) : "Common_Info_MainMission";
    return StageText(story, chapter->Chapter_No, std::to_string(mission->Mission_Branch));
}

static MaybeText SecondSeasonText(long chapterId) {
    auto chapter = AnotherTwoDataManager::GetChapterData(chapterId);
    if (!chapter) return {};
    return Format(GetString("Archive_Req_Condition_Another2_GetStarState"), int(chapter->Chapter_No), chapter->Chapter_GetStar_Special);
}

static MaybeText AlbumSetText(long setId) {
    auto set = CPhotoAlbumManager::GetAlbumSetDataInfo(setId);
    return set ? AlbumText(set->SetName, "Archive_UI_03") : MaybeText();
}

static MaybeText PhoneEventText(const ArchiveDataInfo& video) {
    // For a phone event the linked id is read as text. Text that yields no number becomes 0, which
    // ends in no requirement text.
    long eventId = ToInteger(video.Linked_Navi_ID.Text()).value_or(0);
    if (eventId <= 0) return {};
    CMobileDataManager::Mobile event = CMobileDataManager::GetMobileDataByIndex(eventId);
    // Att2 decides what string_title1 means: the key of an album set's name here, but a chapter's
    // id for a main mission, where string_title2 supplies the part after the dash.
    if (CHECK_TYPES(event.Att2) == CHECK_TYPES::PHOTO_ALBUM) return AlbumText(video.string_title1.Text(), "Card_Mission_UI_Get");
    if (CHECK_TYPES(event.Att2) != CHECK_TYPES::MAIN_STREAM_MISSION) return {};
    auto chapter = MissionDataManager::GetChapterData(ToInteger(video.string_title1.Text()).value_or(0));
    return chapter ? StageText("Common_Info_MainMission", chapter->Chapter_No, video.string_title2) : MaybeText();
}

static MaybeText OwnRequirementText(const ArchiveInfo& video) {
    constexpr int TwoValues = 601, FirstValueUnit = 100;
    if (video.z.Req_Type == 0) return {};
    std::string pattern = GetString(video.z.Video_Req_Desc_String);
    // This type shows two values from the table, the first in whole units of 100, so 300 becomes 3
    // and 250 becomes 2. Other types show the target count that came with the video.
    if (video.z.Req_Type == TwoValues) return Format(pattern, int(video.z.Req_Value1) / FirstValueUnit, video.z.Req_Value2);
    return Format(pattern, CountTexts::GetThousandCommaText(video.target_cnt));
}

MaybeText RequirementText(const ArchiveInfo& video) {
    long linkedId = video.z.Linked_Navi_ID.Int();
    switch (video.Link()) {
        case ArchiveLink::MainStory: return MissionText(linkedId, false);
        case ArchiveLink::MemberStory: return MissionText(linkedId, true);
        case ArchiveLink::SecondSeason: return SecondSeasonText(linkedId);
        case ArchiveLink::PhotoAlbum: return AlbumSetText(linkedId);
        case ArchiveLink::PhoneEvent: return PhoneEventText(video.z);
        // An empty text is still a value, so a caller can tell it from a requirement that could
        // not be found.
        case ArchiveLink::Prologue: return "";
        // Takes the archive's own videos and also link types that the enum doesn't know, since
        // Link() casts the server's number unchecked.
        default: return OwnRequirementText(video);
    }
}

ArchiveProgress RequirementProgress(const ArchiveInfo& video) {
    ArchiveLink link = video.Link();
    // Relies on the order of ArchiveLink: the values from MainStory to Prologue are
    // all-or-nothing, apart from SecondSeason. A new value placed between them would join them.
    bool isAllOrNothing = link >= ArchiveLink::MainStory && link <= ArchiveLink::Prologue && link != ArchiveLink::SecondSeason;
    // An all-or-nothing video reads 0/1 while locked and 1/1 once unlocked, whatever its counts
    // say. Others show their counts: 3 of 10 has a red 3, and 10 of 10 has none.
    long now = isAllOrNothing ? video.IsUnlocked() : video.now_cnt;
    long target = isAllOrNothing ? 1 : video.target_cnt;
    std::string count = now < target ? CountTexts::GetTextOfRedColor(now) : CountTexts::GetThousandCommaText(now);
    return {now, target, Format("{0}/{1}", count, CountTexts::GetThousandCommaText(target))};
}

// The value is 0 for the story map, a member for that member's story, or else a mission.
static bool IsStoryOpen(CONTENTS_TYPE story, long value) {
    if (story == CONTENTS_TYPE::MAINSTREAM_MISSION && value == 0) return true;
    // For a member's story the value may name a member or a mission. Only a member is answered by
    // the content check; other values go on to the mission lookup.
    if (story == CONTENTS_TYPE::MEMBER_SCENARIO && IsMember(value)) return NavigationManager::CheckOpenContent(story);
    auto mission = MissionDataManager::GetMissionData(value);
    if (!mission) return false;
    return !MissionDataManager::GetChapterData(mission->Mission_ChapterNo) || MissionManager::IsOpenedMissionGlobal(value);
}

bool IsShortcutOpen(const ArchiveDataInfo& video) {
    CONTENTS_TYPE target = NavigationManager::returnMainType(video.ShortCutID);
    // The two stories are handled apart because their sub value can mean a map, a member or a
    // mission.
    if (target == CONTENTS_TYPE::MAINSTREAM_MISSION || target == CONTENTS_TYPE::MEMBER_SCENARIO)
        return IsStoryOpen(target, video.ShortCutID_Sub);
    if (!NavigationManager::CheckOpenContent(target, video.ShortCutID_Sub)) return false;
    const auto& event = CSharedParameter::Instance().CurrentEventStageInfo;
    // An event stage must also have a current event with time left; a remain_time of 0 counts as
    // closed. Other targets are open once the check above has passed.
    return target != CONTENTS_TYPE::EVENT_STAGE || (event && event->remain_time > 0);
}

} // namespace game
