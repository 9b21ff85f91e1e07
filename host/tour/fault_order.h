// Orders a fault for one coming request from the local server. server/faults.h describes the orders.
#pragma once
#include "engine/core/stage.h"
#include "engine/data/json.h"

namespace host {

// Returns whether the server has taken the order.
engine::Async<bool> OrderFault(std::string serverAddress, engine::Json order);

} // namespace host
