// The video archive. A player's "favorite_videos" lists the favourites in the order in which they were added.
#include "server/feature.h"
#include "server/goods.h"
#include "server/mission_score.h"
#include <algorithm>

namespace server {
namespace {

// The values of the column "Req_Type". Unless said otherwise, "Req_Value1" is the count that is needed.
enum Requirement {
    // No case of ProgressOf handles this value, so it ends in the default branch, whose 1 of 1
    // counts as reached. The same happens to types that are not listed here.
    Free = 0,
    PlayerLevel = 1,
    // Counted by entries of the player's "costumes".
    CostumesOwned = 2,
    // Counted by entries of "mcards", so spare copies, which are kept in the "cnt" of an entry,
    // add nothing.
    CardsOwned = 3,
    // "Req_Value1" is 100 times a chapter of the group's story, and "Req_Value2" the number of a mission in it.
    MissionCleared = 601,
};

// These values of the column "Linked_Type" unlock a video with what it belongs to, which "Linked_Navi_ID" names.
enum Link { MainStoryMission = 1, MemberStoryMission = 2, SeasonChapter = 3, AlbumSet = 4 };

// How far the player is towards unlocking a video. The defaults describe a condition that is
// already met, which is why ProgressOf can return an empty Progress for a video without one.
struct Progress {
    long now = 1, target = 1;
};

} // namespace

// Adds up the best stars of the chapter's missions and sets them against the number that the
// chapter's own row asks for. Missions of other kinds than CardMissionKind add nothing.
static Progress SeasonStars(Call& call, long chapterId) {
    Progress stars{0, call.Table("anotherstory_chapter").At(chapterId).Int("Chapter_GetStar_Special")};
    for (const Row* mission : call.Table("anotherstory_mission").Where("ChapterNo", chapterId))
        if (mission->Int("StageType") == CardMissionKind) stars.now += BestStars(call, mission->Id());
    return stars;
}

// The "album" records come from the photo album, which sets "rewarded" to 1 when the reward of a
// whole set is claimed. A set without a record counts as not rewarded.
static bool HasSetReward(Call& call, long setId) {
    const Node* set = call.player["album"].Find("gdid", setId);
    return set && (*set)["rewarded"].Int() == 1;
}

// More than one chapter row may carry the same number, so the missions of each matching chapter
// are searched until one fits. A single star is enough to count as cleared.
static bool HasCleared(Call& call, long chapterNumber, long missionNumber) {
    for (const Row* chapter : call.Table("Mainstream_Chapter").Where("Chapter_No", chapterNumber))
        for (const Row* mission : call.Table("Mainstream_Mission").Where("Mission_ChapterNo", chapter->Id()))
            if (mission->Int("Mission_Branch") == missionNumber && BestStars(call, mission->Id()) > 0) return true;
    return false;
}

// A link takes precedence: if "Linked_Type" is one of the four known values, "Req_Type" is not
// looked at. Conditions that are either met or not are expressed as 0 of 1 or 1 of 1, so callers
// can treat them like counts.
static Progress ProgressOf(Call& call, const Row& video) {
    constexpr long ChapterUnit = 100;
    long value = video.Int("Req_Value1");
    long link = video.Int("Linked_Type"), linkedId = video.Int("Linked_Navi_ID");
    if (link == MainStoryMission || link == MemberStoryMission) return {BestStars(call, linkedId) > 0, 1};
    if (link == SeasonChapter) return SeasonStars(call, linkedId);
    if (link == AlbumSet) return {HasSetReward(call, linkedId), 1};
    switch (video.Int("Req_Type")) {
        case PlayerLevel: return {call.Info()["lv"].Int(), value};
        case CostumesOwned: return {std::ssize(call.player["costumes"].Items()), value};
        case CardsOwned: return {std::ssize(call.player["mcards"].Items()), value};
        // The division drops the factor: a value of 1200 gives chapter 12, and "Req_Value2" then
        // picks the mission within it.
        case MissionCleared: return {HasCleared(call, value / ChapterUnit, video.Int("Req_Value2")), 1};
        default: return {};
    }
}

// The count may go beyond the target, for instance level 40 where 30 is needed, so this must not
// be a test for equality.
static bool IsUnlocked(Call& call, const Row& video) {
    Progress progress = ProgressOf(call, video);
    return progress.now >= progress.target;
}

// Builds the entry that each of the video lists sends. The count is capped for display: level 40
// with a target of 30 is sent as 30 of 30 with status 1. The columns of the table's row travel
// under "z".
static Json VideoRecord(Call& call, const Row& video) {
    // These two stand apart from the loops below because they are not copied as they are: the
    // thumbnail's key is spelled differently from its column, and the tag becomes a boolean.
    Node data = Json::Object({{"Video_Thumbnail_ID", video.Int("Video_Thumnail_ID")}, {"Video_New_Tag", video.Int("Video_New_Tag") > 0}});
    for (const char* column : {"Index", "GroupID", "Linked_Type", "Video_Resource_ID", "Req_Type", "Req_Value1", "Req_Value2", "ShortCutID",
                               "ShortCutID_Sub", "Linked_Navi_ID"})
        data[column] = video.Int(column);
    for (const char* column : {"Video_Title", "Video_Req_Desc_String"}) data[column] = video.Text(column);
    Progress progress = ProgressOf(call, video);
    return Json::Object({{"gdid", video.Id()},
                         {"now_cnt", std::min(progress.now, progress.target)},
                         {"target_cnt", progress.target},
                         {"status", int(progress.now >= progress.target)},
                         {"favorite", int(call.player["favorite_videos"].Find("gdid", video.Id()) != nullptr)},
                         {"z", data}});
}

// The list is set to an empty one first, so the answer has a list even if there are no videos.
static void AnswerVideos(Call& call, const std::vector<const Row*>& videos) {
    call.data["archive"]["list"] = Json::List();
    for (const Row* video : videos) call.data["archive"]["list"].Append(VideoRecord(call, *video));
}

// The videos that can be watched come first.
static void ListRandomVideos(Call& call) {
    std::vector<const Row*> videos;
    // Shuffles while it fills: each video goes to a random place among those already there, the
    // end included. With three videos in the list there are four places, hence the + 1. The vector
    // holds pointers to the table's rows, so the loop variable has to stay a reference.
    for (const Row& video : call.Table("archive_video").Rows()) videos.insert(videos.begin() + call.Random(std::ssize(videos) + 1), &video);
    // This has to come before the cut, or locked videos could push out ones that can be watched.
    // Being stable, it keeps the shuffled order within both groups.
    std::ranges::stable_partition(videos, [&call](const Row* video) { return IsUnlocked(call, *video); });
    // The minimum keeps resize from growing the vector, which would fill it up with null pointers
    // that VideoRecord would then dereference.
    videos.resize(std::min(std::ssize(videos), call.SettingValue("ARCHIVE_RANDOMMIX_LIST_MAX")));
    AnswerVideos(call, videos);
}

static void ListChannels(Call& call) {
    for (const Row& channel : call.Table("archive_channel").Rows()) {
        Node data = Json::Object({{"Channel_Title", channel.Text("Channel_Title")}});
        for (const char* column : {"Channel_GroupID", "Channel_Order", "Channel_Thumnail_Id", "Channel_Banner_Id"})
            data[column] = channel.Int(column);
        // A video belongs to the channel whose id stands in its "GroupID". Locked videos count
        // towards the total, and only "now_cnt" depends on the player.
        std::vector<const Row*> videos = call.Table("archive_video").Where("GroupID", channel.Id());
        long unlocked = std::ranges::count_if(videos, [&call](const Row* video) { return IsUnlocked(call, *video); });
        call.data["archive"]["list"].Append(Json::Object({{"now_cnt", unlocked}, {"total_cnt", std::ssize(videos)}, {"z", data}}));
    }
}

// Sends the whole channel, locked videos included, without the shuffling and the limit of the
// random list.
static void ListChannelVideos(Call& call) {
    const Row& channel = call.Table("archive_channel").At(call.request["gdid"].Int());
    AnswerVideos(call, call.Table("archive_video").Where("GroupID", channel.Id()));
}

static void ListFavorites(Call& call) {
    std::vector<const Row*> videos;
    // A favourite whose video is not in the table is left out of the answer, but its entry stays
    // in the player's list.
    for (const Node& favorite : call.player["favorite_videos"].Items())
        if (const Row* video = call.Table("archive_video").Find(favorite["gdid"].Int())) videos.push_back(video);
    AnswerVideos(call, videos);
}

// Asking for the state that a video already has succeeds, because the client repeats a request whose answer was lost.
static void SetFavorite(Call& call) {
    long id = call.Table("archive_video").At(call.request["gdid"].Int()).Id();
    Node& favorites = call.player["favorite_videos"];
    // Any value but 1 means removal. It is handled before the limit is looked at, so a full list
    // does not stand in the way.
    if (call.request["favorite"].Int() != 1) return favorites.RemoveAll("gdid", id);
    bool isFull = std::ssize(favorites.Items()) >= call.SettingValue("ARCHIVE_MYTOP10_LIST_MAX");
    // Only a new favourite is refused when the list is full. One that is in it already passes, and
    // FindOrAdd then leaves the list as it was.
    if (isFull && !favorites.Find("gdid", id)) throw Refused{ARCHIVE_FAVORITE_MAX};
    favorites.FindOrAdd("gdid", id);
    ListFavorites(call);
}

static const RegisteredFeature archive({.packets = {{PacketId::ARCHIVE_TOP, ListRandomVideos},
                                                    {PacketId::ARCHIVE_CHANNEL, ListChannels},
                                                    {PacketId::ARCHIVE_CHANNEL_DETAIL, ListChannelVideos},
                                                    {PacketId::ARCHIVE_FAVORITE, ListFavorites},
                                                    {PacketId::ARCHIVE_REG_FAVORITE, SetFavorite}}});

} // namespace server
