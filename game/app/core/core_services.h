// The way to the services that load and keep what the screens show.
#pragma once
#include "engine/core/stage.h"
#include <memory>

namespace game {
using namespace engine;

class CUIService;
class CAssetService;
class CTransactionService;

class CCoreServices : public Singleton<CCoreServices> {
  public:
    CCoreServices();
    ~CCoreServices() override;
    static CUIService& GetUIService();
    static CAssetService& GetAssetService();
    static CTransactionService& GetTransactionService();
    static void SetAssetService(std::unique_ptr<CAssetService> service);

  private:
    std::unique_ptr<CUIService> uiService;
    std::unique_ptr<CAssetService> assetService;
    std::unique_ptr<CTransactionService> transactionService;
};

} // namespace game
