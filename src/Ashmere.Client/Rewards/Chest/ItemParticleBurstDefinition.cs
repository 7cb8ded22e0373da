namespace Ashmere.UX.Popup;

/// <summary>Of some things one sees how many there are: they fly to their counter one by one.</summary>
[Copied]
public sealed class ItemParticleBurstDefinition
{
    public string ItemId { get; set; } = "";

    /// <summary>One of them, with a <see cref="CollectAnimation"/>.</summary>
    public SceneObject Particle { get; set; } = null!;

    public int SmallBurstParticles { get; set; } = 8;
    public int BigBurstParticles { get; set; } = 20;
    public int AmountAtBigBurst { get; set; } = 15_000;

    /// <summary>Few things are counted out; of many there are more, but never too many.</summary>
    public int GetParticleCount(int amountItems)
    {
        if (amountItems < SmallBurstParticles)
            return amountItems;
        var share = TableInterpolator.InterpolateLinearf(TableInterpolator.saturate, amountItems, SmallBurstParticles, AmountAtBigBurst);
        return SmallBurstParticles + (int)MathF.Round((BigBurstParticles - SmallBurstParticles) * share);
    }
}
