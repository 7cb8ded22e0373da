using System.Globalization;

namespace Ashmere.Test;

public sealed class NoSuchItemException(string format, params object?[] args) : Exception(string.Format(CultureInfo.InvariantCulture, format, args));
