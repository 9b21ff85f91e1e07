// Reads where an object of a layout stands, and how large it is.
#pragma once
#include "engine/stage/attribute_reader.h"

namespace engine {

class Object;

class PlacementReader {
  public:
    static bool HasPlacement(const Attributes& attributes);
    // Sets the object's placement and whether it is active, and removes the attributes that say so.
    static void Read(Object& object, const AttributeReader& reader, Attributes& attributes);
};

} // namespace engine
