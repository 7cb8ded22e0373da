namespace Ashmere.UX;

/// <summary>Counts, on the way to the shop, what is new there, or tells when it opens.</summary>
public sealed class ShopButton : SceneComponent
{
    private const int UpdateMilliseconds = 1500;

    public void Init() =>
        Owner.GetBelow<MviController>(includeInactive: true)!.Bind(new ShopButtonViewModel()).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, UpdateMilliseconds);
}
