/*
 * Runs an ICU regular expression over UTF-8 text that is not converted, so the offsets of a match
 * are byte offsets. The views in the result point into the caller's text and hold only as long as
 * its characters do.
 */
#include "engine/text/pattern.h"
#include "engine/core/log.h"
#include "engine/text/utf.h"
#include <unicode/uregex.h>

namespace engine {

constexpr int MaxMatcherSteps = 1000; // Each step takes a few milliseconds at most.

std::vector<std::string_view> FindAll(std::string_view text, std::string_view expression) {
    std::vector<std::string_view> found;
    UErrorCode error = U_ZERO_ERROR;
    std::u16string pattern = ToUtf16(expression);
    URegularExpression* regex = uregex_open(pattern.data(), int(pattern.size()), 0, nullptr, &error);
    UText source = UTEXT_INITIALIZER;
    utext_openUTF8(&source, text.data(), int64_t(text.size()), &error);
    uregex_setUText(regex, &source, &error);
    uregex_setTimeLimit(regex, MaxMatcherSteps, &error);
    // ICU calls do nothing once the error is set. After a failed opening the loop ends at once,
    // and the check below reports the first failure.
    while (uregex_findNext(regex, &error)) {
        size_t begin = size_t(uregex_start64(regex, 0, &error)), end = size_t(uregex_end64(regex, 0, &error));
        found.push_back(text.substr(begin, end - begin));
    }
    if (U_FAILURE(error))
        Log(LogLevel::Error, "No use as a regular expression: " + std::string(expression) + " (" + u_errorName(error) + ")");
    utext_close(&source);
    uregex_close(regex);
    return found;
}

} // namespace engine
