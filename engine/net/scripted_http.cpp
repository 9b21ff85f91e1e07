/*
 * Keeps one answer per transfer and hands it out through posted calls. Begin posts the first
 * delivery and each fragment taken posts the next, until one without text ends the transfer and
 * erases its answer.
 */
#include "engine/net/scripted_http.h"

namespace engine {

void ScriptedHttp::Begin(int id, HttpRequest request, size_t fragmentSize, Ref<HttpTransfer> transfer) {
    requests.push_back(request);
    HttpResponse response = server(request);
    bool isSilent = response.state == HttpState::Processing;
    if (response.state == HttpState::Initial) response.state = HttpState::Finished;
    answers[id] = {std::move(response), fragmentSize, transfer};
    if (!isSilent) ScheduleDelivery(id);
}

void ScriptedHttp::OnFragmentTaken(int id) { ScheduleDelivery(id); }

void ScriptedHttp::Abort(int id) {
    auto answer = answers.find(id);
    if (answer == answers.end()) return;
    // Dropping the remaining text makes the next delivery the last, even for a silent answer.
    answer->second.response = {.state = HttpState::Aborted};
    ScheduleDelivery(id);
}

void ScriptedHttp::ScheduleDelivery(int id) {
    Stage::Post([this, id] { DeliverNext(id); });
}

void ScriptedHttp::DeliverNext(int id) {
    auto found = answers.find(id);
    // An abort can leave two deliveries posted, and the later one finds nothing.
    if (found == answers.end()) return;
    Answer& answer = found->second;
    HttpTransfer* transfer = answer.transfer.Get();
    HttpResponse update = answer.response;
    if (update.text.empty() || !transfer) {
        answers.erase(found);
    } else {
        update.state = HttpState::Processing;
        // Five bytes in fragments of 2 go out as 2, 2 and 1, then comes an empty end.
        update.text = answer.response.text.substr(0, answer.fragmentSize);
        answer.response.text.erase(0, answer.fragmentSize);
    }
    if (transfer) transfer->Deliver(std::move(update));
}

} // namespace engine
