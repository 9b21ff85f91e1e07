/*
 * Gives four table loaders bodies that load nothing, and a product conversion that ignores its
 * JSON, calls NotBuilt and returns a default ShopData.
 */
#include "game/common/not_built.h"
#include "game/shop/magic_shop_data_manager.h"
#include "game/shop/shop_manager.h"

namespace game {

void ShopManager::LoadBuffData() {}

void ShopManager::LoadPriceTierData() {}

ShopData ShopManager::ProductOf(const Json&) {
    NotBuilt("ShopManager.ProductOf");
    return {};
}

void CMagicShopDataManager::LoadMagicShopGachaItem() {}

void CMagicShopDataManager::LoadMagicShopSlotTableData() {}

} // namespace game
