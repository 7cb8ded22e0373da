namespace Ashmere.Model;

/// <summary>How much of an item expires at one time.</summary>
public sealed class ItemExpirationEvent
{
    public int Amount;

    public ItemExpirationEvent() { }

    public ItemExpirationEvent(int amount) => Amount = Math.Max(0, amount);
}
