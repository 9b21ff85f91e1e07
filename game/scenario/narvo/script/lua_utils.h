// Prepares an interpreter with the package's module and string tables, and replaces markers with script values.
#pragma once
#include "game/scenario/narvo/core/string_substituter.h"
#include "game/scenario/narvo/core/text_asset.h"
#include "game/scenario/narvo/dialog/conversation.h"
#include "game/scenario/narvo/script/lua_environment.h"

namespace game::Narvo {

class MenuDialog;

enum class NarvoModuleOptions { UseGlobalVariables, UseNarvoVariable, NoNarvoModule };

class LuaUtils : public LuaEnvironmentInitializer, public ISubstitutionHandler {
    COMPONENT(LuaUtils)
  public:
    void Initialize() override;

    std::string PreprocessScript(std::string text) const override { return text; }

    bool SubstituteStrings(std::string& buffer) override;

    // For scripts. GetString returns the string table's text in the active language, or the empty text.
    std::string GetString(const std::string& key) const { return FindString(key).value_or(""); }

    std::string Substitute(std::string text) const { return stringSubstituter.Substituted(std::move(text)); }

    // Finds an active object of the loaded scenes by its name, or by a path that begins with a name.
    Ref<Object> Find(const std::string& name) const;
    Ref<Object> FindWithTag(const std::string& tag) const;

    std::vector<Ref<Object>> FindGameObjectsWithTag(const std::string& tag) const { return Object::FindTagged(tag); }

    Ref<Object> Instantiate(Ref<Object> object) const { return object->Copy(nullptr); }

    void Destroy(Ref<Object> object) const;
    // Returns a copy of a template, or null if there is no such template.
    Ref<Object> Spawn(const std::string& resourcePath) const;

    // A newer conversation replaces the one that runs. None goes on when the component is hidden.
    Async<> DoConversation(std::string text);

    void SetSayDialog(Ref<SayDialog> dialog) const { SayDialog::SetActiveSayDialog(dialog); }

    Ref<SayDialog> GetSayDialog() const { return SayDialog::GetSayDialog(); }

    void SetMenuDialog(Ref<MenuDialog> dialog) const;
    Ref<MenuDialog> GetMenuDialog() const;

    NarvoModuleOptions narvoModule = NarvoModuleOptions::UseGlobalVariables;
    std::string activeLanguage = "en";
    std::vector<TextAsset> stringTables, registerTypes;

  private:
    void OnEnable() override { StringSubstituter::RegisterHandler(this); }

    void OnDisable() override;

    void InitTypes() const;
    void InitNarvoModule();
    void InitBindings() const;
    void AddStringTable(const TextAsset& asset) const;
    void CopyIntoGlobals(const LuaPart& module) const;
    std::optional<std::string> FindString(const std::string& key) const;

    Ref<LuaEnvironment> luaEnvironment;
    LuaPart stringTable;
    StringSubstituter stringSubstituter;
    ConversationManager conversationManager;
    Routine conversation;
};

} // namespace game::Narvo
