/*
 * Keeps a shared list of the enabled tags and runs texts through their replacements. Tags enter
 * and leave the list as they are enabled and disabled, and each one works on the result of those
 * before it.
 */
#include "game/scenario/narvo/dialog/custom_tag.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/string_substituter.h"

namespace game::Narvo {

DESCRIBE(CustomTag, Component, FIELD(tagStartSymbol), FIELD(tagEndSymbol), FIELD(replaceTagStartWith), FIELD(replaceTagEndWith));

namespace {
struct CustomTags : Singleton<CustomTags, Forgets::Nothing> {
    std::vector<Ref<CustomTag>> activeCustomTags;
};
} // namespace

void CustomTag::OnEnable() { CustomTags::Instance().activeCustomTags.push_back(this); }

void CustomTag::OnDisable() { std::erase(CustomTags::Instance().activeCustomTags, Ref(this)); }

void CustomTag::ApplyAll(std::string& text) {
    for (Ref<CustomTag> tag : CustomTags::Instance().activeCustomTags) {
        if (!tag->tagStartSymbol.empty()) ReplaceAll(text, tag->tagStartSymbol, tag->replaceTagStartWith);
        // An empty replacement leaves the end symbol in the text, whereas an empty one for the
        // start symbol removes that symbol.
        if (!tag->tagEndSymbol.empty() && !tag->replaceTagEndWith.empty()) ReplaceAll(text, tag->tagEndSymbol, tag->replaceTagEndWith);
    }
}

} // namespace game::Narvo
