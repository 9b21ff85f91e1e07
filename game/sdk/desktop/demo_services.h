// Stand-ins for the services that phones bring along, so that a player on a desktop can reach the features behind them.
#pragma once

namespace CorvaneS::Desktop {

// Replaces the device's adverts, social sign-in, game centre and attribution. Call it before any of them is used.
void UseDemoServices();

} // namespace CorvaneS::Desktop
