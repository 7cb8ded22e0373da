namespace Ashmere.Combat;

/// <summary>A season in which all of the dead have large heads, and everything that sits on them grows too.</summary>
public static class CombatEventsBigHeadMode
{
    private const float BigHeadsModeMultiplier = 3;

    public static void Init(List<CombatRotlingView> rotlings)
    {
        foreach (var part in rotlings.SelectMany(rotling => rotling.Owner.GetAllBelow<CombatCollider>(includeInactive: true))
            .Where(part => part.Owner.Name == "Bind_Head").ToArray())
            part.Transform.LocalScale *= BigHeadsModeMultiplier;
    }
}
