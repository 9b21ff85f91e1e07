// The rows of the archive's lists, and their slots: a video, or a channel.
#pragma once
#include "engine/core/object.h"
#include "game/collections/archive/archive_records.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {

class ArchiveFavoriteButton;

// What the two kinds of slots have in common.
class ArchiveSlot : public Component {
    COMPONENT(ArchiveSlot)
  protected:
    // A blank title hides the name.
    void Show(const std::string& titleKey, long thumbnailId, bool isNew);
    virtual void Open() = 0;

  private:
    void OnStart() override;

    Ref<Object> NameObj, NewIconObj;
    Ref<Text> textName;
    Ref<Image> imgThumbnail;
};

class ArchiveDefaultSlotItem : public ArchiveSlot {
    COMPONENT(ArchiveDefaultSlotItem)
  public:
    void SetData(ArchiveEntry video);

  private:
    void OnWake() override;
    void Open() override;
    Async<> OnFavoriteChanged(ArchiveEntry video);

    ArchiveEntry InfoData;
    Ref<Object> DimObj;
    Ref<ArchiveFavoriteButton> FavoriteObj;
};

class ArchiveChannelSlotItem : public ArchiveSlot {
    COMPONENT(ArchiveChannelSlotItem)
  public:
    void SetData(const ArchiveChannelInfo& channel);

  private:
    void Open() override;

    ArchiveChannelInfo InfoData;
    Ref<Text> textCount;
};

class ArchiveDefaultSlotList : public Component {
    COMPONENT(ArchiveDefaultSlotList)
  public:
    std::vector<Ref<ArchiveDefaultSlotItem>> ItemList;
};

class ArchiveChannelSlotList : public Component {
    COMPONENT(ArchiveChannelSlotList)
  public:
    std::vector<Ref<ArchiveChannelSlotItem>> ItemList;
};

} // namespace game
