// Content packages: what is written is read, and no damaged file does any harm.
#include "engine/data/manifest.h"
#include "engine/data/packages.h"
#include "engine/render/sprite.h"
#include "engine/scene/template.h"
#include "tests/temp_folder.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <random>

using namespace engine;

namespace {

// Writes packages into a temporary folder that the stage takes as its data folder, then opens,
// loads and unloads them and looks at what can be read by name. The order of the members matters:
// the folder comes from a base class, the stage is built on it, and only then is the packages'
// folder asked for. Some tests open a package directly, while others load it through the stage,
// which has to be stepped until the answer comes.
struct Downloaded : testing::Test, TempFolder {
    std::string data = folder;
    Stage stage{{.data = data}};
    std::string file = Packages::Folder() + "/ui/scenes";
    // The name "icons" stands for a texture and a sheet, so a name is unique only together with
    // its kind. The texture's bytes end in a zero, which is why their length is given: without it
    // the string would stop after four.
    std::vector<Asset> assets{{AssetKind::Scene, "UI/scenes/GachaUI", "<Object name=\"GachaUI\"/>"},
                              {AssetKind::Texture, "UI/scenes/icons", std::string("\x89PNG\0", 5)},
                              {AssetKind::Sheet, "UI/scenes/icons", "star 0 0 64 64\n"},
                              {AssetKind::Bytes, "UI/scenes/empty", ""},
                              {AssetKind::Scene, "UI/scenes/more/GachaUI", "<Image/>"}};

    // The package holds one text, named after the package, which IsLoaded looks up among
    // everything loaded.
    void Put(const std::string& name) {
        WriteFile(Packages::Folder() + "/" + name, Package::Write({{AssetKind::Text, name + "/a", name}}));
    }

    bool IsLoaded(const std::string& name) { return bool(Packages::Read(AssetKind::Text, name + "/a")); }

