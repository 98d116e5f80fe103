// Small tools for the delimited and mixed texts that messages, tables and chats are made of.
#pragma once

#include <deque>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace resmng {

// The pieces between separators; two in a row give an empty piece. Without a separator: the text alone.
std::vector<std::string> split(std::string_view text, std::string_view separator);

// A delimited text to read fields from. A field that is missing or no number gives the fallback, so nothing is ever out
// of range. Negative indexes count from the end: where a player's name, which may hold the separator, stands first, the
// numbers are taken from the right.
class Fields {
public:
    Fields() = default;  // none
    Fields(std::string_view text, std::string_view separator) : pieces_(split(text, separator)) {}

    int count() const { return int(pieces_.size()); }
    const std::string &text(int index) const;  // "" when there is none
    int num(int index, int fallback = 0) const;
    int64_t big(int index, int64_t fallback = 0) const;
    double real(int index, double fallback = 0) const;
    auto begin() const { return pieces_.begin(); }
    auto end() const { return pieces_.end(); }

protected:
    std::vector<std::string> pieces_;
};

// "a=1,b=2" as a table. Entries without the pair separator are left out.
std::map<std::string, std::string> split1dDic(std::string_view text, std::string_view entries, std::string_view pair);
// The same with numbers as keys; entries whose key is no number are left out.
std::map<int, std::string> splitNumberDic(std::string_view text, std::string_view entries, std::string_view pair);

// The whole number that a text holds; a fraction is cut off, anything else is the fallback.
int toNumber(std::string_view text, int fallback = 0);

struct CharacterCount {
    int all = 0, single = 0, multi = 0;  // single-byte and multi-byte ones
};
CharacterCount count(std::string_view text);
int width(std::string_view text);                               // 2 for a multi-byte character, 1 for any other
std::vector<std::string> stringToArray(std::string_view text);  // its characters
// The leading characters whose width stays below the limit; the whole text when it never reaches it.
std::string subByWidth(std::string_view text, int limit);

double numberRound(double value, int decimals);
// The k-th decimal digit from the right, counted from 1: reward rows pack their states so.
int getBitValue(int64_t number, int digit);
// "gain 5" or "loss 5" by the amount's sign; "" for 0.
std::string genMsg(std::string_view gain, std::string_view loss, int64_t amount);

// A double-ended queue whose pops give a fallback when it is empty.
template <class T>
class Queue {
public:
    void pushFront(T value) { values_.push_front(std::move(value)); }
    void pushBack(T value) { values_.push_back(std::move(value)); }
    T popFront() {
        if (values_.empty()) return {};
        T value = std::move(values_.front());
        values_.pop_front();
        return value;
    }
    T popBack() {
        if (values_.empty()) return {};
        T value = std::move(values_.back());
        values_.pop_back();
        return value;
    }
    int getSize() const { return int(values_.size()); }
    bool empty() const { return values_.empty(); }
    const T &front() const { return values_.front(); }
    const T &back() const { return values_.back(); }
    auto begin() const { return values_.begin(); }
    auto end() const { return values_.end(); }
    auto rbegin() const { return values_.rbegin(); }
    auto rend() const { return values_.rend(); }
    void clear() { values_.clear(); }

private:
    std::deque<T> values_;
};

}  // namespace resmng
