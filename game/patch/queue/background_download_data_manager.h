// Turns game events into background downloads, by the rows of "BackgroundDownloadTable".
#pragma once
#include "game/app/core/singleton_mono.h"
#include "game/common/types/member_type.h"
#include <variant>

namespace game {

class DataTable;
struct MobileAlarm;

class BackgroundDownloadDataManager : public SingletonMono<BackgroundDownloadDataManager, Forgets::Nothing> {
    COMPONENT(BackgroundDownloadDataManager)
  public:
    // A row: one group of files, its names in the download centre, and the event that fetches it.
    struct Data {
        enum class ExcelColumn {
            Index = 1,
            Readonly_Desc,
            str_Group_Id,
            str_Main_Category_String_Id,
            str_Sub_Category_String_Id,
            Download_Center_Sorting_Order,
            Download_Center_Visibility,
            str_Background_Download_Trigger,
            Priority
        };
        using Cell = std::variant<std::monostate, int, std::string>;

        Cell GetValueByColumn(ExcelColumn column) const;
        static void SetValueByColumn(Data& row, ExcelColumn column, const std::string& text);
        // Returns the name under which a restored or hand-picked download is listed. Phone events go by their category.
        const std::string& NameInQueue() const;

        int Index = 0;
        std::string Description;
        std::string GroupID; // the download tag
        std::string MainCategoryStringId, SubCategoryStringId;
        int DownloadCenterSortingOrder = 0;
        bool DownloadCenterVisibility = false;
        std::string BackgroundDownloadTrigger;
        int Priority = 0;
        std::string MainCategoryString, SubCategoryString;
    };

    static void LoadFromDataFile();
    // Of several rows with one GroupID, the first counts. The names are resolved when the rows become the Table.
    static std::vector<Data> Parse(const DataTable& table);
    // Returns null when the table has no row for the tag.
    static const Data* FindRow(const std::string& tag);

    // The triggers. A quarter of a second later, the groups that they select are queued unless present or queued already.
    static void ClearMission(MEMBER_TYPE member, int chapterNumber, int missionNumber);
    static void ChangeIntimacy(MEMBER_TYPE member, long value);
    static void GainMemeberCard(MEMBER_TYPE member, long cardId);
    static void OnReceivedMobileEvent(const MobileAlarm& alarm);
    static void OnReceivedMobileEvent(long eventId);

    static void AddBackgroundDownload(const std::vector<Data>& rows);
    static void AddWillDownloadDta(std::string tag, std::string displayName);
    // Queues the tag now, or raises onValidate when its files are present.
    static void AddBackgroundDownload(const std::string& tag, const std::string& displayName);

    std::vector<Data> Table;
    std::vector<std::string> DownloadedTags; // all that the queue has ever finished on this device
    Event<std::string> onValidate; // tells a tag that needs no download

  private:
    struct TriggerData {
        std::string Tag, DisplayName;
    };

    void OnEnable() override;
    void OnDisable() override;
    void OnFixed() override;
    Async<> HandOverTriggers();
    void OnDownloaded(const std::string& tag);

    std::vector<TriggerData> triggers;
    bool isProcessing = false;
};

} // namespace game
