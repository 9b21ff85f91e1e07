// The phone: which of its screens is open, and whose.
#pragma once
#include "engine/core/stage.h"
#include "game/common/records/mobile_records.h"

namespace game {

enum class MOBILE_UI_TYPE { NULL_ = 0, SMS = 1, CALL = 2, SNS = 3, MAIN = 4 };
const EnumName* NamesOf(MOBILE_UI_TYPE);
enum class MOBILE_POPUP_UI { NONE = 0, SNS_WIRTE = 1, VIDEO = 2, SMS_PAST_CONVERSATION = 3, RESET_LOADING = 4 };
const EnumName* NamesOf(MOBILE_POPUP_UI);

struct MobileParam { // what the phone opens with
    MOBILE_UI_TYPE mobiletype{};
    std::optional<MobileGroupDB> db; // none: the feed
};

class CMobileManager : public Singleton<CMobileManager> {
  public:
    static std::string CheckTag(std::string text); // without its colour tags

    MOBILE_UI_TYPE CurrentUIType = MOBILE_UI_TYPE::NULL_;
    MOBILE_POPUP_UI CurrentSubUIType = MOBILE_POPUP_UI::NONE;
    MEMBER_TYPE CurMemberType = MEMBER_TYPE::MEMBER_NONE;
    std::optional<MobileParam> DirectParam;
};

} // namespace game
