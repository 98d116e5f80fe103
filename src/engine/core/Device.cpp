/*
 * Tells which platform the game runs on and whether a free network is up.
 */
#include "engine/core/Device.h"

#include <ifaddrs.h>
#include <net/if.h>

#include <memory>

namespace engine {

const char *platformName(Platform platform) {
    // The enum's value is the index here, so both lists must keep the same order.
    const char *names[] = {"windows", "mac", "linux", "android", "ios"};
    return names[int(platform)];
}

Device::Device() : platform(Platform::Linux), pictureSuffix(".png") {}

bool Device::onLocalWifi() const {
    if (pretendsWifi) return *pretendsWifi;
    ifaddrs *first = nullptr;
    if (getifaddrs(&first) != 0) return false;
    std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> interfaces(first, freeifaddrs);
    for (const ifaddrs *entry = first; entry; entry = entry->ifa_next) {
        // Loopback runs even without a network, and tunnels and modem links are typically
        // point-to-point, so neither counts.
        bool usable = (entry->ifa_flags & IFF_RUNNING) && !(entry->ifa_flags & (IFF_LOOPBACK | IFF_POINTOPOINT));
        if (usable && entry->ifa_addr) return true;
    }
    return false;
}

}  // namespace engine
