// A server need not honour a Range header, so an answer is classified before its body is appended to a partial file.
#pragma once
#include "engine/net/http.h"

namespace game {

enum class RangeAnswer {
    AsAsked, // the body continues the file, or the request has failed
    WholeFile, // the body replaces the file
    Unusable, // the file must be asked for again, from its first byte
};

inline RangeAnswer ClassifyRangeAnswer(const engine::HttpResponse& response, long offset) {
    constexpr int RangeNotSatisfiable = 416;
    if (offset > 0 && response.Status == RangeNotSatisfiable) return RangeAnswer::Unusable;
    if (!response.IsSuccess() || response.From() == offset) return RangeAnswer::AsAsked;
    return response.From() == 0 ? RangeAnswer::WholeFile : RangeAnswer::Unusable;
}

} // namespace game
