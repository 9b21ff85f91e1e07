// Puts every table and resource of the demo world on the device with its list, as a finished patch leaves them.
#pragma once

namespace host {

void Download();

} // namespace host
