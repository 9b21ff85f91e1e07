// The outcomes that end the receiving of a mail before its reward is shown.
#pragma once
#include <stdexcept>

namespace game {

struct MailException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The receive has stopped at the daily limit, and the mail stays in the mailbox.
struct MailMsgExecption : MailException {
    using MailException::MailException;
};

// The attachment was a draw, which has a presentation of its own.
struct GachaMailRewardException : MailException {
    using MailException::MailException;
};

} // namespace game
