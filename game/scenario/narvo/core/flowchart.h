// A story's blocks, commands and variables, which all stand on the flowchart's own object.
#pragma once
#include "game/scenario/narvo/core/block.h"
#include "game/scenario/narvo/core/string_substituter.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

class LuaEnvironment;

// A component whose data an older version of the flowchart wrote differently.
class IUpdateable {
  public:
    virtual void UpdateToVersion(int oldVersion, int newVersion) = 0;

  protected:
    ~IUpdateable() = default;
};

class Flowchart : public Component, public ISubstitutionHandler {
    COMPONENT(Flowchart)
  public:
    // Returns the flowcharts that are enabled.
    static const std::vector<Ref<Flowchart>>& CachedFlowcharts();

    bool IsActive() const { return GetObject().IsActive(); }

    const std::string& GetName() const { return GetObject().GetName(); }

    // Blocks. An unknown name does nothing.
    Ref<Block> FindBlock(const std::string& blockName) const;

    bool HasBlock(const std::string& blockName) const { return bool(FindBlock(blockName)); }

    bool ExecuteIfHasBlock(const std::string& blockName);
    void ExecuteBlock(const std::string& blockName);
    // Returns false, and never completes, if the block is null, executing, or another flowchart's, or if this flowchart is hidden.
    bool ExecuteBlock(Ref<Block> block, int commandIndex = 0, std::function<void()> onComplete = {});
    void StopBlock(const std::string& blockName);
    void StopAllBlocks();

    bool HasExecutingBlocks() const { return !GetExecutingBlocks().empty(); }

    std::vector<Ref<Block>> GetExecutingBlocks() const;
    void SendNarvoMessage(const std::string& message);
    static void BroadcastNarvoMessage(const std::string& message);
    void Reset(bool resetCommands, bool resetVariables);

    // Returns the first variable of that key and class, or null.
    template <class V = Variable> Ref<V> GetVariable(const std::string& key) const { return static_cast<V*>(FindVariable(key, V::Type())); }

    bool HasVariable(const std::string& key) const { return bool(GetVariable(key)); }

    std::vector<std::string> GetVariableNames() const;
    std::vector<Ref<Variable>> GetPublicVariables() const;

    // Without a variable of that key and kind, a getter returns the default of its type and a setter does nothing.
    bool GetBooleanVariable(const std::string& key) const;
    int GetIntegerVariable(const std::string& key) const;
    float GetFloatVariable(const std::string& key) const;
    std::string GetStringVariable(const std::string& key) const;
    Ref<Object> GetGameObjectVariable(const std::string& key) const;
    Ref<Object> GetTransformVariable(const std::string& key) const;
    void SetBooleanVariable(const std::string& key, bool value);
    void SetIntegerVariable(const std::string& key, int value);
    void SetFloatVariable(const std::string& key, float value);
    void SetStringVariable(const std::string& key, const std::string& value);
    void SetGameObjectVariable(const std::string& key, Ref<Object> value);
    void SetTransformVariable(const std::string& key, Ref<Object> value);

    // Replaces the markers of its own private variables, then those that any handler knows.
    std::string SubstituteVariables(const std::string& text) const;
    // Replaces the markers of its public variables.
    bool SubstituteStrings(std::string& buffer) override;

    // Authoring (flowchart_authoring.cpp).
    Ref<Block> CreateBlock(Vec2 position);
    int NextItemId() const;
    std::string GetUniqueBlockKey(const std::string& wanted, const Block* asking = nullptr) const;
    std::string GetUniqueLabelKey(const std::string& wanted, const Label& asking) const;
    std::string GetUniqueVariableKey(const std::string& wanted, const Variable* asking = nullptr) const;
    bool IsCommandSupported(const CommandInfoAttribute& info) const;
    // Refills hiddenInInspector: the blocks, commands, variables and event handlers if hideComponents is set, else nothing.
    void UpdateHideFlags();

    // Give every command and character the key of its text, and the reverse. They do nothing while the game plays.
    void SetStringKey() const;
    void SetStringText() const;

    Ref<Block> SelectedBlock() const { return selectedBlocks.empty() ? nullptr : selectedBlocks.front(); }

    void SetSelectedBlock(Ref<Block> block) { selectedBlocks = {block}; }

    void AddSelectedBlock(Ref<Block> block);
    void AddSelectedCommand(Ref<Command> command);

    void ClearSelectedBlocks() { selectedBlocks.clear(); }

    void ClearSelectedCommands() { selectedCommands.clear(); }

    int version = 0;
    std::vector<Ref<Variable>> variables;
    std::string description;
    float stepPause = 0; // Only stored.
    std::string localizationId; // If it is empty, the object's name serves.
    Ref<LuaEnvironment> luaEnvironment;
    std::string luaBindingName = "flowchart";

    // The view and the options of authoring.
    Vec2 scrollPos, variablesScrollPos, CenterPosition;
    float blockViewHeight = 400, zoom = 1;
    Rect scrollViewRect;
    std::vector<Ref<Block>> selectedBlocks;
    std::vector<Ref<Command>> selectedCommands;
    bool variablesExpanded = true, colorCommands = true, hideComponents = true, saveSelection = true, showLineNumbers = false;
    std::vector<std::string> hideCommands;
    std::vector<Ref<Component>> hiddenInInspector;

  private:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;
    void CheckItemIds();
    void CleanupComponents();
    void UpdateVersion();
    void UpdateTexts(void (Command::*update)(), std::string_view characterMethod) const;
    Variable* FindVariable(const std::string& key, const TypeInfo& type) const;

    Ref<Variable> GetAnyVariable(const std::string& key) const { return GetVariable(key); }

    bool ReplaceMarkersOf(VariableScope scope, std::string& buffer) const;

    StringSubstituter stringSubstituer;
};

} // namespace game::Narvo
