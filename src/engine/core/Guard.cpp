/*
 * Turns a caught exception into a log entry and a call of the failure hook, with a trace of where
 * it was thrown. The __cxa_throw at the end notes the stack of each throw that passes through it
 * in lastThrow; guard() later catches the exception, and reportFailure() makes text of both.
 */
#include "engine/core/Guard.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdlib>
#include <exception>
#include <memory>
#include <typeinfo>

#include "engine/core/Log.h"

namespace engine {

namespace {

constexpr int MAX_FRAMES = 32;

struct Stack {
    void *frames[MAX_FRAMES];
    int depth = 0;
};

// One for each thread, holding only its latest throw.
thread_local Stack lastThrow;
FailureHook hook;
bool inHook = false;

std::string demangled(const char *symbol) {
    int status = 0;
    // The demangled name comes from malloc, hence free. For a symbol that can't be demangled the
    // result is null, and the symbol itself is used.
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(symbol, nullptr, nullptr, &status), std::free);
    return name ? name.get() : symbol;
}

std::string describe(void *address) {
    Dl_info info{};
    if (!dladdr(address, &info) || !info.dli_fname) return "?";
    if (info.dli_sname) return demangled(info.dli_sname);
    const char *slash = std::strrchr(info.dli_fname, '/');
    char offset[32];
    // Without a symbol, the offset from where the library was loaded still marks the place, as in
    // "game+0x1f40".
    std::snprintf(offset, sizeof offset, "+0x%zx", size_t((char *)address - (char *)info.dli_fbase));
    return (slash ? slash + 1 : info.dli_fname) + std::string(offset);
}

std::string traceText() {
    std::string text;
    // Frame 0 is __cxa_throw itself.
    for (int i = 1; i < lastThrow.depth; ++i) text += "  " + describe(lastThrow.frames[i]) + "\n";
    return text;
}

std::string currentError() {
    try {
        // Throws the present exception again to learn its type, which works only while one is
        // being handled.
        throw;
    } catch (const std::exception &error) {
        return error.what();
    } catch (...) {
        const std::type_info *type = abi::__cxa_current_exception_type();
        return type ? demangled(type->name()) : "unknown failure";
    }
}

}  // namespace

void setFailureHook(FailureHook next) {
    hook = std::move(next);
}

void reportFailure(const char *where) {
    // Read first, since any further throw on this thread would overwrite the stack.
    std::string trace = traceText();
    std::string error = currentError();
    logError("%s failed: %s", where, error.c_str());
    // A failure reported while the hook runs is only logged, or the hook could call itself without
    // end.
    if (!hook || inHook) {
        logError("%s", trace.c_str());
        return;
    }
    inHook = true;
    try {
        // A copy, so that the hook may set another one without destroying itself as it runs.
        FailureHook called = hook;
        called(error, trace);
    } catch (...) {
        logError("The failure hook failed: %s", currentError().c_str());
    }
    inHook = false;
}

}  // namespace engine

// Stands before the runtime's own function, to note where an exception comes from: by the time it is caught,
// that part of the stack is gone.
extern "C" void __cxa_throw(void *exception, std::type_info *type, void (*destroy)(void *)) {
    using Throw = void (*)(void *, std::type_info *, void (*)(void *));
    // RTLD_NEXT skips this definition and finds the runtime's; looking up the plain name could
    // lead back here.
    static const auto next = Throw(dlsym(RTLD_NEXT, "__cxa_throw"));
    engine::lastThrow.depth = backtrace(engine::lastThrow.frames, engine::MAX_FRAMES);
    next(exception, type, destroy);
    std::abort();
}
