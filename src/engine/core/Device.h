// What the game asks about the machine that it runs on.
#pragma once

#include <optional>
#include <string>

namespace engine {

enum class Platform { Windows, Mac, Linux, Android, Ios };

const char *platformName(Platform platform);  // "windows", "mac", "linux", "android", "ios"

class Device {
public:
    Device();  // this machine
    virtual ~Device() = default;

    Platform platform;
    std::string pictureSuffix;  // of the pictures of animation sheets

    std::optional<bool> pretendsWifi;  // for tours: the answer, whatever the machine has

    // Whether a network that costs nothing by volume is up: Wi-Fi or a cable. Looked up at each call.
    virtual bool onLocalWifi() const;
};

}  // namespace engine
