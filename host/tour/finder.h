// Finds the objects that a tour's paths name. A path begins at a root ("/root/child") or at any shown object ("Box/Ok").
// A name may hold a *, and may end in a selector: Row["TEXT"] shows that text, Row[0] is the first from the top left.
#pragma once
#include "engine/core/stage.h"
#include <set>

namespace host {

class Finder {
  public:
    // With ignoresTexts, the tour runs in another language than it was written for: a text also matches its translations, and one that
    // has none and that nothing shows matches everything.
    explicit Finder(bool ignoresTexts = false) : ignoresTexts(ignoresTexts) {}

    // Returns the first shown object at the path, or null.
    engine::Ref<engine::Object> Find(std::string_view path) const;
    // Says that nothing is shown at the path, and what is shown where the path breaks off.
    std::string DescribeMissing(std::string_view path) const;

    // Remembers the names of all objects that exist now, shown or not.
    void NoteNames();
    // Returns a name of the path that no object has ever had, or an empty text.
    std::string UnknownName(std::string_view path) const;

  private:
    bool ignoresTexts;
    std::set<std::string> namesSeen;
};

inline engine::Ref<engine::Object> FindShown(std::string_view path) { return Finder().Find(path); }

std::string PathOf(engine::Object& object);
engine::Vec2 MiddleOf(engine::Object& object);
// Prints the live tree on standard output.
void Dump(engine::Object& object, int depth = 0);

} // namespace host
