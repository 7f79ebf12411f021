// What the leak checker may find without a word: libraries that keep their memory until the process ends.
extern "C" {
const char* __lsan_default_suppressions();
const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libpango\nleak:librsvg"; }
const char* __lsan_default_options();
const char* __lsan_default_options() { return "print_suppressions=0"; }
}
