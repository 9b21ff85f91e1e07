// The operations of a flowchart that only authoring needs.
#include "engine/data/words.h"
#include "engine/text/utf.h"
#include "game/scenario/narvo/core/event_handler.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/scenario_string_manager.h"
#include <cctype>

namespace game::Narvo {

// Appends 1, 2, 3 ... to the base until no taken key equals it, ignoring case.
static std::string UniqueKey(std::string_view wanted, const char* fallback, const std::vector<std::string>& taken) {
    std::string base = wanted.empty() ? fallback : std::string(wanted);
    std::string key = base;
    // Holds key by reference, so each round of the loop tests the newest candidate. With "door"
    // and "Door1" taken, "Door" becomes "Door1" and then "Door2"; the number is added to base, so
    // it never grows into "Door12".
    auto isKey = [&key](const std::string& other) { return EqualsIgnoreCase(other, key); };
    for (int suffix = 1; std::ranges::any_of(taken, isKey); ++suffix) key = base + std::to_string(suffix);
    return key;
}

// The asking block is left out of the taken names, or it could never keep its own.
std::string Flowchart::GetUniqueBlockKey(const std::string& wanted, const Block* asking) const {
    std::vector<std::string> taken;
    for (Ref<Block> block : GetObject().All<Block>())
        if (block.Get() != asking) taken.push_back(block->blockName);
    return UniqueKey(Trimmed(wanted), NarvoConstants::DefaultBlockName, taken);
}

std::string Flowchart::GetUniqueLabelKey(const std::string& wanted, const Label& asking) const {
    std::vector<std::string> taken;
    // Label keys need to be unique only within their block, since a Jump searches no further.
    for (Ref<Command> command : asking.ParentBlock->commandList)
        if (auto* label = dynamic_cast<Label*>(command.Get()); label && label != &asking) taken.push_back(label->key);
    return UniqueKey(Trimmed(wanted), "New Label", taken);
}

std::string Flowchart::GetUniqueVariableKey(const std::string& wanted, const Variable* asking) const {
    constexpr unsigned char FirstNonAscii = 0x80; // The letters of other scripts stay.
    std::string base = wanted;
    // Keeps ASCII letters, digits and the underscore. Bytes from 0x80 up belong to UTF-8 sequences
    // and must stay whole. The unsigned parameter matters: std::isalnum is undefined for most
    // negative values.
    std::erase_if(base, [](unsigned char c) { return c < FirstNonAscii && !std::isalnum(c) && c != '_'; });
    // Drops leading digits: "2 big doors!" is "2bigdoors" by now and becomes "bigdoors". For "42"
    // nothing but digits is found, the whole string is erased and "Var" takes its place.
    base.erase(0, base.find_first_not_of("0123456789"));
    std::vector<std::string> taken;
    for (Ref<Variable> variable : variables)
        if (variable && variable.Get() != asking) taken.push_back(variable->key);
    return UniqueKey(base, "Var", taken);
}

// Blocks and commands share one range of numbers, so both are searched. Starting from -1 makes the
// first id 0.
int Flowchart::NextItemId() const {
    int highest = -1;
    for (Ref<Block> block : GetObject().All<Block>()) highest = std::max(highest, block->itemId);
    for (Ref<Command> command : GetObject().All<Command>()) highest = std::max(highest, command->itemId);
    return highest + 1;
}

Ref<Block> Flowchart::CreateBlock(Vec2 position) {
    Ref<Block> block = GetObject().Add<Block>();
    block->nodeRect.x = position.x;
    block->nodeRect.y = position.y;
    // The new block already stands on the object, so it has to name itself as the asker; otherwise
    // its default name would clash with itself and gain a number.
    block->blockName = GetUniqueBlockKey(block->blockName, block.Get());
    block->itemId = NextItemId();
    return block;
}

bool Flowchart::IsCommandSupported(const CommandInfoAttribute& info) const {
    // One entry can hide a whole category or a single command, whichever it equals, ignoring case.
    return std::ranges::none_of(hideCommands, [&info](const std::string& hidden) {
        return EqualsIgnoreCase(hidden, info.Category) || EqualsIgnoreCase(hidden, info.CommandName);
    });
}

void Flowchart::UpdateHideFlags() {
    hiddenInInspector.clear();
    if (!hideComponents) return;
    for (Ref<Component> component : GetObject().All()) {
        const TypeInfo& type = component->GetType();
        if (type.Is(Block::Type()) || type.Is(Command::Type()) || type.Is(Variable::Type()) || type.Is(EventHandler::Type()))
            hiddenInInspector.push_back(component);
    }
}

// The operation is given twice: as a member pointer for commands and as a name for the components
// of characters. Both must mean the same method.
void Flowchart::SetStringKey() const { UpdateTexts(&Command::SetTextAsKey, "SetTextAsKey"); }

void Flowchart::SetStringText() const { UpdateTexts(&Command::SetStringText, "SetStringText"); }

// The flowchart's parent is the root of the story scene, and has its name.
void Flowchart::UpdateTexts(void (Command::*update)(), std::string_view characterMethod) const {
    Ref<Object> scene = ParentOf(GetObject());
    if (!Authoring::Instance().isOn || !scene) return;
    // The scene's strings are loaded before the commands and characters that work with them are
    // called.
    CScenarioStringManager::LoadStringData(scene->GetName());
    for (Ref<Block> block : GetObject().All<Block>())
        for (Ref<Command> command : block->commandList) (command.Get()->*update)();
    // Characters stand outside the flowchart's object, under a child of the scene with this exact
    // name. Without that child only the commands are updated.
    if (Ref<Object> characters = scene->Find("Characters"))
        for (Ref<Object> character : characters->Children()) SendToComponents(*character, characterMethod);
}

void Flowchart::AddSelectedBlock(Ref<Block> block) {
    // A block already selected keeps its place, so the front one, which SelectedBlock returns,
    // does not change.
    if (!std::ranges::count(selectedBlocks, block)) selectedBlocks.push_back(block);
}

void Flowchart::AddSelectedCommand(Ref<Command> command) {
    if (!std::ranges::count(selectedCommands, command)) selectedCommands.push_back(command);
}

} // namespace game::Narvo
