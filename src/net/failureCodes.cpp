/*
 * Turns a caught exception into one number for the application. An error with a system code is
 * looked up by that code, and the stage does not matter; for other exceptions the stage picks a
 * row of negative numbers and the exception's type picks the column.
 */
#include "net/failureCodes.h"

#include "engine/sockets/TcpSocket.h"

#include <cerrno>
#include <netdb.h>
#include <stdexcept>
#include <system_error>

namespace {

struct Codes {
  int64_t missingArgument, outOfRange, invalidOperation, other;
};
// The rows stand in the order of NetStage, whose value is the index, so a new stage needs its row
// at the same position.
constexpr Codes codes[] = {
    {-900, -901, -902, -999},      // connectStart
    {-900, -903, -904, -999},      // connectEnd
    {-998, -999, -996, -1000},     // send
    {-1005, -1006, -1003, -1007},  // receive
};

struct Number {
  int system, windows;
};
// A peer that is gone shows as either of two numbers here, and as one there. A write that has waited too long
// ends with EAGAIN.
constexpr Number socketErrors[] = {
    {ETIMEDOUT, 10060}, {EAGAIN, 10060},       {ECONNREFUSED, 10061}, {ECONNRESET, 10054},
    {EPIPE, 10054},     {ECONNABORTED, 10053}, {ENETDOWN, 10050},     {ENETUNREACH, 10051},
    {ENETRESET, 10052}, {EHOSTDOWN, 10064},    {EHOSTUNREACH, 10065}, {EADDRNOTAVAIL, 10049},
    {ENOBUFS, 10055},   {ENOTCONN, 10057},     {EAFNOSUPPORT, 10047}, {EACCES, 10013},
    {EMFILE, 10024},
};
constexpr Number resolverErrors[] = {
    {EAI_NONAME, 11001}, {EAI_AGAIN, 11002}, {EAI_FAIL, 11003}, {EAI_NODATA, 11004}};

// The category decides the table, because a resolver's number means nothing among the socket
// errors. ECONNREFUSED gives 10061; a number in neither table comes back unchanged.
int64_t windowsNumber(const std::error_code& error) {
  const auto find = [&](const auto& table) -> int64_t {
    for (const Number& entry : table)
      if (entry.system == error.value()) return entry.windows;
    return error.value();
  };
  return error.category() == engine::resolver() ? find(resolverErrors) : find(socketErrors);
}

}  // namespace

int64_t failureCode(NetStage stage, const std::exception_ptr& failure) {
  const Codes& own = codes[static_cast<int>(stage)];
  try {
    std::rethrow_exception(failure);
  } catch (const std::system_error& error) {
    return windowsNumber(error.code());
  } catch (const std::invalid_argument&) {
    return own.missingArgument;
  } catch (const std::out_of_range&) {
    return own.outOfRange;
  } catch (const std::logic_error&) {
    // Both argument types above derive from std::logic_error, so this handler must follow them:
    // out of range while receiving gives -1006, but would give -1003 if this came first.
    return own.invalidOperation;
  } catch (...) {
    return own.other;
  }
}
