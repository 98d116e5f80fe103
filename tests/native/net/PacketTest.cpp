/*
 * Checks the wire format from single fields up to the stream. Packet writes and reads fields,
 * FrameDecoder cuts a stream of bytes into packets, and PacketStream does so on a Transport. Much
 * of it is about bad input: a cut message, a false count or broken text must leave a packet that
 * can still be read without harm, while an impossible length or a reader who takes nothing ends
 * the whole stream.
 */
#include "native/net/Packet.h"

#include <gtest/gtest.h>

#include "native/net/FrameDecoder.h"
#include "native/net/PacketStream.h"

TEST(Packet, FieldsComeBackInOrder) {
    Packet packet = Packet::make(32716, -1, 4000000000u, "长剑 +7", int16_t(-2), uint8_t(200), 1.5f, "");
    // The chained message follows in the same bytes as a mark, its id and its fields, so one pass
    // of reading goes through both.
    packet.chain(Packet::make(28753, 1001087));

    EXPECT_EQ(packet.read_short(), 32716);
    EXPECT_EQ(packet.read_int(), -1);
    EXPECT_EQ(packet.read_uint(), 4000000000u);
    EXPECT_EQ(packet.read_string(), "长剑 +7");
    EXPECT_EQ(packet.read_short(), -2);
    EXPECT_EQ(packet.read_ubyte(), 200);
    EXPECT_EQ(packet.read_float(), 1.5f);
    EXPECT_EQ(packet.read_string(), "");
    EXPECT_EQ(packet.read_short(), MSG_CHAIN_MARK);
    EXPECT_EQ(packet.read_short(), 28753);
    EXPECT_EQ(packet.read_int(), 1001087);
    EXPECT_EQ(packet.byteAvailables(), 0u);
    EXPECT_FALSE(packet.failed());
}

TEST(Packet, LayoutOnTheWire) {
    using namespace std::string_view_literals;
    std::string stream;
    appendFrame(stream, Packet::make(0x7001, 2, "ab"));
    // The length 12 counts what follows it: 2 bytes of id, 4 of the number, 4 of the text's length
    // and 2 letters. Low bytes come first. The sv keeps the zeros, at which a plain C string would
    // end.
    EXPECT_EQ(stream, "\x0c\0\0\0\x01\x70\x02\0\0\0\x02\0\0\0ab"sv);
}

// The message: a text, then a list of pairs.
TEST(Packet, CutAtAnyByteEndsTheMessageOnly) {
    Packet whole = Packet::make(1, "name", 3, 1, 2, 3, 4, 5, 6);
    // The whole message has 38 bytes: 2 for the id, 8 for the name, 4 for the count and 24 for
    // three pairs. Each shorter length is tried, zero included.
    for (size_t size = 0; size <= whole.bytes().size(); ++size) {
        Packet cut;
        cut.assign(whole.bytes().substr(0, size));
        cut.read_short();
        cut.read_string();
        int rows = 0;
        // A row takes 8 bytes. With 37 of the 38 bytes only 23 follow the count of 3, so it
        // becomes 0 and not a single row is read.
        for (int n = cut.readCount(8); n > 0; --n, ++rows) {
            cut.read_int();
            cut.read_int();
        }
        bool complete = size == whole.bytes().size();
        EXPECT_EQ(cut.failed(), !complete) << size;
        EXPECT_EQ(rows, complete ? 3 : 0) << size;
        // This reads past the end of the complete message too, which is why failed() is looked at
        // before.
        EXPECT_EQ(cut.read_string(), "");
        EXPECT_EQ(cut.byteAvailables(), 0u);
    }
}

TEST(Packet, CountsAreHeldToWhatCanFollow) {
    struct {
        int count;
        int expected;
        bool failed;
    } cases[] = {{2, 2, false}, {3, 0, true}, {INT32_MAX, 0, true}, {-1, 0, false}, {INT32_MIN, 0, false}};
    for (const auto &each : cases) {
        // A scratch packet starts with its first field, without an id. Behind the count lie five
        // numbers, 20 bytes: enough for two rows of 8, not for three. A negative count means no
        // rows and is no failure.
        Packet packet = Packet::scratch(each.count, 1, 2, 3, 4, 5);
        EXPECT_EQ(packet.readCount(8), each.expected) << each.count;
        EXPECT_EQ(packet.failed(), each.failed) << each.count;
    }
}

