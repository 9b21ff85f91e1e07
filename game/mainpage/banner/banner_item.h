// One banner of the lobby's strip, and where a tap on it leads.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class BannerItem : public Component {
    COMPONENT(BannerItem)
  public:
    // The values of a banner's "event_type".
    enum Action { Promotion = 2, WebPage = 3, PlaceInGame = 4 };
    // The values of "event_value" for PlaceInGame.
    enum class Place {
        GoldShop = 1,
        Shop = 2,
        StoryMap = 3,
        MemberStories = 4,
        Gacha = 5,
        Cards = 6,
        Attendance = 7,
        Quests = 8,
        EventStage = 9,
        PhotoAlbum = 10,
        GachaBoard = 11,
        ShopTab2 = 12,
        ShopTab3 = 13,
        ShopTab4 = 14,
        ActionPointShop = 15,
        GemShop = 16,
        ShopTab1 = 17,
        ShopTab5 = 18,
        Achievements = 19,
        Bingo = 20,
        Archive = 21,
    };

    void ButtonClick();
    // Goes to the place that m_EventValue names.
    void GoNavi();
    // Lets go of the picture.
    void Release();

    Ref<Image> m_image;
    Ref<Text> m_Text;
    int m_ScrollEventType = -1;
    std::string m_EventValue;
};

} // namespace game
