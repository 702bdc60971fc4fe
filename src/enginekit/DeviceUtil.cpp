/*
 * Makes an identifier for the installation once and keeps it in the preferences. Later calls find
 * the stored key and draw no random numbers.
 */
#include "enginekit/DeviceUtil.h"

#include "StandIn.h"
#include "core/ConvertUtil.h"
#include "engine/math/Random.h"
#include "engine/platform/Preferences.h"

#include <fmt/core.h>
#include <sys/utsname.h>

namespace Zelkin::DeviceUtil {
namespace {

/// From the engine's generator, so that a seeded run gets the same identifier, and with it the same account.
std::string NewGuid(engine::Random& random) {
    // High is drawn before low; another order would change what a seeded run gets.
    std::uint64_t high = random.Bits(), low = random.Bits();
    std::string guid = fmt::format("{:016x}{:016x}", high, low);
    // Each position counts the dashes already put in, so the 32 digits fall into groups of 8, 4,
    // 4, 4 and 12.
    for (size_t place : {8, 13, 18, 23}) guid.insert(place, "-");
    return guid;
}

std::string NewIdentifier() {
    engine::Random& random = engine::Random::Global();
    std::string text;
    for (int i = 0; i < 16; ++i) text += fmt::format("{:02X}", random.Int(0, 255));
    utsname device{};
    uname(&device);
    // MD5 brings the joined parts to one fixed length.
    return ConvertUtil::MD5(text + NewGuid(random) + device.machine + device.nodename);
}

}  // namespace

std::string GetUniqueIdentifier() {
    namespace Preferences = engine::Preferences;
    if (!Preferences::Has(UniqueIdentifierKey)) Preferences::SetString(UniqueIdentifierKey, NewIdentifier());
    return Preferences::GetString(UniqueIdentifierKey);
}

std::string GetCountryCode(bool) {
    StandIn("DeviceUtil.GetCountryCode");
    return "US";
}

}  // namespace Zelkin::DeviceUtil
