// Changes an episode as a faulty or hostile server would. Random bytes mostly just cut a message off; these changes
// keep its form, and put absurd values into it.
#pragma once

#include <algorithm>
#include <climits>
#include <cstring>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Random.h"
#include "native/net/AlertCodes.h"
#include "native/net/Packet.h"
#include "native/net/Protocol.h"
#include "tour/Episode.h"

// Comes with libFuzzer: changes the bytes in place, may let them grow up to maxSize, and returns
// their new number.
extern "C" size_t LLVMFuzzerMutate(uint8_t *data, size_t size, size_t maxSize);

// The seed decides all choices made here; only changeBytes() leaves its changes to libFuzzer.
class Mutator {
public:
    explicit Mutator(unsigned seed) : random_(seed) {}

    // Entering the world takes long. So a short episode is played several times, and many messages are changed at once.
    void change(Episode &episode) {
        constexpr size_t ENOUGH_STEPS = 80;
        auto &steps = episode.steps;
        // Walks over a copy, since inserting into steps would invalidate its own iterators. An
        // episode of 30 steps becomes one of 60, as 90 would be too many; one of 41 stays as it
        // is.
        for (const auto once = steps; !once.empty() && steps.size() + once.size() <= ENOUGH_STEPS;)
            steps.insert(steps.end(), once.begin(), once.end());
        // An empty episode always gets messages here, from one to eight. The lines below rely on
        // it, as they draw from steps.
        if (steps.empty() || oneIn(2))
            for (size_t left = 1 + below(8); left > 0; --left)
                insert(episode, {Episode::Step::Message, std::string(madeUpMessage().bytes())});
        // Drawn once for the episode: 1 changes every message, 6 about one in six.
        int rarity = random_.between(1, 6);
        for (Episode::Step &step : steps)
            if (step.kind == Episode::Step::Message && oneIn(rarity)) changeMessage(step.bytes);
        if (oneIn(3)) insert(episode, steps[below(steps.size())]);
        if (oneIn(3)) insert(episode, anyTap());
        if (oneIn(3)) std::swap(steps[below(steps.size())], steps[below(steps.size())]);
        if (oneIn(3)) steps.erase(steps.begin() + below(steps.size()));
    }

    // A run of the other's steps comes in: messages meet windows that did not ask for them.
    void cross(Episode &episode, const Episode &other) {
        constexpr size_t LONGEST_RUN = 8;
        // The run ends with the other episode at the latest: from step 5 of 10 it takes 5, not 8.
        size_t first = below(other.steps.size()), count = std::min(LONGEST_RUN, other.steps.size() - first);
        auto run = other.steps.begin() + first;
        episode.steps.insert(episode.steps.begin() + below(episode.steps.size() + 1), run, run + count);
    }

private:
    // A message begins with its id; a text in it begins with its length, which is as large as an
    // int.
    static constexpr size_t ID_SIZE = 2, INT_SIZE = 4;
    // Both ends of int are among them, where adding one or multiplying overflows.
    static constexpr int NUMBERS[]{0,     -1,     1,       2,       7,           8,          100,        1001,   10001,
                                   65536, 999999, -999999, INT_MAX, INT_MAX - 1, 2000000000, 1000000000, INT_MIN};
    // Stand in for a number inside a text: none at all, too large for 32 bits, at the ends of 64,
    // a fraction, or no number.
    static constexpr const char *WORDS[]{
        "",     "4294967296", "9223372036854775807", "-9223372036854775808", "1e300", "0.5", "nan", "{}", "\"x\"",
        "%s%n", "字"};

    static constexpr const char *TEXTS[]{"1", "1,2,3,4,5,6,7,8", "1,2;3,4", "{1,2,3,4}", "{{1,2,3},{4,5,6}}"};

    // Where the characters of a text lie in a message. The length lies in the INT_SIZE bytes
    // before begin and is not counted in size.
    struct Span {
        size_t begin, size;
    };

    // From 0 to count - 1, so count must be at least 1.
    size_t below(size_t count) { return size_t(random_.between(0, int(count) - 1)); }
    bool oneIn(int count) { return random_.between(1, count) == 1; }
    int anyNumber() { return NUMBERS[below(std::size(NUMBERS))]; }

    void insert(Episode &episode, Episode::Step step) {
        // One more than there are steps, so that the new one can also come last.
        episode.steps.insert(episode.steps.begin() + below(episode.steps.size() + 1), std::move(step));
    }

    Episode::Step anyTap() {
        Packet point = Packet::make(0, int16_t(below(960)), int16_t(below(640)));
        // A tap has no id, so that of the packet is cut off. The casts above make each coordinate
        // a short, as the reader expects.
        return {Episode::Step::Tap, std::string(point.bytes().substr(ID_SIZE))};
    }

