// A shop product.
#pragma once
#include "engine/core/component.h"
#include <optional>
#include <string>
#include <vector>

namespace game {

enum class CASH_TYPE { NULL_ = 0, GOLD = 5, GEM = 6, GACHA_MILEAGE = 7, EVENT_CURRENCY_ITEM = 12, INAPP_PURCHASE = 100, FREE = 300 };

// A tab within a category of products. The same number means different tabs in the currency shop and in the shop content.
enum class SUB_CATEGORY {
    NONE = 0,
    // The currency shop.
    AP = 1,
    GOLD = 2,
    CRYSTAL = 3,
    // The shop content.
    LIMIT = 1,
    PACKAGE = 2,
    EVENT = 4,
    DNA = 5,
};

// The list that a product belongs to.
enum class CATEGORY { NONE = 0, CURRENCY = 1, SHOP = 2, CARD_EVOL = 3 };

enum class PRODUCT_TYPE {
    NONE = 0,
    AP = 1,
    GOLD = 2,
    INAPP_CRYSTAL = 3,
    INAPP_PACKAGE = 6,
    CARD_EVOL = 7,
    EVENT_SHOP_PRODUCT = 9,
    SHOP_DNA_PRODUCT = 10,
};

enum class TAG_TYPE { NONE = 0, HOT = 1, NEW = 2, SALE = 3 };

// These have the numbers of REWARD_TYPE.
enum class PACKAGE_REWARD_TYPE { AP = 4, GOLD = 5, CRYSTAL = 6, CARD = 11, ITEM = 12, COSTUME = 13 };

// A product's definition, which is the same for all players.
struct ShopTableData {
    RECORD(ShopTableData)

    // Returns whether the product is one offer of a chain, whose purchase leads to the next.
    bool IsRelay() const { return Package_Type == 1; }

    long ID = 0;
    // These two are string keys.
    std::string Name, Description;
    int hide = 0, Open_Type = 0;
    long Open_Time = 0;
    PRODUCT_TYPE Product_Type{};
    CATEGORY Category{};
    SUB_CATEGORY SubCategory{};
    int Order = 0;
    CASH_TYPE Price_Type{};
    // The item that pays, for the price type EVENT_CURRENCY_ITEM.
    long Price_ID = 0;
    int Price_Before_Value = 0, Price_Value = 0;
    // The number of purchases allowed in one period; 0 means no limit.
    int Price_Limit = 0;
    // The period is a day for 1, a week for 2, a month for 3, and the whole time for 0 and 4.
    int Price_Init_Type = 0;
    int rate = 0, Price_Cooltime = 0;
    long Resource_ID = 0;
    std::string Mailbox_Title;
    TAG_TYPE Tag_Type{};
    int Package_Type = 0;
};

// One row of a product's contents.
struct PackageTableData {
    RECORD(PackageTableData)

    bool IsDrawnAtRandom() const { return Receive_Type == 2; }

    long ID = 0;
    int Product_id = 0, Receive_Type = 0;
    PACKAGE_REWARD_TYPE Reward_Type{};
    // The id of the item, card or costume.
    long Reward_Sub_Type = 0;
    int Reward_Value = 0;
    // The key of a format whose {0} is the amount, or "0" for a row without a line.
    std::string Description;
    long Resource_ID = 0;
    bool is_costume_have = false;
};

// A product as it is offered to this player.
struct ShopData {
    RECORD(ShopData)
    long gdid = 0;
    // These count the purchases made, and those left in the current period.
    int buy_cnt_user = 0, buy_leave_user = 0;
    // The number of seconds until the sale ends, counted from the answer that carried the product.
    long remain_ts = 0;
    std::optional<ShopTableData> TableData;
    std::vector<PackageTableData> PackageData;
};

} // namespace game
