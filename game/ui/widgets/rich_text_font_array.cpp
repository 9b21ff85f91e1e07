/*
 * Lets layouts fill the font list; GetFont throws for an index outside it.
 */
#include "game/ui/widgets/rich_text_font_array.h"

namespace game {

DESCRIBE(RichTextFontArray, Component, FIELD(Font_array));

} // namespace game
