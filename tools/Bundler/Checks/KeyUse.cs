namespace Bundler.Checks;

using Bundler.Source;

/// <summary>A line of code that asks for a key.</summary>
/// <param name="Table">"Config", "FTUEConfig" or "Text".</param>
/// <param name="Type">The C# type that a tunable is asked for as.</param>
/// <param name="Pattern">Matches every key that the line may ask for.</param>
internal sealed record KeyUse(SourceLine Line, string Table, string Type, string Pattern);
