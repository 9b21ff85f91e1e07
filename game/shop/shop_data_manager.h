// The names of the product categories, and the state of a sale event. The program calls few of its functions.
#pragma once
#include "game/common/singleton.h"
#include "game/common/types/shop_data.h"

namespace game {
using namespace engine;

struct ShopEventDB {
    // Sets SalePrice from SaleRate, rounding toward zero.
    void CalSalePrice(int oriPrice);
    // Takes every member. The rate is clamped, and a record whose Turn is false is in no event.
    void Copy(const ShopEventDB& copyData);

    bool IsEvent = false;
    long ShopID = 0;
    bool Turn = true, Limited = false;
    int LimitedCount = 0, SaleRemainSecs = 0, SalePrice = 0;
    // The discount, in percent.
    int SaleRate = 0;
    int SaleCount = 0, SaleBonusShopID = 0;
};

class ShopDataManager : public Singleton<ShopDataManager, Forgets::Nothing> {
  public:
    enum class CATEGORY_TYPE { PACKAGE = 1, CONSUMABLE = 2, CARD_RECIPE = 3, CARD_PIECE = 4, CURRENCY = 6 };

    // Returns the string key of the category's name, or an empty text.
    static std::string GetCategoryNameString(CATEGORY_TYPE type);

    // The client has no product table, so nothing is loaded and the list stays empty. Products come from ShopManager.
    static void LoadShopData() {}

    const std::vector<ShopData>& GetAllShopData() const { return ShopData_List; }

  private:
    std::vector<ShopData> ShopData_List;
};

} // namespace game
