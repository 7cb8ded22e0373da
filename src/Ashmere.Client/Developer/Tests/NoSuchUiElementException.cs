/*
 * Reports a missing interface element, with its message formatted independently of the culture.
 */
using System.Globalization;

namespace Ashmere.Test;

public sealed class NoSuchUiElementException(string format, params object?[] args) : Exception(string.Format(CultureInfo.InvariantCulture, format, args));
