// Fills the texts of a story from its string table, and exports them for authoring.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/scenario/narvo/core/string_substituter.h"
#include "game/scenario/narvo/core/text_asset.h"

namespace game::Narvo {

class Localization : public Component, public ISubstitutionHandler {
    COMPONENT(Localization)
  public:
    struct TextItem {
        std::string description, standardText;
        OrderedMap<std::string, std::string> localizedStrings; // By language code.
    };

    using TextItems = OrderedMap<std::string, TextItem>;

    // Fills all texts, once. It runs by itself when the component first runs or is first asked to substitute.
    void Init();
    // Fills all texts again. The string table already is in the player's language, so neither argument matters.
    void SetActiveLanguage(const std::string& languageCode, bool forceUpdateSceneText = false);

    const std::string& ActiveLanguage() const { return activeLanguage; }

    void CacheLocalizeableObjects();

    void ClearLocalizeableCache() { localizeableObjects.Clear(); }

    // Both leave the player's character alone. The first returns false for an id that no object has.
    bool PopulateTextProperty(const std::string& stringId);
    void PopulateTextPropertyAll();

    bool SubstituteStrings(std::string& buffer) override;
    static std::optional<std::string> GetLocalizedString(const std::string& key);

    // Export and import. Each leaves a message in notificationText.
    std::string GetCSVData();
    std::string GetStandardText();
    void SetStandardText(std::string_view text);
    static TextItems FindTextItems();
    static void AddCSVDataItems(TextItems& items, std::string_view csvData);

    std::string activeLanguage;
    TextAsset localizationFile;
    std::string LocalizationText, notificationText;

  private:
    void OnEnable() override;
    void OnDisable() override;

    void OnStart() override { Init(); }

    void LevelWasLoaded();

    OrderedMap<std::string, Ref<Component>> localizeableObjects;
    bool initialized = false;
};

} // namespace game::Narvo
