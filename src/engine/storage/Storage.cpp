/*
 * Keeps texts by key in one SQLite table, and numbers as decimal text in the same place. Reads and
 * writes all go through Database::run, which executes a statement and, if the file proves damaged,
 * sets it aside, starts a new one and tries once more. Errors are logged, not returned: a failed
 * read looks like a missing key and gives the fallback. When no file can be opened, a database in
 * memory takes its place.
 */
#include "engine/storage/Storage.h"

#include <sqlite3.h>

#include <cmath>
#include <utility>

#include "engine/core/Decimal.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

namespace engine {

namespace fs = std::filesystem;

class Storage::Database {
public:
    explicit Database(fs::path file) : file_(std::move(file)) { start(); }
    ~Database() { sqlite3_close(handle_); }

    // Runs one statement and returns the first column of its first row. A damaged file is set aside on the way.
    std::optional<std::string> run(const char *sql, std::initializer_list<std::string_view> arguments) {
        std::optional<std::string> result;
        int code = execute(sql, arguments, result);
        if (isDamage(code)) {
            setAside();
            start();
            // The second try meets a fresh database: a write is stored there, while a read finds
            // nothing.
            code = execute(sql, arguments, result);
        }
        if (code != SQLITE_OK) logError("Storage %s: %s", name().c_str(), sqlite3_errstr(code));
        return result;
    }

private:
    static bool isDamage(int code) { return code == SQLITE_CORRUPT || code == SQLITE_NOTADB; }

    std::string name() const { return file_.filename().string(); }

    void start() {
        int code = open();
        if (isDamage(code)) {
            setAside();
            code = open();
        }
        if (code == SQLITE_OK) return;
        logError("Storage %s: %s. What is stored lasts until the program ends", name().c_str(), sqlite3_errstr(code));
        // An empty path makes open choose the memory. The log line has to come first, as it takes
        // the name from this path.
        file_.clear();
        open();
    }

    // The write-ahead log makes a write cheap (no waiting for the disk) and whole (a kill or a power cut leaves
    // either the old or the new value).
    int open() {
        sqlite3_close(std::exchange(handle_, nullptr));
        std::string path = file_.empty() ? ":memory:" : file_.string();
        int code = sqlite3_open(path.c_str(), &handle_);
        if (code != SQLITE_OK) return code;
        sqlite3_busy_timeout(handle_, 1000);
        std::optional<std::string> answer;
        // The check must stay last: each statement that returns a row overwrites the answer, and
        // only the check's is compared below.
        for (const char *sql : {"PRAGMA journal_mode = WAL", "PRAGMA synchronous = NORMAL",
                                "CREATE TABLE IF NOT EXISTS items (key TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID",
                                "PRAGMA quick_check(1)"}) {
            code = execute(sql, {}, answer);
            if (code != SQLITE_OK) return code;
        }
        // Findings of the check come as rows, not as an error code, so they are turned into one
        // that start treats as damage.
        return answer == "ok" ? SQLITE_OK : SQLITE_CORRUPT;
    }

    void setAside() {
        sqlite3_close(std::exchange(handle_, nullptr));
        std::error_code ignored;
        fs::path aside = Files::setAside(file_);
        // These belong to the old file. Left behind, they would lie beside the new database of the
        // same name.
        for (const char *suffix : {"-wal", "-shm"}) fs::remove(fs::path(file_) += suffix, ignored);
        logError("Storage %s is damaged; set aside as %s", name().c_str(), aside.filename().c_str());
    }

    int execute(const char *sql, std::initializer_list<std::string_view> arguments,
                std::optional<std::string> &result) {
        sqlite3_stmt *statement = nullptr;
        int code = sqlite3_prepare_v2(handle_, sql, -1, &statement, nullptr);
        if (code != SQLITE_OK) return code;
        int index = 0;
        for (std::string_view argument : arguments)
            sqlite3_bind_text(statement, ++index, argument.data(), int(argument.size()), SQLITE_STATIC);
        // One step is enough: it carries out a write completely, and of a query only the first row
        // is wanted.
        if (sqlite3_step(statement) == SQLITE_ROW) {
            auto text = reinterpret_cast<const char *>(sqlite3_column_text(statement, 0));
            // The length is passed along so that a text with zero bytes inside comes back whole. A
            // NULL becomes an empty text, not a missing one.
            result.emplace(text ? text : "", sqlite3_column_bytes(statement, 0));
        }
        // Also returns the error of a failed step, which is why the step's own code isn't kept.
        return sqlite3_finalize(statement);
    }

    fs::path file_;
    sqlite3 *handle_ = nullptr;
};

Storage::Storage(fs::path file) : database_(std::make_unique<Database>(std::move(file))) {}
Storage::~Storage() = default;

std::optional<std::string> Storage::get(std::string_view key) const {
    return database_->run("SELECT value FROM items WHERE key = ?", {key});
}

std::string Storage::text(std::string_view key, std::string_view fallback) const {
    return get(key).value_or(std::string(fallback));
}

int64_t Storage::number(std::string_view key, int64_t fallback) const {
    auto value = readDecimal(text(key));
    // A fraction such as 2.5 gives the fallback and isn't rounded. The bound lies just below the
    // largest int64_t, about 9.22e18, beyond which the conversion would be undefined.
    return value && std::trunc(*value) == *value && std::abs(*value) < 9e18 ? int64_t(*value) : fallback;
}

void Storage::set(std::string_view key, std::string_view text) {
    database_->run("INSERT OR REPLACE INTO items VALUES (?, ?)", {key, text});
}

void Storage::set(std::string_view key, int64_t number) {
    set(key, decimalText(number));
}
void Storage::set(std::string_view key, double number) {
    set(key, decimalText(number));
}
void Storage::remove(std::string_view key) {
    database_->run("DELETE FROM items WHERE key = ?", {key});
}

}  // namespace engine
