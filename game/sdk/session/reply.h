// Lets a coroutine await an operation that reports to a delegate:
//
//     Reply<Result> reply;
//     Session::SignIn(reply);
//     Result result = co_await reply;
//
// With several delegate arguments the await gives a tuple. Only the first answer counts, also one given inside the call.
// The delegate holds the reply weakly, so an answer that comes after the coroutine has ended is dropped.
#pragma once
#include "engine/core/value.h"
#include <functional>
#include <optional>
#include <tuple>

namespace CorvaneS {

template <class... Argument> class Reply {
  public:
    using Answer = std::conditional_t<sizeof...(Argument) == 1, std::tuple_element_t<0, std::tuple<Argument...>>, std::tuple<Argument...>>;

    // Makes the delegate to pass to the operation.
    operator std::function<void(Argument...)>() {
        return [weak = engine::Ref<State>(&state)](Argument... arguments) {
            if (!weak || weak->answer) return;
            weak->answer.emplace(std::move(arguments)...);
            weak->Arrived(true);
        };
    }

    engine::Async<Answer> operator co_await() { return state.Wait(); }

    // Returns the answer, or the given one if none has arrived.
    Answer AnswerOr(Answer otherwise) const { return state.answer.value_or(std::move(otherwise)); }

  private:
    struct State : engine::Host {
        engine::Async<Answer> Wait() {
            if (!answer) co_await Arrived;
            co_return *answer;
        }

        std::optional<Answer> answer;
        engine::Event<bool> Arrived;
    };

    State state;
};

} // namespace CorvaneS
