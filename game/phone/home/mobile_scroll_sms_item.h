// A member's thread in the home screen's list of messages.
#pragma once
#include "game/app/core/callback.h"
#include "game/common/records/mobile_records.h"
#include "game/phone/items/mobile_scroll_item.h"

namespace game {
using namespace engine;

class MobileScrollSMSItem : public MobileScrollItem {
    COMPONENT(MobileScrollSMSItem)
  public:
    // Takes the thread that SetItem shows, and the action of a tap.
    void SetDB(const MobileTopDB& thread, Callback onClick = {});

    const MobileTopDB& TopDB() const { return _TopDB; }

  private:
    void Init() override;
    void SetUI() override;
    void OnClick();

    MobileTopDB _TopDB;
    Callback clicked;
};

} // namespace game
