// Reads table literals and styled lines. What was read can be written and read again; a prefix is cut or left alone.
#include "app/resmng/Literal.h"

#include <cstdlib>

#include "engine/core/Log.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size) {
    static engine::LogSink silent = engine::setLogSink([](engine::LogLevel, const std::string &) {});
    std::string_view text(reinterpret_cast<const char *>(data), size);

    if (std::optional<resmng::LiteralValue> value = resmng::readLiteral(text)) {
        resmng::unserialize(resmng::dump(*value));
        if (value->isTable() && int(value->table()->entries().size()) != value->size()) std::abort();
    }

    std::string_view rest = text;
    bool cut = resmng::takeStylePrefix(rest).has_value();
    if (cut ? rest.size() >= text.size() : rest != text) std::abort();
    return 0;
}
