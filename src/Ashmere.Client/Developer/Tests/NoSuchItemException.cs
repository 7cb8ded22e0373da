/*
 * Reports a missing item, with its message formatted independently of the culture.
 */
namespace Ashmere.Test;

using System.Globalization;

public sealed class NoSuchItemException(string format, params object?[] args) : Exception(string.Format(CultureInfo.InvariantCulture, format, args));
