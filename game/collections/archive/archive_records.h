// The server's records of the video archive.
#pragma once
#include "engine/data/json.h"

namespace game {
using namespace engine;

// Says what a video belongs to.
enum class ArchiveLink { Own, MainStory, MemberStory, SecondSeason, PhotoAlbum, PhoneEvent, Prologue };

struct ArchiveDataInfo {
    RECORD(ArchiveDataInfo)
    long Index = 0, GroupID = 0;
    // An ArchiveLink. Servers may know further values.
    int Linked_Type = 0;
    std::string Video_Title;
    long Video_Thumbnail_ID = 0, Video_Resource_ID = 0;
    std::string Video_Req_Desc_String;
    int Req_Type = 0;
    long Req_Value1 = 0;
    int Req_Value2 = 0;
    bool Video_New_Tag = false;
    int ShortCutID = 0;
    long ShortCutID_Sub = 0;
    Json Linked_Navi_ID, string_title1;
    std::string string_title2;
};

struct ArchiveInfo {
    RECORD(ArchiveInfo)
    long gdid = 0, now_cnt = 0, target_cnt = 0;
    // In both, 1 means yes: the video is unlocked, or it is a favourite.
    int status = 0, favorite = 0;
    ArchiveDataInfo z;

    bool IsUnlocked() const { return status == 1; }

    ArchiveLink Link() const { return ArchiveLink(z.Linked_Type); }
};

// The model, the list slots and the video popup share one entry, and write its `favorite` back.
using ArchiveEntry = std::shared_ptr<ArchiveInfo>;

struct ChannelDataInfo {
    RECORD(ChannelDataInfo)
    int Channel_GroupID = 0;
    std::string Channel_Title;
    int Channel_Order = 0;
    long Channel_Thumnail_Id = 0, Channel_Banner_Id = 0;
};

struct ArchiveChannelInfo {
    RECORD(ArchiveChannelInfo)
    int now_cnt = 0, total_cnt = 0;
    ChannelDataInfo z;
};

} // namespace game
