// What the patching of the first start will do: the demo world's tables and packages are put on the device.
#pragma once

namespace host {

void Download();

} // namespace host
