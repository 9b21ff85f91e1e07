/*
 * Reads the location codes of the promotion views from the native half and sends it the frame they
 * should use. The codes are declared as the feature's constants and read by operation name.
 */
#include "game/sdk/services/views/promotion.h"
#include "game/sdk/services/views/view_configuration.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

// Each name here must match the one that its getter below passes to Constant.
static constexpr const char* locations[] = {"qtx_promotion_get_base",  "qtx_promotion_get_upper", "qtx_promotion_get_main",
                                            "qtx_promotion_get_event", "qtx_promotion_get_etc",   "qtx_promotion_get_monitoring"};
static constexpr Internal::Feature feature{.Name = "Promotion", .Version = Promotion::VERSION, .Constants = locations};

PromotionViewConfiguration::PromotionViewConfiguration() : ViewConfiguration("PromotionViewConfiguration", true) {
    // These three are set before ReadDefaults, so a default that it reads for one of them replaces
    // the value given here.
    UseTitleBar = false;
    UseDetailTitleBar = false;
    UseDim = true;
    ReadDefaults(feature, "qtx_promotion_getDefaultValue", "Promotion");
}

int Promotion::BASE() { return feature.Constant("qtx_promotion_get_base"); }

int Promotion::UPPER() { return feature.Constant("qtx_promotion_get_upper"); }

int Promotion::MAIN() { return feature.Constant("qtx_promotion_get_main"); }

int Promotion::EVENT() { return feature.Constant("qtx_promotion_get_event"); }

int Promotion::ETC() { return feature.Constant("qtx_promotion_get_etc"); }

int Promotion::MONITORING() { return feature.Constant("qtx_promotion_get_monitoring"); }

// Sends the configuration as JSON text, so changing the object afterwards has no effect until it
// is passed here again.
void Promotion::SetViewConfiguration(const PromotionViewConfiguration& configuration) {
    feature.Trace("SetViewConfiguration");
    feature.Call("qtx_promotion_setViewConfiguration", {configuration.ToJsonString()});
}

} // namespace CorvaneS
