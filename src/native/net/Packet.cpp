#include "native/net/Packet.h"

#include <algorithm>
#include <bit>
#include <cstring>

static_assert(std::endian::native == std::endian::little, "fields are copied as they lie in memory");

namespace {

// The length of the UTF-8 character that `text` begins with; 0 when it begins with none.
size_t characterLength(std::string_view text) {
    auto lead = uint8_t(text[0]);
    if (lead < 0x80) return 1;
    size_t length = lead >= 0xF0 ? 4 : lead >= 0xE0 ? 3 : 2;
    if (lead < 0xC2 || lead > 0xF4 || text.size() < length) return 0;

    for (size_t i = 1; i < length; ++i)
        if ((uint8_t(text[i]) & 0xC0) != 0x80) return 0;
    auto second = uint8_t(text[1]);
    bool overlong = (lead == 0xE0 && second < 0xA0) || (lead == 0xF0 && second < 0x90);
    bool surrogate = lead == 0xED && second >= 0xA0;
    bool tooLarge = lead == 0xF4 && second >= 0x90;
    return overlong || surrogate || tooLarge ? 0 : length;
}

// Each run of bytes that are no characters becomes one "?".
std::string validText(std::string_view text) {
    std::string valid;
    valid.reserve(text.size());
    bool inRun = false;
    while (!text.empty()) {
        size_t length = characterLength(text);
        if (length) valid.append(text.substr(0, length));
        if (!length && !inRun) valid += '?';
        inRun = length == 0;
        text.remove_prefix(std::max<size_t>(length, 1));
    }
    return valid;
}

}  // namespace

Packet &Packet::append(const void *value, size_t size) {
    bytes_.append(static_cast<const char *>(value), size);
    return *this;
}

Packet &Packet::write_string(std::string_view text) {
    write_int(int32_t(text.size()));
    bytes_.append(text);
    return *this;
}

Packet &Packet::chain(const Packet &next) {
    write_short(MSG_CHAIN_MARK);
    bytes_.append(next.bytes_);
    return *this;
}

bool Packet::copy(void *into, size_t size) {
    if (byteAvailables() < size) {
        failed_ = true;
        drop();
        return false;
    }
    std::memcpy(into, bytes_.data() + position_, size);
    position_ += size;
    return true;
}

std::string Packet::read_string() {
    size_t length = read_uint();
    if (length > byteAvailables()) {
        failed_ = true;
        drop();
        return {};
    }
    std::string_view text(bytes_.data() + position_, length);
    position_ += length;
    return validText(text);
}

int Packet::readCount(size_t minBytes) {
    int count = read_int();
    if (count <= 0) return 0;
    if (size_t(count) <= byteAvailables() / std::max<size_t>(minBytes, 1)) return count;
    failed_ = true;
    drop();
    return 0;
}

int Packet::id() const {
    int16_t id = 0;
    if (bytes_.size() >= sizeof id) std::memcpy(&id, bytes_.data(), sizeof id);
    return id;
}

void Packet::assign(std::string_view bytes) {
    bytes_.assign(bytes);
    position_ = 0;
    failed_ = false;
}
