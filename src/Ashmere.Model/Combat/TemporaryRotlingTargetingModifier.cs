namespace Ashmere.Model.Combat;

public sealed class TemporaryRotlingTargetingModifier
{
    public RotlingTargetingModifiers Modifiers;
    public long EndTimestamp;

    public TemporaryRotlingTargetingModifier() { }

    public TemporaryRotlingTargetingModifier(RotlingTargetingModifiers modifiers, long endTimestamp)
    {
        Modifiers = modifiers;
        EndTimestamp = endTimestamp;
    }
}
