/*
 * Registers by name the members of the four archive records; ArchiveInfo and ArchiveChannelInfo
 * each wrap a row of table data as z, beside their own counts.
 */
#include "game/collections/archive/archive_records.h"

namespace game {

FIELDS(ArchiveDataInfo, Index, GroupID, Linked_Type, Video_Title, Video_Thumbnail_ID, Video_Resource_ID, Video_Req_Desc_String, Req_Type,
       Req_Value1, Req_Value2, Video_New_Tag, ShortCutID, ShortCutID_Sub, Linked_Navi_ID, string_title1, string_title2);
FIELDS(ArchiveInfo, gdid, now_cnt, target_cnt, status, favorite, z);
FIELDS(ChannelDataInfo, Channel_GroupID, Channel_Title, Channel_Order, Channel_Thumnail_Id, Channel_Banner_Id);
FIELDS(ArchiveChannelInfo, now_cnt, total_cnt, z);

} // namespace game
