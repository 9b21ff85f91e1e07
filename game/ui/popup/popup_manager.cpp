#include "game/ui/popup/popup_manager.h"
#include "engine/scene/template.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

static Ref<Object> LayerOf(PopupPlace place) { // none: the game has no canvas yet, or no longer
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    if (!canvas) return {};
    switch (place) {
        case PopupPlace::Popups: return canvas->PopupLayer;
        case PopupPlace::RewardEffects: return canvas->RewardEffectLayer;
        case PopupPlace::Phone: return canvas->MobilePopupLayer;
        case PopupPlace::Errors: return canvas->ErrorPopupLayer;
    }
    return {};
}

static std::vector<Ref<Popup>> PopupsOn(PopupPlace place) { // from below
    std::vector<Ref<Popup>> popups;
    if (Ref<Object> layer = LayerOf(place))
        for (Ref<Object> child : layer->Children())
            if (Ref<Popup> popup = child->Get<Popup>()) popups.push_back(popup);
    return popups;
}

// Opening.
Ref<Popup> CPopupManager::SetPopupUI(POPUP_TYPE type, Finder find, PopupPlace place, std::string_view themePath) {
    CPopupManager& manager = Instance();
    manager.LoadedPopup = type;
    std::string name = NameOf(NamesOf(type), long(type)), failure = "it has no layout";
    for (std::string_view path : {themePath, LayoutOf(type)}) {
        if (path.empty()) continue;
        try {
            if (Ref<Popup> popup = manager.Open(path, find, place)) {
                popup->PopupType = type;
                return popup;
            }
            failure = "\"" + std::string(path) + "\" has no such popup, or there is no place for it";
        } catch (const LayoutError& error) { failure = error.what(); }
    }
    Log(LogLevel::Warning, "The popup " + name + " cannot be opened: " + failure);
    return {};
}
Ref<Popup> CPopupManager::Open(std::string_view path, Finder find, PopupPlace place) {
    Ref<Object> layer = LayerOf(place);
    if (!layer) return {};
    Ref<Object> object = Template::Load(path)->Copy(layer, path.substr(path.rfind('/') + 1));
    Ref<Popup> popup = find(*object);
    if (!popup) return object->DetachAndDestroy(), nullptr;
    if (place == PopupPlace::Phone) {
        RemoveMobileNoti();
        mobilePopup = popup;
    } else if (place != PopupPlace::RewardEffects) PopupStack.push_back(popup);
    return popup;
}

// Closing.
void CPopupManager::RemovePopup(Ref<Popup> popup) {
    std::erase(Instance().PopupStack, popup);
    if (popup) popup->GetObject().DetachAndDestroy();
}
void CPopupManager::RemovePopupType(POPUP_TYPE type) {
    while (Ref<Popup> popup = FindShowPopup(type)) RemovePopup(popup);
}
void CPopupManager::RemoveAllPopup() {
    bool errorsStay = !FindShowPopup(POPUP_TYPE::NETWORK_ERROR); // one of the network takes the place of all others
    for (Ref<Popup> popup : GetPopupStack()) {
        bool isError = popup->GetObject().Parent().GetName() == LayerOf(PopupPlace::Errors)->GetName();
        if (popup->PopupType != POPUP_TYPE::NETWORK_ERROR && !(isError && errorsStay)) RemovePopup(popup);
    }
}
void CPopupManager::RemoveErrorPopup() {
    for (Ref<Popup> popup : PopupsOn(PopupPlace::Errors)) RemovePopup(popup);
}
void CPopupManager::RemoveMobileNoti() { RemovePopup(Instance().mobilePopup); }

// Looking.
std::vector<Ref<Popup>> CPopupManager::GetPopupStack() {
    std::erase(Instance().PopupStack, nullptr); // some have destroyed themselves
    return Instance().PopupStack;
}
Ref<Popup> CPopupManager::FindShowPopup(POPUP_TYPE type) {
    for (Ref<Popup> popup : GetPopupStack())
        if (popup->PopupType == type) return popup;
    return {};
}
Ref<Popup> CPopupManager::GetCurrentPopup() {
    std::vector<Ref<Popup>> popups = PopupsOn(PopupPlace::Popups);
    return popups.empty() ? nullptr : popups.back();
}
void CPopupManager::ToFront(Ref<Popup> popup) { popup->GetObject().ToFront(); }
bool CPopupManager::HasSomePopup() { return !GetPopupStack().empty(); }
bool CPopupManager::HasErrorPopup() { return !PopupsOn(PopupPlace::Errors).empty(); }
bool CPopupManager::HasMobileNoti() { return bool(Instance().mobilePopup); }
bool CPopupManager::IsRewardEffectPopup() { return !PopupsOn(PopupPlace::RewardEffects).empty(); }

bool CPopupManager::BackKeyEvent() {
    Ref<Popup> popup = Instance().mobilePopup;
    if (!popup) popup = GetCurrentPopup();
    if (popup) popup->OnBackKeyPress();
    return bool(popup);
}

} // namespace game
