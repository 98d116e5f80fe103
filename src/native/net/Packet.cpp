/*
 * Builds and reads packets as one string of bytes with a read position. Writing appends at the
 * end; reading goes through copy() or read_string(), which check the rest before they move the
 * position. A field that does not fit sets failed_ and drops the rest, and the flag stays until
 * assign() puts in new bytes.
 */
#include "native/net/Packet.h"

#include <algorithm>
#include <bit>
#include <cstring>

#include "engine/core/Utf8.h"

static_assert(std::endian::native == std::endian::little, "fields are copied as they lie in memory");

namespace {

// Each byte that belongs to no character becomes "?".
std::string validText(std::string_view text) {
    std::string valid;
    valid.reserve(text.size());
    while (!text.empty()) {
        std::string_view rest = text;
        engine::utf8::next(rest);
        size_t length = text.size() - rest.size();
        // A step of a single byte from 0x80 up is no character: the byte 0xFF between two letters
        // becomes one "?".
        bool isCharacter = length > 1 || uint8_t(text[0]) < 0x80;
        valid.append(isCharacter ? text.substr(0, length) : "?");
        text = rest;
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
    // A negative length on the wire reads as a huge unsigned one and fails here.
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
    // Dividing avoids the overflow that count * minBytes could have. With 20 bytes left and
    // entries of 8, a count of 2 passes and 3 fails.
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
