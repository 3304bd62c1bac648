// The numbers with which a transport's failures reach the application: those of Windows sockets (10060 is a
// time-out, 10061 a refused connection), or negative ones for everything else.
#pragma once

#include <cstdint>
#include <exception>

enum class NetStage { connectStart, connectEnd, send, receive };

int64_t failureCode(NetStage stage, const std::exception_ptr& failure);
