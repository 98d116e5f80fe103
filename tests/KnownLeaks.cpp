// What the leak check must not count: fontconfig keeps some bytes of its configuration for good, and so does the
// message bus that the sound device is looked for on.
extern "C" const char *__lsan_default_suppressions();
extern "C" const char *__lsan_default_suppressions() {
    return "leak:libfontconfig\nleak:libdbus";
}
