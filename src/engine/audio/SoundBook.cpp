/*
 * Turns the recipes into stereo samples. An effect and a tune take the same path: the file's name
 * picks a recipe, its notes are built, a Track of the right length is made, the notes are added
 * and the Track is finished. A tune has a Score for each voice, which reads its whole text while
 * it is constructed. Nothing is kept between calls, so asking twice renders twice.
 */
#include "engine/audio/SoundBook.h"

#include <filesystem>

#include "engine/audio/Track.h"
#include "engine/core/Log.h"

namespace engine {

namespace {

constexpr float EFFECT_LOUDNESS = 0.11f, TUNE_LOUDNESS = 0.03f;

Timbre timbreOf(const Json &json) {
    static const std::map<std::string, Timbre> NAMES = {
        {"sine", Timbre::Sine},   {"bell", Timbre::Bell},   {"pluck", Timbre::Pluck},
        {"flute", Timbre::Flute}, {"pad", Timbre::Pad},     {"voice", Timbre::Voice},
        {"growl", Timbre::Growl}, {"noise", Timbre::Noise}, {"drum", Timbre::Drum},
    };
    auto found = NAMES.find(json.text());
    if (found != NAMES.end()) return found->second;
    logError("Sounds: no timbre \"%s\"", json.text().c_str());
    return Timbre::Sine;
}

// Also reads a tune's voice, as the pattern for its notes. Pan is not read here: Score sets it
// itself, and the notes of an effect stay in the middle.
Note readNote(const Json &json) {
    Note note;
    note.timbre = timbreOf(json["timbre"]);
    note.start = float(json["start"].number());
    note.length = float(json["length"].number(note.length));
    note.attack = float(json["attack"].number(note.attack));
    note.level = float(json["level"].number(1));
    // "hz" is a list or one number. [1400, 900] glides from 1400 to 900; of a longer list only the
    // first and last count.
    auto hz = json["hz"].items();
    note.fromHz = float(hz.empty() ? json["hz"].number(440) : hz.front().number(440));
    note.toHz = hz.empty() ? note.fromHz : float(hz.back().number(440));
    return note;
}

// One voice of a tune as it is read: where the next note goes, and what it sounds like.
class Score {
public:
    Score(const Json &tune, const Json &voice) : bars_(tune["bars"]), unit_(float(tune["unit"].number(0.4))) {
        sound_ = readNote(voice);
        sound_.pan = float(voice["pan"].number());
        // Read again with 0 for a missing length, since sound_ already holds the default of 0.3
        // and can't tell whether one was given.
        fixedLength_ = float(voice["length"].number());
        key_ = int(tune["key"].integer(60) + 12 * voice["octave"].integer());
        // Comes last, because addNote needs the sound, the fixed length and the key.
        read(voice["notes"].text());
    }

    const std::vector<Note> &notes() const { return notes_; }
    // Made from whole units, rests included, so voices of equally many units have exactly equal
    // lengths and tune may compare them with !=.
    float length() const { return float(units_) * unit_; }

private:
    void read(const std::string &text, bool inBar = false) {
        std::istringstream words(text);
        for (std::string word; words >> word;) {
            if (word == "|") continue;
            Json bar = bars_[word];
            // Bars open one level deep only, so a bar that names itself can't recurse without end.
            // Inside a bar its name is refused as a note.
            if (bar.exists() && !inBar) {
                read(bar.text(), true);
            } else {
                addNote(word);
            }
        }
    }

    void addNote(const std::string &word) {
        static constexpr int STEPS[] = {0, 2, 4, 5, 7, 9, 11};
        size_t colon = word.find(':');
        // "5:3" lasts three units and "5" one. Text that is no number gives 0 and is refused
        // below.
        int units = colon == std::string::npos ? 1 : std::atoi(word.c_str() + colon + 1);
        int degree = word[0] - '0';
        if (degree < 0 || degree > 7 || units < 1) {
            logError("Sounds: no note \"%s\"", word.c_str());
            return;
        }
        if (degree > 0) {
            auto octaves = std::count(word.begin(), word.end(), '\'') - std::count(word.begin(), word.end(), ',');
            Note note = sound_;
            // 69 is the MIDI number of 440 Hz. In key 60, "5'" is 60 + 7 + 12 = 79, about 784 Hz.
            note.fromHz = note.toHz = 440 * std::exp2(float(key_ + STEPS[degree - 1] + 12 * octaves - 69) / 12);
            // No player is quite on the beat.
            note.start = float(units_) * unit_ + 0.003f * float(notes_.size() * 7 % 5);
            // The attack is added so that a note still sounds while the next one rises.
            note.length = fixedLength_ > 0 ? fixedLength_ : float(units) * unit_ + note.attack;
            note.level *= units_ % 8 == 0 ? 1 : units_ % 2 == 0 ? 0.85f : 0.7f;  // the bar's pulse
            notes_.push_back(note);
        }
        // Rests move the place on too; a refused word doesn't, which leaves its voice short.
        units_ += units;
    }

    Json bars_;
    float unit_, fixedLength_;
    Note sound_;
    int key_, units_ = 0;
    std::vector<Note> notes_;
};

}  // namespace

Json SoundBook::recipe(const char *kind, std::string_view file) const {
    std::string name = std::filesystem::path(file).stem().string();
    auto recipes = recipes_[kind].entries();
    // Also keeps the remainder below from dividing by zero.
    if (recipes.empty()) return {};
    for (const auto &[title, recipe] : recipes) {
        if (title == name) return recipe;
        for (const Json &alias : recipe["files"].items())
            if (alias.text() == name) return recipe;
    }
    logWarning("Sounds: no recipe for %s", name.c_str());
    unsigned sum = 0;
    // The sum depends on the name alone: "ab" gives 97 * 31 + 98 = 3105, entry 5 of 10. Adding a
    // recipe can change the choice.
    for (char c : name) sum = sum * 31 + uint8_t(c);
    return recipes[sum % recipes.size()].second;
}

std::vector<int16_t> SoundBook::effect(std::string_view file) const {
    Json recipe = this->recipe("effects", file);
    std::vector<Note> notes;
    float end = 0;
    for (const Json &item : recipe["notes"].items()) {
        notes.push_back(readNote(item));
        end = std::max(end, notes.back().start + notes.back().length);
    }
    float hall = float(recipe["hall"].number(0.1));
    // The Track needs its length before any note is added. The extra time lets echoes die away,
    // longer for a strong hall.
    Track track(end + (hall > 0.15f ? 0.6f : 0.15f), false);
    for (const Note &note : notes) track.add(note);
    track.finish(hall, EFFECT_LOUDNESS * float(recipe["level"].number(1)));
    return track.samples();
}

std::vector<int16_t> SoundBook::tune(std::string_view file) const {
    Json recipe = this->recipe("tunes", file);
    std::vector<Score> scores;
    float length = 0;
    for (const Json &voice : recipe["voices"].items()) {
        scores.emplace_back(recipe, voice);
        length = std::max(length, scores.back().length());
    }
    for (const Score &score : scores)
        if (score.length() != length)
            logError("Sounds: a voice of %s lasts %g of %g seconds", std::string(file).c_str(), score.length(), length);
    // The longest voice sets the length. A shorter one is reported but still played.
    Track track(length, true);
    for (const Score &score : scores)
        for (const Note &note : score.notes()) track.add(note);
    track.finish(float(recipe["hall"].number(0.3)), TUNE_LOUDNESS);
    return track.samples();
}

}  // namespace engine
