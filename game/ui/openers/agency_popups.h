// The popups of the agency.
// Defined in agency/openers.cpp.
#pragma once
#include "engine/core/ref.h"
#include <vector>

namespace game {
using namespace engine;

// The declarations below name these types only in references and Refs, so forward declarations are
// enough; code that uses a popup's members needs its class definition.
class CMember;
class PopupAgencyEmergencyScheduleClosed;
class PopupAgencyIntimacyUpEffect;
class PopupAgencyMemberCondition;
class PopupAgencyProperty;
class PopupAgencyPropertyUp;
class PopupAgencyScheduleSelect;
struct AgencyForceCheckData;
struct AgencyScheduleData;

struct AgencyPopups {
    static Ref<PopupAgencyScheduleSelect> ShowPopupAgencyScheduleSelect(const AgencyScheduleData& data,
                                                                        const AgencyForceCheckData& checkData);
    static Ref<PopupAgencyProperty> ShowPopupAgencyProperty();
    // The type of the first argument selects the overload, and the flags after it differ in order
    // and meaning.
    static Ref<PopupAgencyPropertyUp> ShowPopupAgencyPropertyUpEffect(const AgencyForceCheckData& Data, bool cash_flag, bool isTutorial);
    // The intimacy amount comes before the flag. Since bool and int convert to each other, a
    // swapped call with true and 5 would compile and pass an amount of 1.
    static Ref<PopupAgencyPropertyUp> ShowPopupAgencyPropertyUpEffect(const AgencyScheduleData& Data, int rewardintimacy, bool cash_flag);
    static Ref<PopupAgencyMemberCondition> ShowPopupAgencyMemberCondition();
    static Ref<PopupAgencyEmergencyScheduleClosed> ShowPopupAgencyEmergencyScheduleClosed();
    static Ref<PopupAgencyIntimacyUpEffect> ShowPopupAgencyIntimacyUpEffect(const AgencyScheduleData& data,
                                                                            std::vector<Ref<CMember>> mList);
    // The list is taken by value, so the caller's vector stays unchanged unless it is moved in.
    static Ref<PopupAgencyIntimacyUpEffect> ShowPopupAgencyIntimacyUpEffect(const AgencyForceCheckData& data,
                                                                            std::vector<Ref<CMember>> mList);
};

} // namespace game
