namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;

public sealed partial class CombatPropModel : CombatActorModel
{
    public string Id = null!;
    public PropType Type;
    public string? VisualId;

    /// <summary>Degrees; -1 to stand as the layout says.</summary>
    public int RotationYOffset;
}
