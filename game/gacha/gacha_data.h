// The gacha's products, as the server defines them.
#pragma once
#include "game/common/types/shop_data.h"

namespace game {

// A product's definition.
struct GamblingData {
    RECORD(GamblingData)
    enum class GAMBLING_TYPE { NONE, NOMAL, CHOICE, VIP, TUTORIAL, ITEM, AD_REWARD_ITEM, AD_REWARD_CARD };

    bool IsPaidByAdvert() const { return gambling_type == GAMBLING_TYPE::AD_REWARD_ITEM || gambling_type == GAMBLING_TYPE::AD_REWARD_CARD; }

    bool GivesItems() const { return gambling_type == GAMBLING_TYPE::ITEM || gambling_type == GAMBLING_TYPE::AD_REWARD_ITEM; }

    // Returns the number of draws that one purchase gives, with its bonus.
    int DrawCount() const { return gambling_time + bonus_add; }

    // Advert rows and the setting of the premium product point at this id.
    long index = 0;
    // The box that the product draws from.
    long GachaData_id = 0;
    GAMBLING_TYPE gambling_type{};
    int cooldowntime_freegambling = 0, is_freegambling = 0;
    CASH_TYPE price_type{};
    // The sale is in percent.
    int price = 0, Sale_value = 0;
    // Pages are numbered from 1. A product with a lower number is on none.
    int Page_type = 0;
    int gambling_time = 0, bonus_add = 0;
    int item_purchase_limit = 0, limit_count = 0;
    int mileage_point = 0;
    int GachaData_id_add = 0;
    long icon_ID = 0;
    std::string title_string_ID, desc_string_ID;
    // The publisher's view that states the rates.
    int webview_number = 0;
    std::string str_AppstoreCode, str_PlaystoreCode;
    // The grade that the bonus draws promise.
    int gambling_add_p_rating = 0;
    std::string Probability_String_ID;
    // A product of any type but 0 is on sale for a limited time. Type 1 is an event's.
    int Open_Type = 0;
    int Retry_Possible = 0;
};

using GAMBLING_TYPE = GamblingData::GAMBLING_TYPE;

// A product and the player's state of it.
struct GachaData {
    RECORD(GachaData)
    long gdid = 0;
    // Counts the free draws that are available now.
    int today_free = 0;
    // The server's Unix time of the next free draw.
    long today_free_tb_paied = 0;
    int buy_cnt_user = 0;
    // The seconds until a VIP product can be drawn again.
    long in_active = 0;
    int sold_out = 0;
    // The seconds of an advert's cooldown, or those that a limited product has left.
    int remain_time = 0;
    // The product's row in the server's table.
    GamblingData z;
};

// One card of a box.
struct GachaTable {
    RECORD(GachaTable)
    // Sent back when the player chooses the card.
    int Index = 0;
    long boxID = 0;
    PRODUCT_TYPE product_type{};
    long product_id = 0;
    int grade = 0;
};

// One grade of a rate list.
struct GambleRate {
    RECORD(GambleRate)
    // The grade, its rate in hundredths of a percent, and its number of cards.
    int r = 0, dice = 0, cnt = 0;
};

struct CGachaInfo {
    int Count = 0, PriceType = 0;
    long Price = 0;
    int DisCount = 0;
    long BasicMilage = 0;
};

} // namespace game
