#include "game/sdk/services/views/promotion.h"
#include "game/sdk/services/views/view_configuration.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

static constexpr const char* locations[] = {"get_base", "get_upper", "get_main", "get_event", "get_etc", "get_monitoring"};
static constexpr Internal::Feature feature{
    .Name = "Promotion", .Prefix = "qtx_promotion_", .Version = Promotion::VERSION, .Constants = locations};

PromotionViewConfiguration::PromotionViewConfiguration() : ViewConfiguration("PromotionViewConfiguration", true) {
    UseTitleBar = false;
    UseDetailTitleBar = false;
    UseDim = true;
    ReadDefaults(feature, "Promotion");
}

int Promotion::BASE() { return feature.Constant("get_base"); }

int Promotion::UPPER() { return feature.Constant("get_upper"); }

int Promotion::MAIN() { return feature.Constant("get_main"); }

int Promotion::EVENT() { return feature.Constant("get_event"); }

int Promotion::ETC() { return feature.Constant("get_etc"); }

int Promotion::MONITORING() { return feature.Constant("get_monitoring"); }

void Promotion::SetViewConfiguration(const PromotionViewConfiguration& configuration) {
    feature.Trace("SetViewConfiguration");
    feature.Call("setViewConfiguration", {configuration.ToJsonString()});
}

} // namespace CorvaneS
