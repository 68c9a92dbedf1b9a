#pragma once
#include <stdexcept>
#include <string>

namespace Velmora {

/// The base of everything that this system throws. The kinds below say what went wrong; callers catch the kind or the base.
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& message = {}) : runtime_error(message) {}
};

struct ArgumentError : Error {
    using Error::Error;
};
struct InvalidOperationError : Error {
    using Error::Error;
};
struct KeyNotFoundError : Error {
    using Error::Error;
};
struct DuplicateKeyError : ArgumentError {
    using ArgumentError::ArgumentError;
};
struct InvalidCastError : Error {
    using Error::Error;
};
struct NotImplementedError : Error {
    using Error::Error;
};
struct CancelledError : Error {
    using Error::Error;
};

/// An index, a count or a read that leaves what it belongs to.
struct OutOfRangeError : ArgumentError {
    using ArgumentError::ArgumentError;
};
/// A number that does not fit its type.
struct OverflowError : Error {
    using Error::Error;
};
/// A text that is no number, no date or whatever was asked for.
struct FormatError : Error {
    using Error::Error;
};
/// Bytes or text from outside that follow no rule of their format.
struct ParseError : FormatError {
    using FormatError::FormatError;
};

}  // namespace Velmora
