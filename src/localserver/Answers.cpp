#include "localserver/Answers.h"

#include "engine/core/Decimal.h"

namespace localserver {

bool answerWord(NetProtocol::Message request, Player &player, uint32_t partner, const std::string &word) {
    const WordAnswer *answer = WordAnswers::find([&](const WordAnswer &row) {
        bool whole = word == row.word, begins = word.rfind(std::string(row.word) + "_", 0) == 0;
        return row.request == request && (whole || begins);
    });
    if (!answer) return false;
    answer->answer(player, partner, word.size() > answer->word.size() ? word.substr(answer->word.size() + 1) : "");
    return true;
}

int numberAt(const Words &words, size_t i, int fallback) {
    return i < words.size() ? int(engine::readDecimal(words[i]).value_or(fallback)) : fallback;
}

std::string textAt(const Words &words, size_t i, std::string_view fallback) {
    return i < words.size() ? words[i] : std::string(fallback);
}

}  // namespace localserver
