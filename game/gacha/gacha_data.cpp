/*
 * Names, for each gacha record, the fields that take part in its description; a field that a
 * record gains in the header has to be added to its list here as well to be covered.
 */
#include "game/gacha/gacha_data.h"
#include "engine/core/describe.h"

namespace game {

FIELDS(GamblingData, index, GachaData_id, gambling_type, cooldowntime_freegambling, is_freegambling, price_type, price, Sale_value,
       Page_type, gambling_time, bonus_add, item_purchase_limit, limit_count, mileage_point, GachaData_id_add, icon_ID, title_string_ID,
       desc_string_ID, webview_number, str_AppstoreCode, str_PlaystoreCode, gambling_add_p_rating, Probability_String_ID, Open_Type,
       Retry_Possible);
FIELDS(GachaData, gdid, today_free, today_free_tb_paied, buy_cnt_user, in_active, sold_out, remain_time, z);
FIELDS(GachaTable, Index, boxID, product_type, product_id, grade);
FIELDS(GambleRate, r, dice, cnt);

} // namespace game
