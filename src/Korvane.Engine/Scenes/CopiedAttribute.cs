namespace Korvane.Engine;

/// <summary>
/// Marks a plain data class that belongs to the tree it is set in: each copy of the tree gets its own. Unmarked
/// classes are shared between copies, as meshes, pictures and clips should be.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CopiedAttribute : Attribute;
