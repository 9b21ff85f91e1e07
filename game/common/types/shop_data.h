// A shop product.
#pragma once
#include <memory>

namespace game {

enum class CASH_TYPE { NULL_ = 0, GOLD = 5, GEM = 6, GACHA_MILEAGE = 7, EVENT_CURRENCY_ITEM = 12, INAPP_PURCHASE = 100, FREE = 300 };

struct ShopTableData {
    int Package_Type = 0; // 1: the next offer follows a purchase
    CASH_TYPE Price_Type{};
    int Price_Value = 0;
};

struct ShopData {
    std::shared_ptr<const ShopTableData> TableData;
};

} // namespace game
