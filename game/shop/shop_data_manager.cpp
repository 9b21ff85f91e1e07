/*
 * Works out sale prices and names product categories; Copy brings the rate into 0 to 100, which
 * CalSalePrice takes for granted.
 */
#include "game/shop/shop_data_manager.h"
#include <algorithm>

namespace game {

constexpr int WholePercent = 100;

// At a rate of 15, a price of 999 gives 85 * 999 / 100, which is 849.
void ShopEventDB::CalSalePrice(int oriPrice) { SalePrice = int(long(WholePercent - SaleRate) * oriPrice / WholePercent); }

void ShopEventDB::Copy(const ShopEventDB& copyData) {
    *this = copyData;
    IsEvent = IsEvent && Turn;
    SaleRate = std::clamp(SaleRate, 0, WholePercent);
}

std::string ShopDataManager::GetCategoryNameString(CATEGORY_TYPE type) {
    switch (type) {
        case CATEGORY_TYPE::PACKAGE: return "Shop_Package";
        case CATEGORY_TYPE::CONSUMABLE: return "Shop_Expendable";
        case CATEGORY_TYPE::CARD_RECIPE: return "Common_Card_Material";
        case CATEGORY_TYPE::CARD_PIECE: return "Common_Card_Piece";
        case CATEGORY_TYPE::CURRENCY: return "Common_Goods";
    }
    return "";
}

} // namespace game
