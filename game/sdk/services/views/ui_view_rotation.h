// Lets the screen rotate freely while a view of a chosen location is open, and restores the orientation when it closes.
#pragma once
#include "engine/device/device.h"
#include <map>

namespace CorvaneS {

class UIViewRotation : public engine::Singleton<UIViewRotation> {
  public:
    using OrientationData = engine::ScreenRotation;

    // Remembers the game's orientation settings as they are now.
    UIViewRotation();

    // Sets whether the views of a location may rotate freely. None may at first.
    void SetRotation(int location, bool rotate) { rotationDic[location] = rotate; }

    bool GetRotaton(int location) const;

    // These do nothing for a location that may not rotate. With a handler number, each view restores what it found.
    void SetAutoRotation(int location) const;
    void SetAutoRotation(int location, int handlerNum);
    void SetGameRotation(int location) const;
    void SetGameRotation(int location, int handlerNum);

  private:
    OrientationData gameOrientation;
    std::map<int, bool> rotationDic;
    std::map<int, OrientationData> rotationDataDic; // The key is the view's handler number.
};

} // namespace CorvaneS
