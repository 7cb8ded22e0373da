namespace Ashmere.Model.Content;

/// <summary>One tunable of the game; its Id is the key that code reads.</summary>
public sealed class Configuration : Tunable;
