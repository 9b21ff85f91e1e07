// The way to the services that load and keep what the screens show.
#pragma once

namespace game {

class CUIService;
class CAssetService;
class CTransactionService;

struct CCoreServices {
    static CUIService& GetUIService();
    static CAssetService& GetAssetService();
    static CTransactionService& GetTransactionService();
};

} // namespace game
