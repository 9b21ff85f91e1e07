// The photo album, the video archive, and what the members wear.
#pragma once
#include "game/collections/album/album_records.h"
#include "game/collections/archive/archive_records.h"
#include "game/common/records/cosmetic_records.h"
#include "game/common/records/item_db.h"
#include "game/net/packet/request.h"

namespace game {

// Photo album.
struct SC_ALBUM_TOP {
    ANSWER(SC_ALBUM_TOP, STR_RESP_ALBUM)
    std::vector<AlbumTop> list;
};

struct SC_ALBUM_SNAPSHOT {
    ANSWER(SC_ALBUM_SNAPSHOT, STR_RESP_ALBUM)
    AlbumTop cur;
};

struct SC_ALBUM_SET_REWARD {
    ANSWER(SC_ALBUM_SET_REWARD, STR_RESP_ALBUM)
    AlbumTop cur;
};

struct CS_ALBUM_TOP : CS_BaseSendData2 {
    PACKET(CS_ALBUM_TOP, ALBUM_TOP, SC_ALBUM_TOP)
};

// Takes a photo, or claims its reward.
struct CS_ALBUM_SNAPSHOT : CS_BaseSendData2 {
    RECORD(CS_ALBUM_SNAPSHOT)
    // These name the set, and the photo in it.
    long gdid = 0, idx = 0;
};

struct CS_ALBUM_SET_REWARD : CS_BaseSendData2 {
    PACKET(CS_ALBUM_SET_REWARD, ALBUM_SET_REWARD, SC_ALBUM_SET_REWARD)
    long gdid = 0;
};

struct CS_ALBUM_LOCK : CS_BaseSendData2 {
    PACKET(CS_ALBUM_LOCK, ALBUM_LOCK)
    // With 1 the photo keeps the card, and with 0 it gives the card back.
    int type = 0;
    long album = 0, card = 0;
};

// Video archive.
struct SC_ARCHIVE_TOP {
    ANSWER(SC_ARCHIVE_TOP, STR_RESP_ARCHIVE)
    std::vector<ArchiveInfo> list;
};

struct SC_ARCHIVE_CHANNEL {
    ANSWER(SC_ARCHIVE_CHANNEL, STR_RESP_ARCHIVE)
    std::vector<ArchiveChannelInfo> list;
};

struct SC_ARCHIVE_CHANNEL_LIST {
    ANSWER(SC_ARCHIVE_CHANNEL_LIST, STR_RESP_ARCHIVE)
    std::vector<ArchiveInfo> list;
};

struct SC_ARCHIVE_FAVORITE {
    ANSWER(SC_ARCHIVE_FAVORITE, STR_RESP_ARCHIVE)
    std::vector<ArchiveInfo> list;
};

struct CS_ARCHIVE_TOP : CS_BaseSendData2 {
    PACKET(CS_ARCHIVE_TOP, ARCHIVE_TOP, SC_ARCHIVE_TOP)
    // This is 0 until such a request has been answered in this run, and then 1.
    int type = 0;
};

struct CS_ARCHIVE_CHANNEL_LIST : CS_BaseSendData2 {
    PACKET(CS_ARCHIVE_CHANNEL_LIST, ARCHIVE_CHANNEL_DETAIL, SC_ARCHIVE_CHANNEL_LIST)
    int gdid = 0;
};

struct CS_ARCHIVE_FAVORITE : CS_BaseSendData2 {
    PACKET(CS_ARCHIVE_FAVORITE, ARCHIVE_REG_FAVORITE, SC_ARCHIVE_FAVORITE)
    long gdid = 0;
    int favorite = 0;
};

// Costumes and their collections. Two requests are named like answers.
struct SC_COSTUME_GET_COS : CS_BaseSendData2 {
    PACKET(SC_COSTUME_GET_COS, COSTUME_GET_COS)
};

struct SC_COLLECTION_LIST : CS_BaseSendData2 {
    PACKET(SC_COLLECTION_LIST, COLLECTION_LIST)
    // Always empty in the request.
    std::vector<CosmeticCollectionData> list;
};

struct CS_COSTUME_SET_COS : CS_BaseSendData2 {
    PACKET(CS_COSTUME_SET_COS, COSTUME_SET_COS)
    // Fills the speech bubble's members. Blank texts are left empty.
    void SetSpeech(const CosmeticSpeechData& speech);
    int btid = 0;
    long suit = 0, head = 0, upper = 0, bottom = 0, bg = 0;
    // The type of the speech bubble; -1 means no bubble.
    int txt_box = -1;
    std::string nick, txt;
    // The sticker ids in drawing order, joined by commas.
    std::string sticker;
    std::string lang = Sender::Language();
};

// Reports the items that the player has seen.
struct CS_COSTUME_READ : CS_BaseSendData2 {
    PACKET(CS_COSTUME_READ, COSTUME_READ)
    // The item ids, joined by commas.
    std::string gdids;
};

struct CS_COLLECTION_REWARD : CS_BaseSendData2 {
    PACKET(CS_COLLECTION_REWARD, COLLECTION_REWARD)
    long gdid = 0;
};

struct CS_COSTUME_SHARE : CS_BaseSendData2 {
    PACKET(CS_COSTUME_SHARE, COSTUME_SHARE)
    int btid = 0;
};

// Returns this member of the answer to a request about costumes.
Json CostumeAnswer(const Json& data, std::string_view member);

// Further records of the protocol, about owned costumes, items and sounds.
struct SC_COSTUME {
    RECORD(SC_COSTUME)
    std::vector<COSTUMEDB> list;
};

struct SC_ITEM_LIST {
    RECORD(SC_ITEM_LIST)
    std::vector<ITEMDB> list;
};

struct SC_SOUND_LIST {
    RECORD(SC_SOUND_LIST)
    std::vector<ITEMDB> sound_list;
};

struct CS_ITEM_LIST : CS_BaseSendData2 {
    RECORD(CS_ITEM_LIST)
    int gdid = 0;
};

struct CS_SOUND_LIST : CS_BaseSendData2 {
    PACKET(CS_SOUND_LIST, SOUND_LIST, SC_SOUND_LIST)
    int kind = 0;
};

} // namespace game
