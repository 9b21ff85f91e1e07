// The photo album's model, and its link to the server.
// A photo is taken with spare copies of member cards. Each photo has a reward, and so has each complete set.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/collections/album/album_records.h"
#include "game/collections/album/album_tables.h"
#include "game/common/records/mobile_records.h"
#include "game/common/singleton.h"
#include <map>
#include <stdexcept>

namespace game {
using namespace engine;

// The server has refused a reward. The player has been told.
class PhotoAlbumsRewardException : public std::runtime_error {
  public:
    PhotoAlbumsRewardException(bool isSetReward, int errorCode);

    bool IsSetReward;
    int ErrorCode;
};

class CPhotoAlbumManager : public Singleton<CPhotoAlbumManager, Forgets::AtRestart> {
  public:
    using Photo = std::shared_ptr<const PhotoAlbumData>;
    using Set = std::shared_ptr<const PhotoAlbumSetData>;
    // The phone events that a reward has brought, if any.
    using Alarm = std::optional<MobileAlarm>;

    // The loaders run on a worker.
    static void LoadPhotoAlbumTable();
    static void LoadPhotoAlbumSetTable();

    // The tables. A lookup gives the first match, and null or 0 if there is none.
    static Photo GetAlbumData(long photoId);
    static std::vector<Photo> GetAlbumDataList();

    static const std::vector<Set>& GetAlbumSetDatas() { return Instance()._listPhtoAlbumSet; }

    static int PhotoAlbumSetCount() { return int(GetAlbumSetDatas().size()); }

    static Set GetAlbumSetData(int tab);
    static Set GetAlbumSetDataInfo(long setId);
    static int GetAlbumSetTabIndex(long setId);
    static int GetAlbumTabIndexForPhoto(long photoId);
    // Returns the photos of the set on this tab, or those of all sets.
    static std::vector<ListedPhoto> GetDataList(int tab);
    static std::vector<ListedPhoto> GetDataList();
    // Returns the ids of the photos that need this base card.
    static std::vector<long> GetPhotoAlbumToMemberCard(long card);
    // Returns whether a photo of a shown set needs this base card.
    static bool IsOpenPhotoAlbumCard(long card);

    // Forgets the state that the server has sent.
    void OnRestart();

    // The state that the server has sent last.
    static const std::vector<AlbumTop>& GetAlbumTopList() { return Instance()._listAlbumTop; }

    // Returns a default record for a set that the server has not listed.
    static AlbumTop GetAlbumTopSetData(long setId);
    // These return a PhotoState. Without a set, or with set 0, the first set that lists the photo counts.
    static int GetAlbumTopData(long setId, long photoId);
    static int GetAlbumTopData(long photoId);
    // Returns true once for a set that a snapshot has just completed.
    static bool IsShowFxSetReward(long setId);

    // Returns how far the player's cards cover what the photo needs. At 1 it can be taken.
    static float CollectRate(const PhotoAlbumData& photo);
    // Returns the copies that this photo may use: all but the last one and those that other photos have locked. It may be negative.
    static int GetUsableCardCount(long neededCard, long photoId);
    // Returns the owned stage in which the copies of a needed card are counted. An unowned card stands for itself.
    static long GetCountedCard(long neededCard);
    // Returns the stage whose picture stands for a needed card.
    static long GetShownCard(long neededCard);

    // Returns an empty tag for a kind of reward that has no files.
    static std::string GetDownloadTag(REWARD_TYPE type, long id);
    // These make the files present, asking the player first. They throw UserCancelException and the download exceptions.
    static Async<> DownloadResourcesByTag(std::string tag, std::string title);
    static Async<> DownloadRewardResources(REWARD_TYPE type, long id, std::string title);

    // An answer is applied even if nobody awaits it any longer. These two throw PacketException.
    static Async<> SendPacket_Album_Top();
    // Returns false if the answer says nothing about the album.
    static Async<bool> SendPacket_Album_SnapShot(long setId, long photoId);
    // These two clear IsWaitPacket, and throw PhotoAlbumsRewardException. An answer without the album cancels whoever awaits it.
    static Async<Alarm> SendPacket_Album_Reward(long setId, long photoId);
    static Async<Alarm> SendPacket_Album_Set_Reward(long setId);

    // Whoever asks for a reward sets this first, and ignores taps while it is set.
    bool IsWaitPacket = false;
    // The tab with which the album screen opens next, or 0.
    int NaviShowPhotoIdx = 0;

  private:
    static Async<Alarm> RequestReward(long setId, std::optional<long> photoId);
    // Returns false if no record of this set is stored.
    bool ReplaceTop(long setId, const AlbumTop& top);

    OrderedMap<long, Photo> _dicPhtoAlbum;
    std::vector<Set> _listPhtoAlbumSet;
    std::map<long, std::vector<long>> _dicCardPhotoalbum;
    std::vector<AlbumTop> _listAlbumTop;
    std::vector<long> _ShowSetFxList;
};

} // namespace game
