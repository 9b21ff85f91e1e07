// A shop product.
#pragma once
#include <memory>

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

struct ShopTableData {
    int Package_Type = 0; // 1: the next offer follows a purchase
    CASH_TYPE Price_Type{};
    int Price_Value = 0;
};

struct ShopData {
    std::shared_ptr<const ShopTableData> TableData;
};

} // namespace game
