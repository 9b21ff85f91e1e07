// The styling collections: goals that the server sets, each with a reward. The list claims the rewards and plays their movies.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/cosmetic_records.h"
#include "game/common/types/member_type.h"

namespace engine {
class ListView;
} // namespace engine

namespace game {

class PictorialBookCosmeticUI;
class VideoPlayer_Common;

class PictorialBookCosmeticCollectionListUI : public Component {
    COMPONENT(PictorialBookCosmeticCollectionListUI)
  public:
    using Collections = std::vector<CosmeticCollectionData>;

    // Fills `IncludeEachMember` of each collection from its definition.
    static void MarkMembers(Collections& collections);
    // Returns the collections of a member that pass the filter: waiting rewards first, then received ones, then the rest by progress.
    static Collections Select(Collections all, MEMBER_TYPE member, long groupId);

    // Requests the collections, unless that has been done since the last Release.
    void Initialize(Ref<PictorialBookCosmeticUI> page);
    void Open();

    void Close() { SetActive(false); }

    void ChangeCollectionList(MEMBER_TYPE member, long groupId);
    // Fills the visible entries again.
    void ResetListView();
    void Release();

    // Claims the reward of the entry at this index, if it is waiting.
    Async<> Claim(int index);
    // Plays a reward movie, after asking to download it if the device lacks it.
    Async<> DownloadResources(long resourceId);

    bool IsPlayingRewardMovie() const { return bool(_videoPlayer); }

    // Ends a reward movie that is playing, and starts the closet's music again.
    void CloseVideoPlayer();

  private:
    void OnDestroy() override;
    Async<> RequestCollections();
    Component* RowAt(int index);
    void PlayRewardMovie(long resourceId);
    void DestroyVideoObject();

    Ref<ListView> CollectionScroll;
    Ref<Object> videoTemplate;
    Ref<VideoPlayer_Common> _videoPlayer;
    Ref<PictorialBookCosmeticUI> cosmetic_book_ui_instance;
    // These are in the order of the entries.
    Collections collection_list;
    // An entry stays expanded only within one filling.
    int refillCount = 0;
    bool _bInitialize = false;
    // The server has refused the collections. Opening the list asks again.
    bool isListRefused = false;
    Routine request;
};

} // namespace game
