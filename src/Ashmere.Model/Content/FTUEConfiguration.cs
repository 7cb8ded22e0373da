namespace Ashmere.Model.Content;

/// <summary>One tunable of the tutorial; its Id is the key that code reads and begins with "FTUE.".</summary>
public sealed class FTUEConfiguration : Tunable;
