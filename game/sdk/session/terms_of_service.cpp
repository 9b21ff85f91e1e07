/*
 * Links the native half's terms events to one C++ delegate, and sends actions and constant lookups
 * the other way. All of it goes through the constant feature, whose first use runs
 * RegisterListener. From then on the native half calls OnTermsEvent, which turns a message into an
 * Info and hands it to the shared TermsOfServiceDelegate. Set Received before calling Execute,
 * because an event that finds it empty is logged and not kept.
 */
#include "game/sdk/session/terms_of_service.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

constexpr int FallbackTermsLocation = 11001;
constexpr int NoNativeHalf = -999;

// Declared ahead because feature takes its address, while its body needs feature.
static void RegisterListener();

constexpr const char* locations[] = {"qtx_terms_of_service_get_terms_of_service", "qtx_terms_of_service_get_location_info",
                                     "qtx_terms_of_service_get_coppa"};
constexpr Feature feature{.Name = "TermsOfService",
                          .Version = TermsOfService::VERSION,
                          .FallbackVersion = "0.0.0.0000.0",
                          .Constants = locations,
                          .OnFirstUse = RegisterListener};

static void OnTermsEvent(const CallbackMessage& message) {
    int responseType = message.GetInt("responseType");
    auto holder = TermsOfService::TermsOfServiceDelegate::GetInstance();
    Json response = message.GetDictionary("responseDictionary");
    // A missing dictionary becomes an empty object, so the search for coppaStatus finds nothing
    // and the field stays without a value.
    if (!response) response = Json::Object();

    Log::Debug(Format("[TermsOfServiceCallback] responseType({0})", responseType));
    // Other response types end here, after the log line, and do not reach the delegate.
    if (responseType != TermsOfService::Response::GET_COPPA_STATUS) return;
    TermsOfService::Info info{.result = DicExtension::GetResult(response)};
    // The member is looked up first, so that a status of 0 differs from a status that was not
    // sent.
    if (DicExtension::Find(response, "coppaStatus")) info.coppaStatus = DicExtension::GetInt(response, "coppaStatus");
    holder->ResponseReceived(responseType, info);
}

static void RegisterListener() { feature.Ask("qtx_terms_of_service_setTermsOfServiceListener", {}, OnTermsEvent); }

Ref<TermsOfService::TermsOfServiceDelegate> TermsOfService::TermsOfServiceDelegate::GetInstance() {
    ClassLoader::GetTargetClass(feature); // First use registers the listener.
    return &Stage::Get<TermsOfServiceDelegate>();
}

void TermsOfService::TermsOfServiceDelegate::ResponseReceived(int responseType, Info info) const {
    if (ReceivedDelegate received = Received) received(responseType, std::move(info)); // A copy, since the delegate may replace itself.
    else Log::Debug("Received is null");
}

int TermsOfService::TERMS_OF_SERVICE() { return feature.Constant("qtx_terms_of_service_get_terms_of_service", FallbackTermsLocation); }

int TermsOfService::LOCATION_INFO() { return feature.Constant("qtx_terms_of_service_get_location_info"); }

int TermsOfService::COPPA() { return feature.Constant("qtx_terms_of_service_get_coppa"); }

int TermsOfService::Execute(int action, Json parameters) {
    return feature.Get("qtx_terms_of_service_execute", {action, Utils::ToJson(parameters)}, NoNativeHalf);
}

// Received stays set, since this call ends the events at their source.
void TermsOfService::RemoveTermsOfServiceDelegate() { feature.Call("qtx_terms_of_service_removeTermsOfServiceListener"); }

} // namespace CorvaneS
