// Discovers the kits of the native half from their description files, for the preparation of a platform build.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "game/sdk/session/kits/kit_settings.h"

namespace CorvaneS::QTXPlugin {

// What the kit files declare, merged in the order of the files.
struct KitTables {
    // The kits' settings, by the kit's name.
    engine::OrderedMap<std::string, Internal::Plugin*> kits;
    // The entries of each section.
    engine::OrderedMap<std::string, std::vector<engine::Json>> pluginAndroid;
    // The sections. "UiView" is an object, and all others are lists.
    engine::OrderedMap<std::string, engine::Json> pluginiOS;
};

class Setting : public engine::Host, public KitTables {
  public:
    static constexpr const char* VERSION = "1.4.3";

    // Returns the registry, scanning first unless a scan has succeeded. Throws KitError.
    static Setting& Instance();
    // Scans the "*.zqplugin" files below "CorvaneS/Kits" in the application's folder. Throws KitError, and then changes nothing.
    void refreshKits();

    int IsUse = 0;

  private:
    bool isScanned = false;
};

} // namespace CorvaneS::QTXPlugin