// Each byte that belongs to no valid character becomes one question mark, so half a surrogate pair
// gives three. Reading goes on right behind it: the character after a cut one stays whole.
TEST(Packet, TextIsAlwaysValidUtf8) {
    struct {
        const char *sent, *read;
    } cases[] = {
        {"长剑 +7 \xf0\x9f\x98\x80", "长剑 +7 \xf0\x9f\x98\x80"},
        {"a\xff", "a?"},
        {"\xe4"
         "中",
         "?中"},                       // cut short
        {"\xc0\xaf", "??"},            // overlong
        {"\xed\xa0\x80", "???"},       // half a surrogate pair
        {"\xf4\x90\x80\x80", "????"},  // beyond the last character
    };
    for (const auto &each : cases) EXPECT_EQ(Packet::scratch(each.sent).read_string(), each.read);
}

TEST(FrameDecoder, PacketsDoNotDependOnHowTheBytesArrive) {
    std::string stream;
    for (int i = 0; i < 40; ++i) appendFrame(stream, Packet::make(i, std::string(size_t(i * 7), 'x')));

    // Single bytes cut even the length apart. A piece of 64 holds the first three packets, of 10,
    // 17 and 24 bytes, and a part of the fourth; the last packet, 283 bytes long, is spread over
    // several pieces.
    for (size_t piece : {size_t(1), size_t(5), size_t(64), stream.size()}) {
        FrameDecoder decoder;
        Packet packet;
        int received = 0;
        for (size_t at = 0; at < stream.size(); at += piece) {
            decoder.feed(std::string_view(stream).substr(at, piece));
            for (; decoder.next(packet); ++received) {
                EXPECT_EQ(packet.read_short(), received);
                EXPECT_EQ(packet.read_string().size(), size_t(received * 7));
            }
        }
        EXPECT_EQ(received, 40) << piece;
        EXPECT_FALSE(decoder.broken());
    }
}

TEST(FrameDecoder, AnImpossibleLengthEndsTheStreamBehindTheGoodPackets) {
    // 0 and 1 are too short for the two bytes of an id, the other two lengths are above the
    // maximum.
    for (uint32_t length : {0u, 1u, FrameDecoder::MAX_PACKET + 1, UINT32_MAX}) {
        std::string stream;
        appendFrame(stream, Packet(7));
        stream.append(reinterpret_cast<char *>(&length), 4);
        stream.append("rest");

        FrameDecoder decoder;
        Packet packet;
        decoder.feed(stream);
        // The packet before the bad length is still delivered; the decoder counts as broken only
        // when it comes to that length.
        EXPECT_TRUE(decoder.next(packet));
        EXPECT_EQ(packet.read_short(), 7);
        EXPECT_FALSE(decoder.next(packet));
        EXPECT_TRUE(decoder.broken()) << length;
    }
}

TEST(PacketStream, GivesUpWhoReadsNothing) {
    // A peer that takes no byte and repeats its request at each reading, since read() leaves the
    // text as it is.
    struct Deaf : Transport {
        State state() override { return State::Open; }
        size_t write(std::string_view) override { return 0; }
        size_t read(char *buffer, size_t size) override { return request.copy(buffer, size); }
        void endWriting() override {}

        std::string request;
    };
    auto deaf = std::make_unique<Deaf>();
    appendFrame(deaf->request, Packet(7));
    PacketStream stream(std::move(deaf));
    const Packet packet = Packet::make(7, std::string(30'000, 'x'));
    Packet request;
    // A hundred packets of 30,010 bytes, some 3 million in all, may wait; twice as many end the
    // connection.
    for (int i = 0; i < 100; ++i) stream.send(packet);
    stream.pump();
    EXPECT_EQ(stream.state(), Transport::State::Open);  // a long greeting on a slow line
    EXPECT_TRUE(stream.next(request));
    for (int i = 0; i < 100; ++i) stream.send(packet);
    EXPECT_EQ(stream.state(), Transport::State::Lost);
    EXPECT_FALSE(stream.next(request));  // however much it goes on asking
}
