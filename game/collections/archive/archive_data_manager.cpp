/*
 * Builds the archive's two table maps on a worker, keeps the lists that the server sends, and
 * loads subtitles for the video being played. The tables are parsed into local maps and handed to
 * the singleton through Publish, videos first, because the channels' new marks are worked out from
 * both. The requests write their answers into the singleton, from which the screens copy them.
 * Changes of favourites are applied to the stored lists only after the server has agreed.
 */
#include "game/collections/archive/archive_data_manager.h"
#include "engine/core/describe.h"
#include "game/collections/packets.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/scenario/scenario_string_manager.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>

namespace game {

// The tables.

DESCRIBE(ArchiveChannelData, Record, FIELD(GroupID, "Channel_GroupID"), FIELD(Title, "Channel_Title"), FIELD(Order, "Channel_Order"),
         FIELD(ThumnailID, "Channel_Thumnail_Id"), FIELD(BannerID, "Channel_Banner_Id"));

// The new tag is a number in the table, and a value above 0 counts as new: 2 gives true, 0 and -1
// give false.
static ArchiveVideoData VideoOf(DataRow row) {
    return {.Index = row.Long("Index"),
            .GroupID = row.Long("GroupID"),
            .LinkedType = row.Int("Linked_Type"),
            .Title = row.Text("Video_Title"),
            .ThumnailID = row.Long("Video_Thumnail_ID"),
            .ResourceID = row.Long("Video_Resource_ID"),
            .ReqDescription = row.Text("Video_Req_Desc_String"),
            .Type = row.Int("Req_Type"),
            .Value1 = row.Long("Req_Value1"),
            .Value2 = row.Int("Req_Value2"),
            .isNew = row.Int("Video_New_Tag") > 0,
            .ShortCutID = row.Int("ShortCutID"),
            .ShortCutID_Sub = row.Long("ShortCutID_Sub")};
}

void CArchiveDataManager::LoadArchiveVideoTable() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_ARCHIVE_VIDEO);
    if (!table) return;
    std::map<long, ArchiveVideoData> videos;
    // A row whose Index is 0 is skipped. Where two rows share an Index, try_emplace keeps the
    // first.
    for (DataRow row : *table)
        if (long id = row.Long("Index")) videos.try_emplace(id, VideoOf(row));
    // The finished map replaces the old one as a whole, so rows of an earlier load don't linger.
    // The lambda holds its own copy, since the local map ends with this method.
    CDataManager::Publish([videos] { Instance().ArchiveDataDic = videos; });
}

void CArchiveDataManager::LoadArchiveChannelTable() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_ARCHIVE_CHANNEL);
    if (!table) return;
    std::map<long, ArchiveChannelData> channels;
    for (DataRow row : *table)
        if (long id = row.Long("Channel_GroupID")) channels.try_emplace(id, row.As<ArchiveChannelData>());
    // The new marks are computed in the same step that stores the channels. They read
    // ArchiveDataDic too, so the videos must have been published before this runs.
    CDataManager::Publish([channels] {
        Instance().ArchiveChannelDataDic = channels;
        Instance().SortChannelList();
    });
}

// Works out which channels have new videos.
void CArchiveDataManager::SortChannelList() {
    // One new video is enough to mark its channel: flags of false, true, false add up to true, as
    // a missing key starts at false. Videos whose GroupID has no channel row are left out.
    ChannelNewDic.clear();
    for (const auto& [id, video] : ArchiveDataDic)
        if (ArchiveChannelDataDic.contains(video.GroupID)) ChannelNewDic[video.GroupID] |= video.isNew;
}

// A channel without videos has no entry and counts as not new. Using find keeps the lookup from
// adding one.
bool CArchiveDataManager::isNewChannel(long groupId) {
    auto found = Instance().ChannelNewDic.find(groupId);
    return found != Instance().ChannelNewDic.end() && found->second;
}

// The requests. Their answers are applied even if the screen has gone by then.

template <class Answer> static std::vector<ArchiveEntry> EntriesOf(const Answer& answer) {
    // Each entry is a fresh object, so the same video in two lists is two entries, and a change to
    // one must be carried to the other by gdid. An absent answer gives an empty list.
    std::vector<ArchiveEntry> entries;
    if (!answer) return entries;
    for (const ArchiveInfo& video : answer->list) entries.push_back(std::make_shared<ArchiveInfo>(video));
    return entries;
}

Async<> CArchiveDataManager::SendArchiveTop() {
    co_await Outlive();
    // The list is emptied before the request, so it stays empty if Send throws. A caller that
    // wants to keep the old selection must put it back.
    Instance().ArchiveTopList.clear();
    CS_ARCHIVE_TOP request;
    // The flag is false until an answer has come, so the first request sends 0 and later ones 1. A
    // first request that throws leaves the flag alone, and the next try sends 0 again.
    request.type = Instance().isFirstSendPacket ? 1 : 0;
    auto answer = co_await Send(request);
    Instance().isFirstSendPacket = true;
    Instance().ArchiveTopList = EntriesOf(answer);
}

Async<> CArchiveDataManager::SendChannlTop() {
    co_await Outlive();
    Instance().ChannelTopList.clear();
    CS_BaseSendData2 request;
    auto answer = co_await Send<SC_ARCHIVE_CHANNEL>(PACKET_ID::ARCHIVE_CHANNEL, request);
    if (answer) Instance().ChannelTopList = answer->list;
    // Channels with the same Channel_Order keep the order in which the server sent them: 30, 10,
    // 20 becomes 10, 20, 30.
    std::ranges::stable_sort(Instance().ChannelTopList, {}, [](const ArchiveChannelInfo& channel) { return channel.z.Channel_Order; });
}

