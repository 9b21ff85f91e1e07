#include "engine/net/scripted_http.h"

namespace engine {

void ScriptedHttp::Begin(int id, HttpRequest request, size_t fragment, Ref<HttpTransfer> to) {
    Requests.push_back(request);
    HttpResponse response = server(request);
    bool isSilent = response.State == HttpState::Processing;
    if (response.State == HttpState::Initial) response.State = HttpState::Finished;
    answers[id] = {std::move(response), fragment, to};
    if (!isSilent) Took(id);
}

void ScriptedHttp::Took(int id) {
    Stage::Post([this, id] { TellMore(id); });
}

void ScriptedHttp::Abort(int id) {
    auto answer = answers.find(id);
    if (answer == answers.end()) return;
    answer->second.response = {.State = HttpState::Aborted};
    Took(id);
}

void ScriptedHttp::TellMore(int id) {
    auto found = answers.find(id);
    if (found == answers.end()) return;
    Answer& answer = found->second;
    HttpTransfer* to = answer.to.Get();
    HttpResponse news = answer.response;
    if (news.Text.empty() || !to) answers.erase(found);
    else {
        news.State = HttpState::Processing;
        news.Text = answer.response.Text.substr(0, answer.fragment);
        answer.response.Text.erase(0, answer.fragment);
    }
    if (to) to->Deliver(std::move(news));
}

} // namespace engine
