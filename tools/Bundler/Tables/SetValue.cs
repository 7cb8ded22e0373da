namespace Bundler.Tables;

using Bundler.Source;

/// <summary>A value that a designer set, for the checks. Configuration values go by their key.</summary>
internal readonly record struct SetValue(string Table, string Field, object? Value, SourceLine Line);
