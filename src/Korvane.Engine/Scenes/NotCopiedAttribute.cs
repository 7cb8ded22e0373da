namespace Korvane.Engine;

/// <summary>Marks a public settable member that belongs to one instance and must not pass to its copies.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;
