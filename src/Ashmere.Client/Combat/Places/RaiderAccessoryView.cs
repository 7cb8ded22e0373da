namespace Ashmere.Combat;

/// <summary>What a raider has taken from others is a matter of luck, so no two look the same.</summary>
public sealed class RaiderAccessoryView : SceneComponent
{
    /// <summary>Each comes on by chance, or stays as it was made.</summary>
    public List<SceneObject> Accessories { get; set; } = [];

    /// <summary>Pairs for one place on the body: the first may take that of the second.</summary>
    public List<SceneObject> ExclusiveAccessories { get; set; } = [];

    protected override void OnStart()
    {
        foreach (var accessory in Accessories)
            accessory.Active |= Chance.Value > 0.5f;
        for (var i = 0; i < ExclusiveAccessories.Count; i += 2)
        {
            if (Chance.Value > 0.5f)
                (ExclusiveAccessories[i].Active, ExclusiveAccessories[i + 1].Active) = (true, false);
        }
    }
}
