// The shop and the magic shop.
#pragma once
#include "game/common/records/magic_shop_records.h"
#include "game/common/types/shop_data.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/request.h"

namespace game {

struct ShopDataList {
    ANSWER(ShopDataList, STR_RESP_SHOP)
    std::vector<ShopData> shop_list;
};

struct SC_SHOP_BUY {
    ANSWER(SC_SHOP_BUY, STR_RESP_SHOP)
    std::optional<ShopData> result;
};

struct MagicShopTime {
    ANSWER(MagicShopTime, STR_RESP_SHOP)
    // The number of seconds from `now` until the stock is renewed; with 0 or less its time is over.
    long reset_time = 0;
    // The server's time, in seconds since 1970.
    long now = 0;
};

struct MagicShopList : MagicShopTime {
    RECORD(MagicShopList)
    std::vector<MagicShopServerData> magic_shop_list;
};

struct CS_SHOP_LIST : CS_BaseSendData2 {
    PACKET(CS_SHOP_LIST, SHOP_LIST, ShopDataList)
    // A CATEGORY.
    int kind = 0;
    long gdid = 0;
};

// This is never sent a second time when its answer is lost, because the player could pay twice.
struct CS_SHOP_BUY : CS_BaseSendData2 {
    PACKET(CS_SHOP_BUY, SHOP_BUY, SC_SHOP_BUY)
    long gdid = 0;
    std::string promote;
    int cnt = 0, btid = 0, for_free = 0;
    std::string store_type = Sender::Store;
    int buy_limit = 0;
};

struct CS_SHOP_MAGIC_LIST : CS_BaseSendData2 {
    PACKET(CS_SHOP_MAGIC_LIST, SHOP_MAGIC_LIST, MagicShopList)
};

struct CS_SHOP_MAGIC_OPEN : CS_BaseSendData2 {
    PACKET(CS_SHOP_MAGIC_OPEN, SHOP_MAGIC_OPEN, MagicShopList)
    int type = 0;
};

struct CS_SHOP_MAGIC_BUY : CS_BaseSendData2 {
    PACKET(CS_SHOP_MAGIC_BUY, SHOP_MAGIC_BUY, MagicShopList)
    int btid = 0;
    long gdid = 0;
    int cnt = 0;
};

struct CS_SHOP_CHARGE_AP : CS_BaseSendData2 {
    RECORD(CS_SHOP_CHARGE_AP)
};

} // namespace game
