/*
 * Sets up a Lua environment for story scripts and later reads texts back from it. Initialize
 * registers types, builds the module table with its libraries and string table, and then lets the
 * bindings found on the stage add theirs. GetString and SubstituteStrings look texts up in that
 * same string table by the active language. Between OnEnable and OnDisable the component is
 * registered as a substitution handler. Scripts reach its other methods through the module's
 * luautils entry.
 */
#include "game/scenario/narvo/script/lua_utils.h"
#include "engine/scene/template.h"
#include "engine/text/utf.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/dialog/menu_dialog.h"
#include "game/scenario/narvo/script/lua_bindings.h"
#include "game/scenario/narvo/script/lua_libraries.h"

namespace game::Narvo {

NAMES(NarvoModuleOptions, UseGlobalVariables, UseNarvoVariable, NoNarvoModule);
DESCRIBE(LuaUtils, LuaEnvironmentInitializer, FIELD(narvoModule), FIELD(activeLanguage), FIELD(stringTables), FIELD(registerTypes),
         METHOD(GetString), METHOD(Substitute), METHOD(Find), METHOD(FindWithTag), METHOD(FindGameObjectsWithTag), METHOD(Instantiate),
         METHOD(Destroy), METHOD(Spawn), METHOD(DoConversation), METHOD(SetSayDialog), METHOD(GetSayDialog), METHOD(SetMenuDialog),
         METHOD(GetMenuDialog));

void LuaUtils::OnDisable() {
    StringSubstituter::UnregisterHandler(this);
    // This also lets the loop in DoConversation end, since it waits for this same routine.
    conversation.Stop();
}

void LuaUtils::Initialize() {
    luaEnvironment = GetObject().Get<LuaEnvironment>();
    // Without an interpreter nothing is set up, and the string table stays unset, which FindString
    // tests for.
    if (!luaEnvironment || !luaEnvironment->Interpreter()) return;
    InitTypes();
    InitNarvoModule();
    InitBindings();
}

void LuaUtils::InitTypes() const {
    for (const TextAsset& asset : registerTypes) {
        Json json = Json::Parse(asset.text);
        if (json.GetKind() != Json::Kind::Object) Log(LogLevel::Error, "Error parsing JSON file " + asset.name);
        // Both lists are handled alike, and blanks around a name are cut off before it is
        // registered.
        for (Json names : {json["registerTypes"], json["extensionTypes"]})
            for (int i = 0; i < names.Size(); ++i) LuaEnvironment::RegisterType(std::string(Trimmed(names[i].Text())));
    }
}

// The module's file returns a function, which makes the table.
static std::optional<LuaPart> CreateModule(Lua& lua) {
    try {
        LuaValue made = lua.Call(lua.Load("return require('narvo')()", "narvo"));
        // A result that is no table ends like a Lua error, as an empty optional, so the caller has
        // one failure to test for.
        if (auto* table = std::get_if<LuaPart>(&made); table && table->IsTable()) return *table;
    } catch (const LuaError& error) {
        Log(LogLevel::Error, error.what());
    }
    return std::nullopt;
}

void LuaUtils::InitNarvoModule() {
    if (narvoModule == NarvoModuleOptions::NoNarvoModule) return;
    Lua& lua = *luaEnvironment->Interpreter();
    std::optional<LuaPart> module = CreateModule(lua);
    if (!module) return Log(LogLevel::Error, "Failed to create Narvo table");
    lua.Set("narvo", *module);
    AddModuleLibraries(lua, *module);
    lua.Set(*module, "luaenvironment", Ref<Component>(luaEnvironment));
    lua.Set(*module, "luautils", Ref<Component>(this));
    stringTable = lua.NewTable();
    // The module and the member refer to one Lua table, so the texts added below appear in both.
    lua.Set(*module, "stringtable", stringTable);
    for (const TextAsset& asset : stringTables) AddStringTable(asset);
    // This comes last because it copies just what the module holds by now. With UseGlobalVariables
    // a script can then write luautils as well as narvo.luautils.
    if (narvoModule == NarvoModuleOptions::UseGlobalVariables) CopyIntoGlobals(*module);
}

// Adds each key's texts, which the JSON holds by language. Returns false at the first entry of another form.
static bool AddTexts(Lua& lua, const LuaPart& stringTable, const Json& json) {
    if (json.GetKind() != Json::Kind::Object) return false;
    for (int i = 0; i < json.Size(); ++i) {
        Json texts = json[i];
        if (texts.GetKind() != Json::Kind::Object) return false;
        // For {"hello": {"en": "Hi", "fr": "Salut"}} the entry hello gets the fields en and fr. A
        // key that an earlier file gave is replaced as a whole, so languages found only in that
        // file are lost for it.
        LuaPart entry = lua.NewTable();
        for (int language = 0; language < texts.Size(); ++language)
            lua.Set(entry, std::string(texts.Name(language)), texts[language].Text());
        lua.Set(stringTable, std::string(json.Name(i)), entry);
    }
    return true;
}

void LuaUtils::AddStringTable(const TextAsset& asset) const {
    // Entries that come before the first wrong one stay in the table, even though the error is
    // logged.
    bool isCorrect = AddTexts(*luaEnvironment->Interpreter(), stringTable, Json::Parse(asset.text));
    if (!isCorrect) Log(LogLevel::Error, "String table JSON format is not correct " + asset.name);
}

void LuaUtils::CopyIntoGlobals(const LuaPart& module) const {
    Lua& lua = *luaEnvironment->Interpreter();
    LuaPart globals = lua.Globals();
    for (const auto& [name, value] : lua.Entries(module)) {
        // A global that already has a value wins. The module's value is then left out of the
        // globals, but can still be reached through the narvo table.
        if (lua.Get(globals, name) == LuaValue()) lua.Set(globals, name, value);
        else Log(LogLevel::Error, "Lua globals already contains a variable " + Lua::ToText(name));
    }
}

void LuaUtils::InitBindings() const {
    for (Ref<LuaBindingsBase> bindings : engine::Stage::FindAll<LuaBindingsBase>()) bindings->AddBindings(*luaEnvironment);
}

std::optional<std::string> LuaUtils::FindString(const std::string& key) const {
    if (!stringTable.IsTable()) return std::nullopt;
    const Lua& lua = *luaEnvironment->Interpreter();
    LuaValue entry = lua.Get(stringTable, key);
    auto* texts = std::get_if<LuaPart>(&entry);
    // A missing key, a missing language and a value that is not a string all end as no text.
    // GetString turns that into the empty text, while SubstituteStrings goes on to the globals.
    LuaValue text = texts && texts->IsTable() ? lua.Get(*texts, activeLanguage) : nullptr;
    return std::holds_alternative<std::string>(text) ? std::optional(std::get<std::string>(text)) : std::nullopt;
}

bool LuaUtils::SubstituteStrings(std::string& buffer) {
    if (!luaEnvironment) luaEnvironment = GetObject().Get<LuaEnvironment>();
    if (!luaEnvironment) {
        Log(LogLevel::Error, "No Lua Environment found");
        return false;
    }
    // Markers may be replaced before any script has run, so the environment is initialised here if
    // it is enabled. If it is disabled, the interpreter may still be missing, hence the test
    // below.
    if (luaEnvironment->IsEnabled()) luaEnvironment->InitEnvironment();
    const Lua* lua = luaEnvironment->Interpreter();
    if (!lua) {
        Log(LogLevel::Error, "No Lua interpreter found");
        return false;
    }
    return StringSubstituter::ReplaceMarkers(buffer, [&](const std::string& name) -> std::optional<std::string> {
        // The string table comes before the globals: if both know the name, the text in the active
        // language is used and the global is ignored.
        if (std::optional<std::string> text = FindString(name)) return text;
        LuaValue global = lua->Get(lua->Globals(), name);
        if (global == LuaValue()) return std::nullopt;
        return Lua::ToText(global);
    });
}

Ref<Object> LuaUtils::Find(const std::string& name) const { return FindActiveObject(name); }

Ref<Object> LuaUtils::FindWithTag(const std::string& tag) const {
    std::vector<Ref<Object>> tagged = Object::FindTagged(tag);
    return tagged.empty() ? nullptr : tagged.front();
}

Async<> LuaUtils::DoConversation(std::string text) {
    if (!GetObject().IsActive()) co_return; // The player has left the story.
    conversationManager.PopulateCharacterCache();
    // The loop below watches the member and not a routine of its own. An earlier call that is
    // still waiting therefore waits on until the newer conversation has ended too.
    conversation = conversationManager.DoConversation(std::move(text));
    while (conversation.IsRunning()) co_await NextFrame();
}

void LuaUtils::SetMenuDialog(Ref<MenuDialog> dialog) const { MenuDialog::SetActiveMenuDialog(dialog); }

Ref<MenuDialog> LuaUtils::GetMenuDialog() const { return MenuDialog::GetMenuDialog(); }

void LuaUtils::Destroy(Ref<Object> object) const {
    if (object) object->Destroy();
}

Ref<Object> LuaUtils::Spawn(const std::string& resourcePath) const {
    std::string name = resourcePath;
    // The copy is named without the folder, so "Prefabs/Hero" gives an object called "Hero".
    ReplaceAll(name, "Prefabs/", "");
    try {
        return Template::Load(resourcePath)->Copy({}, name);
    } catch (const LayoutError&) {
        return nullptr;
    }
}

} // namespace game::Narvo
