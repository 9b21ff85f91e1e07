// The video archive's model: its two tables, the lists that the server sends, and the subtitles of the video that plays.
#pragma once
#include "game/collections/archive/archive_records.h"
#include "game/common/singleton.h"
#include "game/media/srt_lists.h"

namespace game {

class DataTable;

// A row of the table "archive_video".
struct ArchiveVideoData {
    long Index = 0, GroupID = 0;
    int LinkedType = 0;
    std::string Title;
    long ThumnailID = 0, ResourceID = 0;
    std::string ReqDescription;
    int Type = 0;
    long Value1 = 0;
    int Value2 = 0;
    bool isNew = false;
    int ShortCutID = 0;
    long ShortCutID_Sub = 0;
};

// A row of the table "archive_channel".
struct ArchiveChannelData {
    RECORD(ArchiveChannelData)
    long GroupID = 0;
    std::string Title;
    int Order = 0;
    long ThumnailID = 0, BannerID = 0;
};

class CArchiveDataManager : public Singleton<CArchiveDataManager, Forgets::AtRestart> {
  public:
    // These two run on a worker, in this order.
    static void LoadArchiveVideoTable();
    static void LoadArchiveChannelTable();
    // Returns whether the table marks a video of this channel as new.
    static bool isNewChannel(long groupId);

    // The next player's first selection is a new one.
    void OnRestart() { isFirstSendPacket = false; }

    // Each of these empties its list, and fills it from the answer. They throw PacketException.
    static Async<> SendArchiveTop();
    static Async<> SendChannlTop();
    static Async<> SendChannlList(int groupId);
    static Async<> SendFavoriteList();
    // Adds a favourite or removes one. Throws PacketException, after telling the player if the favourites are full.
    static Async<> SendFavorite(long gdid, bool isFavorite);
    static void FavoriteListDel(long gdid);

    // These two load and release the subtitles that a video needs, wherever they are kept.
    static void LoadChannelString(const ArchiveInfo& video);
    static void ReleaseChannelString(const ArchiveInfo& video);

    static void InitLoadArchiveVideo() { Instance()._bIsLoadArchiveData = false; }

    // Loads the subtitles of the archive's own videos, unless it has done so since InitLoadArchiveVideo.
    // A missing or damaged table changes nothing.
    static void LoadArchiveVideoStringData();

    static void ReleaseStringData() { Instance().SrtStringDic = {}; }

    // Returns a video's subtitles by the name of its file, or null.
    static SrtLists::Lines GetSrtData(std::string fileName) { return Instance().SrtStringDic.Find(fileName); }

    std::map<long, ArchiveVideoData> ArchiveDataDic;
    std::map<long, ArchiveChannelData> ArchiveChannelDataDic;
    // These hold the random selection, the videos of one channel, and the favourites.
    std::vector<ArchiveEntry> ArchiveTopList, ChannelList, FavoriteList;
    // The channels in ascending order.
    std::vector<ArchiveChannelInfo> ChannelTopList;

  private:
    void SortChannelList();
    // Returns whether the table could be read.
    bool LoadArchiveStringTable(const std::string& name);
    void LoadString(const DataTable& table);

    std::map<long, bool> ChannelNewDic;
    SrtLists SrtStringDic;
    bool isFirstSendPacket = false, _bIsLoadArchiveData = false;
};

} // namespace game
