#include "game/sdk/session/configuration.h"

namespace CorvaneS {

NAMES(Language, None, Korean, Japanese, English, Thai, SimplifiedChinese, TraditionalChinese, Turkish, Arabic, French, Italian, German,
      Spanish, Portuguese, Indonesian, Russian, Dutch, Vietnamese);

} // namespace CorvaneS