    // For the handlers of what the local server never sends.
    Packet madeUpMessage() {
        // The list of messages is included twice, and each time another macro picks the ids for
        // one table.
        static constexpr int MESSAGES[]{
#define MESSAGE(name, id) id,
#include "native/net/Protocol.def"
        };
        static constexpr int SCRIPT_MESSAGES[]{
#define SCRIPT_MESSAGE(name, id) id,
#include "native/net/Protocol.def"
        };
        constexpr int FIRST_CODE = 100000, LAST_CODE = 100160, MOST_FIELDS = 40;
        const char *text = TEXTS[below(std::size(TEXTS))];
        // A third are alerts; half of the remaining two thirds are script messages, so each of the
        // three kinds comes equally often.
        if (oneIn(3))
            return Packet::make(NetProtocol::cNotifyAlert, random_.between(FIRST_CODE, LAST_CODE), ALERT_DATA_SUBTYPE,
                                text);
        if (oneIn(2))
            return Packet::make(NetProtocol::cResScript2Client, SCRIPT_MESSAGES[below(std::size(SCRIPT_MESSAGES))],
                                anyNumber(), anyNumber(), text);
        Packet packet(MESSAGES[below(std::size(MESSAGES))]);
        for (int i = 0; i < MOST_FIELDS; ++i) packet.write_int(oneIn(3) ? anyNumber() : 0);  // 0 is also an empty text
        return packet;
    }

    // A length and so many bytes without a control character are taken for a text.
    static std::optional<Span> textAt(const std::string &message, size_t at) {
        uint32_t size = 0;
        // Copied, because a field may lie at any address. The caller makes sure that four bytes
        // are there, which also keeps the subtraction below from wrapping.
        std::memcpy(&size, &message[at], INT_SIZE);
        if (size == 0 || size > message.size() - at - INT_SIZE) return {};
        std::string_view text = std::string_view(message).substr(at + INT_SIZE, size);
        // Small numbers betray themselves by their zero bytes. Unsigned, so that the bytes of
        // UTF-8 beyond 127 pass as text.
        if (std::ranges::any_of(text, [](uint8_t c) { return c < '\t'; })) return {};
        return Span{at + INT_SIZE, size};
    }

    void changeMessage(std::string &message) {
        if (oneIn(12)) return changeBytes(message);
        std::vector<Span> texts;
        std::vector<size_t> numbers;
        size_t first = ID_SIZE + (oneIn(8) ? below(INT_SIZE) : 0);  // behind a short or a byte, all lie shifted
        // Take an id, the number 5 and the text abc, 13 bytes in all. At 2, five bytes would fit,
        // but the first is a 3, so it is a number. At 6 stands the length 3 and the text begins at
        // 10; the next field would be at 13, the end.
        for (size_t at = first; at + INT_SIZE <= message.size(); at += INT_SIZE) {
            if (std::optional<Span> text = textAt(message, at)) {
                texts.push_back(*text);
                at += text->size;
            } else {
                numbers.push_back(at);
            }
        }
        // With both kinds present, two times in three a text is changed.
        if (!texts.empty() && (numbers.empty() || !oneIn(3))) return changeText(message, texts[below(texts.size())]);
        // Half the time one or two numbers change, otherwise up to half of them: of ten, one to
        // five. One place may be drawn twice.
        for (size_t left = numbers.empty() ? 0 : 1 + below(oneIn(2) ? 2 : numbers.size() / 2); left > 0; --left) {
            int number = anyNumber();
            std::memcpy(&message[numbers[below(numbers.size())]], &number, INT_SIZE);
        }
    }

    void changeText(std::string &message, Span span) {
        std::string text = message.substr(span.begin, span.size);
        if (oneIn(8)) {
            // Drops at least one character; textAt() finds no empty texts, so there is one to
            // drop.
            text.resize(below(text.size()));
        } else if (oneIn(8)) {
            changeBytes(text);
        } else {
            text = withOtherNumbers(text);
        }
        // Replaces the length together with the text, or all fields behind it would be misread. If
        // abc at 10 becomes ab, the seven bytes from 6 on give way to six.
        message.replace(span.begin - INT_SIZE, INT_SIZE + span.size, Packet::make(0, text).bytes().substr(ID_SIZE));
    }

    std::string withOtherNumbers(std::string text) {
        constexpr const char *DIGITS = "0123456789";
        int rarity = random_.between(1, 5);
        // In 1,20;3 the 20 stands at 2. If it becomes nan, the search goes on at 5, behind the new
        // word, so that its own digits are not changed again. A minus is not part of a number: -5
        // can become --1.
        for (size_t at = 0; (at = text.find_first_of(DIGITS, at)) != text.npos;) {
            // Digits that reach the end of the text give npos, which is cut to the size.
            size_t size = std::min(text.find_first_not_of(DIGITS, at), text.size()) - at;
            std::string word = text.substr(at, size);
            if (oneIn(rarity)) word = oneIn(5) ? WORDS[below(std::size(WORDS))] : std::to_string(anyNumber());
            text.replace(at, size, word);
            at += word.size();
        }
        return text;
    }

    static void changeBytes(std::string &bytes) {
        constexpr size_t GROWTH = 32;
        size_t size = bytes.size();
        // Makes room for growth first; the second resize keeps just what libFuzzer used.
        bytes.resize(size + GROWTH);
        bytes.resize(LLVMFuzzerMutate(reinterpret_cast<uint8_t *>(bytes.data()), size, bytes.size()));
    }

    engine::Random random_;
};
