/*
 * Names the fields of the three shop records for the engine's descriptions of types. ShopData
 * holds the other two records, one as an optional and the other as a vector.
 */
#include "game/common/types/shop_data.h"
#include "engine/core/describe.h"

namespace game {

FIELDS(ShopTableData, ID, Name, Description, hide, Open_Type, Open_Time, Product_Type, Category, SubCategory, Order, Price_Type, Price_ID,
       Price_Before_Value, Price_Value, Price_Limit, Price_Init_Type, rate, Price_Cooltime, Resource_ID, Mailbox_Title, Tag_Type,
       Package_Type);
FIELDS(PackageTableData, ID, Product_id, Receive_Type, Reward_Type, Reward_Sub_Type, Reward_Value, Description, Resource_ID,
       is_costume_have);
FIELDS(ShopData, gdid, buy_cnt_user, buy_leave_user, remain_ts, TableData, PackageData);

} // namespace game
