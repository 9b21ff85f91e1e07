/*
 * Turns the command line's pairs of name and value into Options, where a name that is not given
 * keeps its default and one given twice keeps the later value.
 */
#include "server/options.h"

namespace server {

Options Options::Read(int count, char** arguments) {
    Options options;
    // Starts at 1 to pass over the program's own name. A name in the last place has no value and
    // throws.
    for (int i = 1; i < count; i += 2) {
        std::string name = arguments[i];
        if (i + 1 == count) throw std::runtime_error(name + " needs a value");
        std::string value = arguments[i + 1];
        if (name == "--port") options.port = std::stoi(value);
        else if (name == "--seed") options.seed = unsigned(std::stoul(value));
        else if (name == "--content") options.content = value;
        else if (name == "--state") options.state = value;
        else if (name == "--log") options.log = value;
        else if (name == "--answers") options.answers = value;
        else if (name == "--player") options.player = value;
        else if (name == "--tours") options.helpsTours = value == "on";
        else throw std::runtime_error(name + " is not one of --port --seed --content --state --log --answers --player --tours");
    }
    return options;
}

} // namespace server
