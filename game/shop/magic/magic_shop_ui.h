// The magic shop's screen. It keeps the stock valid, counts down to its renewal, and runs the shop's tutorial.
#pragma once
#include "game/app/navigation/canvas_manager.h"
#include "game/shop/packets.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MagicShopDoorCtrl;
template <class A> class Answered;

class MagicShopUI : public Component {
    COMPONENT(MagicShopUI)
  public:
    // Wires the screen and requests the stock.
    void Init();
    // Returns true, and tells the player, if the stock was renewed by time and not all of it has been seen yet.
    bool RefuseIfRenewed();
    // A door calls this when a tap has opened it.
    void OnDoorOpened();
    // Takes the stock of a purchase's answer, which may lack it.
    void OnPurchased(const Answered<MagicShopList>& answer);

    // Set when the countdown ends, until all doors are open again.
    bool IsReset = false;
    // Set once doors that open without a tap have played their sound, so that they play it once together.
    bool IsOpenSound = false;

  private:
    enum class OpenType { Free = 0, Paid = 1 };

    void OnFrame() override;
    void OnInventoryTapped();
    void OnTimerTapped();
    void OnOpenAllTapped();
    void OnBackTapped();
    Async<> ReqShopList();
    Async<> ReqShopOpen();
    Async<bool> GetMagicShopList();
    Async<bool> GetMagicShopOpen(OpenType type);
    // Stores the answer's stock. Returns false if it has none.
    bool ParseMagicShopServerData(const Answered<MagicShopList>& answer);
    void RetryFailedOpening();
    Async<> CheckAndResetBuy();
    void SetUI();
    void OpenAllDoors();
    void CheckOpenAll();
    bool IsAllSoldOut() const;
    void InitTimer();
    Async<> CountDown();
    bool SetTimer();
    void CheckTutorial();
    Async<> PlayTutorial();
    Async<> ResetTutorialTimer();

    MagicShopList ShopServData;
    // The time of the renewal, in milliseconds by the server's clock.
    std::int64_t EndTime = 0;
    // After a free opening has failed, no other is sent until the player acts.
    bool isOpening = false, hasOpeningFailed = false;
    Routine countdown, tutorial;
    Ref<Object> objDoor, objDim;
    Ref<MagicShopDoorCtrl> Door;
    Ref<Text> txtTime, keyCount;
    Ref<Button> AllOpen, Time;
};

// The root of the magic shop's content.
class CMagicShopCanvasManager : public ICanvasManager {
    COMPONENT(CMagicShopCanvasManager)
  public:
    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::SHOP_MAGIC; }

    void Initialize() override;

    Ref<MagicShopUI> GetMagicShopUI() const { return ShopUI; }

  private:
    Ref<MagicShopUI> ShopUI;
};

} // namespace game