    // Waits for the coroutine by stepping the stage with no time passing. The count of answers
    // shows that the coroutine ran on to its end exactly once, also when the package is missing.
    Packages::Opened Load(const std::string& name) {
        struct Loader : Host {
            Async<> Go(std::string name) {
                package = co_await Packages::Load(name);
                ++answers;
            }

            Packages::Opened package;
            int answers = 0;
        } loader;

        loader.RunWhileAlive(loader.Go(name));
        while (Stage::IsBusy()) stage.Step(0);
        // Work that is done need not have been answered yet, so the coroutine gets one more frame.
        stage.Step(0);
        EXPECT_EQ(loader.answers, 1);
        return loader.package;
    }
};

TEST_F(Downloaded, AssetsAreFoundByNameAndKind) {
    WriteFile(file, Package::Write(assets));
    Packages::Opened package = Load("ui/scenes");
    ASSERT_TRUE(package);
    EXPECT_TRUE(package->Contains("GachaUI"));
    EXPECT_TRUE(package->Contains("UI/scenes/more/GachaUI"));
    EXPECT_FALSE(package->Contains("gachaui"));
    EXPECT_FALSE(package->Contains("x/icons"));
    EXPECT_EQ(package->Scenes(), (std::vector<std::string>{"UI/scenes/GachaUI", "UI/scenes/more/GachaUI"}));
    // Two scenes end in "GachaUI"; the short name finds the one that was written first.
    EXPECT_EQ(package->Read(AssetKind::Scene, "GachaUI"), "<Object name=\"GachaUI\"/>");
    // An empty asset is found and reads as an empty text, unlike an absent one, which gives no
    // value.
    EXPECT_EQ(package->Read(AssetKind::Bytes, "empty"), "");
    EXPECT_FALSE(package->Read(AssetKind::Sound, "icons"));
    for (const Asset& asset : assets) EXPECT_EQ(Packages::Read(asset.kind, asset.name), asset.bytes);
    // The same kind and name a second time is refused at writing.
    assets.push_back(assets[0]);
    EXPECT_THROW(Package::Write(assets), PackageError);
}

TEST_F(Downloaded, WhoeverLooksForAnAssetFindsItThere) {
    Sprite sprite, star;
    Parse("UI/scenes/icons/star", star);
    EXPECT_EQ(star.Size(), (Vec2{128, 128})) << "a sprite is a placeholder until its package is there";
    star = {};
    // A real picture is needed now: 4 by 2 pixels of 4 bytes make the 32. The star's last two
    // numbers in the sheet are the size it must have.
    assets[1].bytes = ToPng({4, 2, std::vector<unsigned char>(32, 255)});
    assets[2].bytes = "star 1 0 3 2\n";
    WriteFile(file, Package::Write(assets));
    ASSERT_TRUE(Packages::LoadNow("ui/scenes"));
    EXPECT_EQ(Template::Load("UI/scenes/GachaUI")->Copy()->GetName(), "GachaUI(Clone)");
    Parse("UI/scenes/icons", sprite);
    Parse("UI/scenes/icons/star", star);
    EXPECT_EQ(sprite.Size(), (Vec2{4, 2}));
    EXPECT_EQ(star.Size(), (Vec2{3, 2}));
    Packages::UnloadAll();
    // The variable star still holds the sprite, so the name leads to that same one and not to a
    // placeholder.
    Parse("UI/scenes/icons/star", sprite);
    EXPECT_TRUE(sprite == star) << "what is shown survives the unloading";
}

TEST_F(Downloaded, WhatAPackageNeedsIsLoadedBeforeIt) {
    for (const char* name : {"a", "b", "c", "d", "e"}) Put(name);
    WriteFile(Packages::Folder() + "/" + ManifestPackage, WriteManifest([] {
                  OrderedMap<std::string, std::vector<std::string>> needs;
                  needs["a"] = {"b", "c"};
                  needs["b"] = {"d"};
                  // The packages b and d need each other, so the search must end at a package it
                  // has already met.
                  needs["d"] = {"b"};
                  needs["e"] = {"none", "c"};
                  return needs;
              }()));
    // A need comes before whatever needs it: a leads to b, b to d, and d back to b, which is
    // already under way. So d is listed first, then b, then c; a itself is left out.
    EXPECT_EQ(NeedsOf(*Package::Open(Packages::Folder() + "/" + ManifestPackage), "a"), (std::vector<std::string>{"d", "b", "c"}));
    EXPECT_TRUE(Load("a"));
    EXPECT_TRUE(IsLoaded("b"));
    EXPECT_TRUE(IsLoaded("c"));
    EXPECT_TRUE(IsLoaded("d"));
    EXPECT_FALSE(IsLoaded("e"));
    // What was loaded only because a needed it goes along with it.
    Packages::Unload("a");
    EXPECT_FALSE(IsLoaded("a"));
    EXPECT_FALSE(IsLoaded("c"));
    EXPECT_FALSE(IsLoaded("d"));
    EXPECT_TRUE(Packages::LoadNow("e"));
    EXPECT_FALSE(IsLoaded("c")) << "after a missing package, no more are read";
    Packages::UnloadAll();
    EXPECT_FALSE(IsLoaded("e"));
    EXPECT_FALSE(Load("none"));
    EXPECT_FALSE(Load("../resources/a"));
    DeleteAll(Packages::Folder() + "/" + ManifestPackage);
    Packages::UnloadAll();
    // With the manifest gone and everything unloaded, nothing is known of a's needs, and it comes
    // alone.
    EXPECT_TRUE(Load("a"));
    EXPECT_FALSE(IsLoaded("b"));
}

TEST_F(Downloaded, ADamagedFileIsAnErrorAndNothingElse) {
    std::string whole = Package::Write(assets);
    WriteFile(file, whole);
    auto isFine = [&](const std::string& bytes) { // it opens, and every asset is there unchanged
        std::filesystem::remove(file); // A new file is written faster than an old one is overwritten.
        // The stream is a temporary that closes at the end of the statement, so the bytes are in
        // the file before it is opened below.
        std::ofstream(file) << bytes;
        try {
            auto package = Package::Open(file);
            for (const Asset& asset : assets)
                if (package->Read(asset.kind, asset.name) != asset.bytes) return false;
            return true;
        } catch (const PackageError&) {
            return false;
        }
    };
    EXPECT_TRUE(isFine(whole));
    // Tries each shorter length, from an empty file to one that lacks just its last byte.
    for (size_t size = 0; size < whole.size(); ++size) EXPECT_FALSE(isFine(whole.substr(0, size))) << size;
    // The fixed seed makes a failure come back in the next run.
    std::mt19937 random(1);
    for (int round = 0; round < 3000; ++round) {
        std::string damaged = whole;
        // The remainder is 0 to 2 and the loop includes zero, so one to three bytes are written.
        for (int changes = random() % 3; changes >= 0; --changes) damaged[random() % damaged.size()] = char(random());
        // A random byte may equal the one it replaces, and then nothing was damaged.
        if (damaged != whole) EXPECT_FALSE(isFine(damaged));
    }
}

} // namespace
