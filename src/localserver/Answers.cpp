/*
 * Finds who answers a word: the row with the longest fitting stem, else the first word family that
 * accepts it, else only the log. The helpers below read numbers and texts out of words, with a
 * fallback for what is absent.
 */
#include "localserver/Answers.h"

#include "engine/core/Decimal.h"
#include "engine/core/Log.h"
#include "localserver/WordFamilies.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

// Whether `word` is `stem`, alone or with a "_" or a number behind it.
bool hasStem(std::string_view word, std::string_view stem) {
    if (!word.starts_with(stem)) return false;
    if (word.size() == stem.size()) return true;
    const char next = word[stem.size()];
    return next == '_' || (next >= '0' && next <= '9');
}

// The family gets the part before the first "_" and the number behind it, or NO_NUMBER; any_of
// stops at the first that accepts.
bool answerAsFamily(NetProtocol::Message request, Player &player, std::string_view word) {
    const int number = numberIn(word, 1, WordFamily::NO_NUMBER);
    return std::ranges::any_of(WordFamilies::all(), [&](const WordFamily &family) {
        return family.request == request && family.answer(player, word.substr(0, word.find('_')), number);
    });
}

}  // namespace

bool answerWord(NetProtocol::Message request, Player &player, uint32_t partner, const std::string &word) {
    const WordAnswer *longest = nullptr;
    for (const WordAnswer &row : WordAnswers::all()) {
        bool fits = row.request == request && hasStem(word, row.word);
        // Of rows with equally long words the earlier one stays.
        if (fits && (!longest || row.word.size() > longest->word.size())) longest = &row;
    }
    if (!longest) {
        if (answerAsFamily(request, player, word)) return true;
        unanswered("the word \"" + word + "\" of " + NetProtocol::name(request));
        return false;
    }
    std::string rest = word.substr(longest->word.size());
    longest->answer(player, partner, rest.starts_with('_') ? rest.substr(1) : rest);
    return true;
}

void unanswered(const std::string &what) {
    engine::logError("server: no answer to %s", what.c_str());
}

// Each step cuts one part off the front: number 2 of "a_3_7" is 7, number 3 the fallback.
int numberIn(std::string_view rest, size_t i, int fallback) {
    for (; i > 0; --i) {
        size_t end = rest.find('_');
        if (end == std::string_view::npos) return fallback;
        rest.remove_prefix(end + 1);
    }
    return numberAt({std::string(rest.substr(0, rest.find('_')))}, 0, fallback);
}

int numberAt(const Words &words, size_t i, int fallback) {
    if (i >= words.size()) return fallback;
    // Clamped while still a double, since converting a number beyond int is undefined: 3000000000
    // becomes 2147483647. What isn't a number gives the fallback.
    return int(std::clamp<double>(engine::readDecimal(words[i]).value_or(fallback), INT32_MIN, INT32_MAX));
}

std::string textAt(const Words &words, size_t i, std::string_view fallback) {
    return i < words.size() ? words[i] : std::string(fallback);
}

}  // namespace localserver
