// A row of the download list: one job of the queue, with the buttons that fit its state.
#pragma once
#include "game/patch/transfer/idownloader.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {

class Downloader;

class DownloadListItem : public Component {
    COMPONENT(DownloadListItem)
  public:
    enum class Buttons { CANCEL, COMPLETED, ERROR_CANCEL, ERROR_RETRY };

    struct Click {
        Buttons Button;
        std::string Tag;
    };

    void SetTask(std::shared_ptr<Downloader> newTask);

    Event<Click> onClick;

  private:
    void OnWake() override;
    void OnRecycle() override;
    void BindButton(Ref<Button> button, Buttons which);
    void ShowState(IDownloader::State state);
    void ShowProgress(float fraction);

    Ref<Text> title, progressValue, progressStateMessage;
    Ref<Button> btnComplete, btnCancel, btnErrorCancel, btnErrorRetry;
    Ref<Object> errorButtonContainer;
    Ref<Slider> progressBar;
    std::shared_ptr<Downloader> task;
};

} // namespace game
