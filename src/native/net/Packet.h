// One message of the game connection: typed fields, written and read strictly in order.
//
// Writing (the field's C++ type chooses the field's wire type, see put()):
//     c_send_ar(Packet::make(NetProtocol::cReqWalk, direction, x, y));
//     Packet list(NetProtocol::cNotLoadShortcut);
//     list.write_int(count);
//     for (...) list.write_int(cut.cut_id).write_int(cut.type).write_int(cut.param);
//
// Reading: a handler gets the packet just past the id and reads every field, also those that it ignores, because the
// next message of the packet stands behind them. Reading never goes past the end: from the first field that is not
// there, everything yields 0 or "", failed() is true and the packet is empty. So read all, then look once:
//     for (int n = in.readCount(8); n > 0; --n) list.push_back({in.read_int(), in.read_int()});
//     if (in.failed()) return;
//
// A packet made by hand begins with its id, which read_short() yields. Native calls that read their values from a
// packet get one of id 0: Packet::scratch(skill, x, y).
//
// On the wire: little endian; int and uint 4 bytes, short 2, ubyte 1, float 4 (IEEE); a string is its length in bytes
// as an int, then UTF-8 without an end mark.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

class Packet {
public:
    explicit Packet(int id = 0) { write_short(int16_t(id)); }

    // A message with these fields.
    template <class... Fields>
    static Packet make(int id, const Fields &...fields) {
        Packet packet(id);
        (packet.put(fields), ...);
        return packet;
    }
    // The same for a native call: read position past the id.
    template <class... Fields>
    static Packet scratch(const Fields &...fields) {
        Packet packet = make(0, fields...);
        packet.read_short();
        return packet;
    }

    // --- writing, one field each
    Packet &write_int(int32_t value) { return append(&value, sizeof value); }
    Packet &write_uint(uint32_t value) { return append(&value, sizeof value); }
    Packet &write_short(int16_t value) { return append(&value, sizeof value); }
    Packet &write_ubyte(uint8_t value) { return append(&value, sizeof value); }
    Packet &write_float(float value) { return append(&value, sizeof value); }
    Packet &write_string(std::string_view text);

    // A field of the type that the value has; int for bool and enumerations.
    Packet &put(int value) { return write_int(value); }
    Packet &put(unsigned value) { return write_uint(value); }
    Packet &put(int16_t value) { return write_short(value); }
    Packet &put(uint8_t value) { return write_ubyte(value); }
    Packet &put(float value) { return write_float(value); }
    Packet &put(std::string_view text) { return write_string(text); }

    // Puts another message behind this one, into the same packet. It has to hold one already.
    Packet &chain(const Packet &next);

    // --- reading, one field each
    int32_t read_int() { return take<int32_t>(); }
    uint32_t read_uint() { return take<uint32_t>(); }
    int16_t read_short() { return take<int16_t>(); }
    uint8_t read_ubyte() { return take<uint8_t>(); }
    float read_float() { return take<float>(); }
    std::string read_string();  // always valid UTF-8: what is not becomes "?"

    // An int that says how many entries follow, each of at least `minBytes` bytes. A count below 0 gives 0; one that
    // cannot fit in the rest gives 0 and fails the packet. Every "n times" loop takes its n from here.
    int readCount(size_t minBytes);

    size_t byteAvailables() const { return bytes_.size() - position_; }  // not yet read
    bool failed() const { return failed_; }

    // --- for the connection
    int id() const;                                    // wherever the read position is
    std::string_view bytes() const { return bytes_; }  // the id and all fields
    void assign(std::string_view bytes);               // becomes a received packet, read position at the id
    void drop() { position_ = bytes_.size(); }         // nothing is left to read

private:
    Packet &append(const void *value, size_t size);
    bool copy(void *into, size_t size);
    template <class T>
    T take() {
        T value{};
        copy(&value, sizeof value);
        return value;
    }

    std::string bytes_;
    size_t position_ = 0;
    bool failed_ = false;
};

// Stands between two messages of one packet, in front of the second one's id.
constexpr int16_t MSG_CHAIN_MARK = 771;
