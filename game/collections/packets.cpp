/*
 * Names the members that each album, archive and costume record carries, and adds two helpers: one
 * reads costume answers, the other fills the speech part of a costume request.
 */
#include "game/collections/packets.h"
#include "engine/text/utf.h"

namespace game {

FIELDS(SC_ALBUM_TOP, list);
FIELDS(SC_ALBUM_SNAPSHOT, cur);
FIELDS(SC_ALBUM_SET_REWARD, cur);
REQUEST(CS_ALBUM_TOP);
REQUEST(CS_ALBUM_SNAPSHOT, gdid, idx);
REQUEST(CS_ALBUM_SET_REWARD, gdid);
REQUEST(CS_ALBUM_LOCK, type, album, card);

FIELDS(SC_ARCHIVE_TOP, list);
FIELDS(SC_ARCHIVE_CHANNEL, list);
FIELDS(SC_ARCHIVE_CHANNEL_LIST, list);
FIELDS(SC_ARCHIVE_FAVORITE, list);
REQUEST(CS_ARCHIVE_TOP, type);
REQUEST(CS_ARCHIVE_CHANNEL_LIST, gdid);
REQUEST(CS_ARCHIVE_FAVORITE, gdid, favorite);

REQUEST(SC_COSTUME_GET_COS);
REQUEST(SC_COLLECTION_LIST, list);
REQUEST(CS_COSTUME_SET_COS, btid, suit, head, upper, bottom, bg, txt_box, nick, txt, sticker, lang);
REQUEST(CS_COSTUME_READ, gdids);
REQUEST(CS_COLLECTION_REWARD, gdid);
REQUEST(CS_COSTUME_SHARE, btid);

FIELDS(SC_COSTUME, list);
FIELDS(SC_ITEM_LIST, list);
FIELDS(SC_SOUND_LIST, sound_list);
REQUEST(CS_ITEM_LIST, gdid);
REQUEST(CS_SOUND_LIST, kind);

// Two lookups: the first finds the costume section of the answer, the second finds the member
// inside it.
Json CostumeAnswer(const Json& data, std::string_view member) { return DataAt(DataAt(data, AnswerKeys::STR_RESP_COSTUM), member); }

// Only the test uses the trimmed copy, so " hi " keeps its spaces while "   " becomes empty.
static std::string UnlessBlank(const std::string& text) { return Trimmed(text).empty() ? "" : text; }

void CS_COSTUME_SET_COS::SetSpeech(const CosmeticSpeechData& speech) {
    // The type is copied even when both texts turn out blank.
    txt_box = speech.Type_;
    nick = UnlessBlank(speech.Nick);
    txt = UnlessBlank(speech.Txt);
}

} // namespace game
