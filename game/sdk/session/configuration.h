// What the publisher's SDK is configured with.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace CorvaneS {
using namespace engine;

enum class Language {
    None = 0,
    Korean = 1,
    Japanese = 2,
    English = 3,
    Thai = 4,
    SimplifiedChinese = 5,
    TraditionalChinese = 6,
    Turkish = 7,
    Arabic = 8,
    French = 9,
    Italian = 10,
    German = 11,
    Spanish = 12,
    Portuguese = 13,
    Indonesian = 14,
    Russian = 15,
    Dutch = 16,
    Vietnamese = 17,
};
const EnumName* NamesOf(Language);

class Configuration : public Singleton<Configuration> {
  public:
    Configuration();

    static std::string GetGameCode() { return Instance().gameCode; }

    static void SetGameCode(std::string code) { Instance().gameCode = std::move(code); }

    static std::string GetZone() { return Instance().zone; }

    static void SetZone(std::string zone) { Instance().zone = std::move(zone); } // "dev", "real" ...

    static bool GetUseLog() { return Instance().useLog; }

    static void SetUseLog(bool use) { Instance().useLog = use; }

    static Language GetLanguage() { return Instance().language; }

    static void SetLanguage(Language language); // kept from one run to the next

  private:
    std::string gameCode, zone;
    bool useLog = false;
    Language language;
};

} // namespace CorvaneS
