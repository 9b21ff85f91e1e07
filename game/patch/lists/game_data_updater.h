// Keeps the data tables on the device in step with the CDN's "table_list.cn".
#pragma once
#include "game/patch/lists/file_updater.h"
#include "game/patch/lists/resource_info_data.h"
#include <optional>

namespace game {

class GameDataUpdater : public FileUpdater {
  public:
    struct Data {
        enum class State { NEW, UPDATED, NOT_UPDATED, DELETED };

        DownloadData ToDownloadData(const std::string& source, const std::string& destination) const;
        ResourceInfoData ToResourceInfoData() const;

        long CRC = 0;
        std::string Filename;
        long Size = 0;
        State UpdateState = State::NEW; // never written to a list
    };

    using TableList = std::vector<Data>;

    static constexpr const char* FOLDER_NAME = "gd";
    static constexpr const char* RelativeSavePath = "Download/gd";
    // Returns the folder of the tables. Each is stored under its name in lower case, without an extension.
    static std::string SavePath();

    void Initialize(const std::string& previousVersion, const std::string& currentVersion);
    // Returns the tables to fetch, and deletes those that the CDN no longer lists for the current language.
    // Throws NotFoundUpdateFileException when all are current, and CommonClientException when the list cannot be fetched.
    Async<DownloadList> CheckUpdate();
    // Records the tables of the last check as present. Call it once they have been fetched.
    void SaveToLocal();

    // Reads the device's list. A missing or damaged file is an empty list.
    static TableList GetGameDataListFileFromLocal(const std::string& path);
    static std::string PrintList(const TableList& list);

  private:
    std::optional<TableList> updatedList;
};

// The reverse of ToResourceInfoData.
GameDataUpdater::Data ToGameData(const ResourceInfoData& entry);

} // namespace game
