namespace Korvane.Sdk.DebugMenu;

/// <summary>A method that the debug menu can call.</summary>
/// <param name="ResultType">Null for none.</param>
/// <param name="Invoke">On an object, or on null for a static method.</param>
public sealed record DebugMenuOperation(
    string Name, Type DeclaringType, bool IsStatic, DebugMenuParameter[] Parameters, Type? ResultType, Func<object?, object?[], object?> Invoke);

public sealed record DebugMenuParameter(string Name, Type Type);
