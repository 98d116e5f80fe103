// The city lord's requests. Their answers are handled beside them, and are dropped while his view is closed.
#pragma once

#include <string>

namespace WcbzController {

void getWcbzInfo();
void edtWcbzAnnce(const std::string &text);
void wcbzWorship();
void wcbzDespise();

}  // namespace WcbzController
