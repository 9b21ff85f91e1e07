/*
 * Asks the player's age and consent through panels, keeps the answers in the preferences and
 * reports the age status to the SDK. The two questions share one gate, questionsOpen, so their
 * panels never overlap. Each loop rereads the preferences, so a request that waited while another
 * got the answer asks nothing.
 */
#include "game/sdk/desktop/consent.h"
#include "engine/data/preferences.h"
#include "game/sdk/desktop/native_half.h"
#include "game/sdk/desktop/panel.h"
#include "game/sdk/session/terms_of_service.h"

namespace CorvaneS::Desktop {

// The age is stored as a CoppaStatus value, whereas for the terms only the presence of the key
// counts.
static constexpr const char *CoppaKey = "corvane_coppa_status", *TermsKey = "corvane_terms_agreed";

int Consent::Status() { return Preferences::Int(CoppaKey, NotAsked); }

Async<> Consent::AskAge() {
    while (questionsOpen) co_await questionsOpen;
    // Holds the gate until the coroutine ends. The wait above is a loop because another waiter may
    // have taken the gate first.
    Hold asking(questionsOpen);
    // If the player is no adult and the guardian does not choose "allow", nothing is stored, the
    // status stays NotAsked and the age panel opens again.
    while (Status() == NotAsked) {
        if (co_await Panel::Open("SdkAge")->Choice() == "adult") Remember(CoppaKey, int(Adult));
        else if (co_await Panel::Open("SdkGuardian")->Choice() == "allow") Remember(CoppaKey, int(ChildAllowed));
    }
}

Async<> Consent::AskTerms() {
    while (questionsOpen) co_await questionsOpen;
    Hold asking(questionsOpen);
    while (!Preferences::Has(TermsKey))
        if (co_await Panel::Open("SdkTerms")->Choice() == "agree") Remember(TermsKey, 1);
}

void Consent::AgreeAsAdult() {
    Remember(CoppaKey, int(Adult));
    Remember(TermsKey, 1);
}

void Consent::Forget() {
    // Deleting is enough: without its key, Status falls back to NotAsked, and AskTerms finds no
    // agreement.
    Preferences::Delete(CoppaKey);
    Preferences::Delete(TermsKey);
}

void Consent::Provide() {
    BridgeClass terms("TermsOfService", "qtx_terms_of_service_");
    terms.Returns("get_terms_of_service", int(Terms));
    terms.Returns("get_location_info", int(LocationInfo));
    terms.Returns("get_coppa", int(Age));
    // There is one listener at a time; a new registration replaces the former.
    terms.On("setTermsOfServiceListener", [](Request request) { Instance().listener = request.Handler(); });
    terms.On("removeTermsOfServiceListener", [] { Instance().listener = 0; });
    terms.On("execute", [](Request request) {
        // Other actions are turned down by the return code alone, and the listener hears nothing.
        if (request.Int(0) != TermsOfService::Action::GET_COPPA_STATUS) return Result::NOT_SUPPORTED;
        Json response = Json::Object({{"result", ResultToJson(Result::Success())}, {"coppaStatus", Status()}});
        NativeHalf::Answer(Instance().listener,
                           Json::Object({{"responseType", TermsOfService::Response::GET_COPPA_STATUS}, {"responseDictionary", response}}));
        return Result::SUCCESS;
    });
}

} // namespace CorvaneS::Desktop
