namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>How many of one kind were killed.</summary>
public sealed class CombatActorCount
{
    public string? Id;
    public RotlingType RotlingType;
    public int Count;
    public string? Tags;
    public bool IsHuman;
}
