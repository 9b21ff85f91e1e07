// Sound and film files for a test, and a stage whose time waits for their decoding.
#pragma once
#include "engine/core/stage.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_manager.h"
#include "tests/engine/film.h"
#include "tests/game/data_table_bytes.h"
#include "tests/temp_folder.h"
#include <chrono>
#include <filesystem>
#include <gtest/gtest.h>
#include <thread>

namespace game {

// Gives a test generated sound and film files and a stage whose time stands still while they are
// decoded. Begin comes first, since it creates the stage that Pass steps and fills the resource
// table through which MakeVoice finds its path.
struct MediaFiles : testing::Test, TempFolder {
    std::optional<Stage> stage;

    void Begin(StageSettings settings) {
        stage.emplace(std::move(settings));
        std::vector<std::vector<std::string>> voices;
        for (const char* id : {"1", "2", "77"}) voices.push_back({id, "voices", id, "mkv", "0", "4"});
        SetTable(EDataDefine::DATA_RESOURCE,
                 {"ID", "str_Resource_Path", "str_Resource_Name", "str_Resource_Extension", "str_Sprite_Name", "From"}, voices);
        CResourceManager::LoadResourceData();
    }

    std::string Make(const std::string& name, double seconds, bool hasPicture = true) { // below the data folder
        std::filesystem::create_directories(std::filesystem::path(folder + "/" + name).parent_path());
        FilmMaker(folder + "/" + name, seconds, hasPicture, true);
        return folder + "/" + name;
    }

    // Only the ids in the table of Begin have a path here: 1, 2 and 77.
    void MakeVoice(long id, double seconds) { Make(CResourceManager::GetRourceData(id)->GetMoviePath(), seconds, false); }

    // While the stage is busy it is stepped by 0 and nothing is counted, so slow decoding uses up
    // no test time. 0.1 s takes five steps of 0.02; the 0.001 keeps a rounding error from adding a
    // sixth.
    void Pass(double seconds) {
        for (double passed = 0; passed < seconds - 0.001;) {
            bool busy = Stage::IsBusy();
            if (busy) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            stage->Step(busy ? 0 : 0.02);
            passed += busy ? 0 : 0.02;
        }
    }
};

} // namespace game
