// The shop and the magic shop.
#pragma once
#include "game/net/packet/request.h"

namespace game {

struct CS_SHOP_LIST : CS_BaseSendData2 {
    PACKET(CS_SHOP_LIST, SHOP_LIST)
    int kind = 0; // 1 currency, 2 shop, 3 card evolution
    long gdid = 0;
};

struct CS_SHOP_BUY : CS_BaseSendData2 { // never sent twice
    PACKET(CS_SHOP_BUY, SHOP_BUY)
    long gdid = 0;
    std::string promote;
    int cnt = 0, btid = 0, for_free = 0;
    std::string store_type = Sender::Store;
    int buy_limit = 0;
};

struct CS_SHOP_MAGIC_LIST : CS_BaseSendData2 {
    PACKET(CS_SHOP_MAGIC_LIST, SHOP_MAGIC_LIST)
};

struct CS_SHOP_MAGIC_OPEN : CS_BaseSendData2 {
    PACKET(CS_SHOP_MAGIC_OPEN, SHOP_MAGIC_OPEN)
    int type = 0;
};

struct CS_SHOP_MAGIC_BUY : CS_BaseSendData2 {
    PACKET(CS_SHOP_MAGIC_BUY, SHOP_MAGIC_BUY)
    int btid = 0;
    long gdid = 0;
    int cnt = 0;
};

struct CS_SHOP_CHARGE_AP : CS_BaseSendData2 {
    RECORD(CS_SHOP_CHARGE_AP)
};

} // namespace game