Async<> CArchiveDataManager::SendChannlList(int groupId) {
    co_await Outlive();
    Instance().ChannelList.clear();
    CS_ARCHIVE_CHANNEL_LIST request;
    request.gdid = groupId;
    auto answer = co_await Send(request);
    Instance().ChannelList = EntriesOf(answer);
}

Async<> CArchiveDataManager::SendFavoriteList() {
    co_await Outlive();
    Instance().FavoriteList.clear();
    CS_BaseSendData2 request;
    // The favourites arrive in the same kind of answer as the random selection, so the type is
    // given here along with the packet's id.
    auto answer = co_await Send<SC_ARCHIVE_TOP>(PACKET_ID::ARCHIVE_FAVORITE, request);
    Instance().FavoriteList = EntriesOf(answer);
}

// The random selection is not requested again when its tab opens, so it must learn of a change made in another list.
static void SetFavoriteInSelection(long gdid, bool isFavorite) {
    std::vector<ArchiveEntry>& selection = CArchiveDataManager::Instance().ArchiveTopList;
    auto found = std::ranges::find(selection, gdid, &ArchiveInfo::gdid);
    if (found != selection.end()) (*found)->favorite = isFavorite;
}

Async<> CArchiveDataManager::SendFavorite(long gdid, bool isFavorite) {
    co_await Outlive();
    CS_ARCHIVE_FAVORITE request;
    request.gdid = gdid;
    request.favorite = isFavorite;
    try {
        auto answer = co_await Send(request);
        // A removal takes the one video out of the stored list and doesn't use the answer's list.
        // An addition replaces the whole list with the answer's.
        if (!isFavorite) co_return FavoriteListDel(gdid);
        Instance().FavoriteList = EntriesOf(answer);
        SetFavoriteInSelection(gdid, true);
    } catch (const PacketException& refusal) {
        // Only a full list gets a popup here. The exception goes on in either case, so that the
        // caller doesn't mark the video as changed.
        if (refusal.ErrorCode == ERROR_CODE::ARCHIVE_FAVORITE_MAX) CPopupManager::ShowOneButton("Popup_Archive_MyTop10_fail", "Common_OK");
        throw;
    }
}

// Clears the mark in the random selection and drops the video from the favourites; a gdid that is
// in neither changes nothing. Erasing releases only this list's share of the entry, so a screen
// that still holds it can go on using it.
void CArchiveDataManager::FavoriteListDel(long gdid) {
    SetFavoriteInSelection(gdid, false);
    std::vector<ArchiveEntry>& favorites = Instance().FavoriteList;
    auto found = std::ranges::find(favorites, gdid, &ArchiveInfo::gdid);
    if (found != favorites.end()) favorites.erase(found);
}

// The subtitles.

static void LoadMissionStrings(const ArchiveInfo& video) {
    // The id can hold other kinds of JSON, such as text. Only an integer is taken as a mission's
    // id, and otherwise no strings are loaded.
    if (video.z.Linked_Navi_ID.GetKind() != Json::Kind::Int) return;
    auto mission = MissionDataManager::GetMissionData(video.z.Linked_Navi_ID.Int());
    if (!mission || (video.Link() == ArchiveLink::MemberStory && !mission->IsMemberScenario())) return;
    CScenarioStringManager::LoadStringData(mission->Mission_Scenario);
}

void CArchiveDataManager::LoadChannelString(const ArchiveInfo& video) {
    switch (video.Link()) {
        case ArchiveLink::Own:
            // Resetting the flag forces a new load. ReleaseStringData empties the strings but
            // leaves the flag set, so without this a second video would play without subtitles.
            InitLoadArchiveVideo();
            LoadArchiveVideoStringData();
            break;
        case ArchiveLink::MainStory:
        case ArchiveLink::MemberStory: LoadMissionStrings(video); break;
        case ArchiveLink::SecondSeason:
            CScenarioStringManager::InitLoadRewardVideo();
            CScenarioStringManager::LoadRewardVideoData();
            break;
        default: break;
    }
}

// Must mirror the cases of LoadChannelString: the archive's own strings are released here, those
// of the stories and the second season by the scenario's manager.
void CArchiveDataManager::ReleaseChannelString(const ArchiveInfo& video) {
    switch (video.Link()) {
        case ArchiveLink::Own: return ReleaseStringData();
        case ArchiveLink::MainStory:
        case ArchiveLink::MemberStory:
        case ArchiveLink::SecondSeason: return CScenarioStringManager::ReleaseStringData();
        default: return;
    }
}

void CArchiveDataManager::LoadArchiveVideoStringData() {
    CArchiveDataManager& self = Instance();
    if (self._bIsLoadArchiveData) return;
    // The flag records success, so a table that failed to load is tried again at the next call.
    self._bIsLoadArchiveData = self.LoadArchiveStringTable(CDataManager::OfLanguage("mtf_string_archive_reward_video"));
}

bool CArchiveDataManager::LoadArchiveStringTable(const std::string& name) {
    try {
        // Parsing finishes before LoadString empties the old strings, so a table that can't be
        // parsed leaves them as they were.
        LoadString(DataTable::Parse(CDataManager::LoadTableRawData(name)));
        return true;
    } catch (const DataTableError&) {
        return false; // The video plays without subtitles.
    }
}

void CArchiveDataManager::LoadString(const DataTable& table) {
    SrtStringDic = {};
    for (DataRow row : table) SrtStringDic.Add(row, CDataManager::GetLanguage());
}

} // namespace game
