// Who asks for something can tell the transport that he still waits for the answer: what has come since his
// request may have been news of others.
#pragma once

#include <string>

namespace awaited {

// Whether the answer to this request, the last one sent, is still due.
inline bool (*isDue)(const std::string& name, const std::string& body) = nullptr;

}  // namespace awaited
