// What --check does: reads every layout, checks its clips, and holds it to the rules of ui_rules.h in each language of the demo.
#pragma once

namespace host {

// Prints each mistake on standard error, and returns their number.
int CheckLayouts();

} // namespace host
