namespace Ashmere.Model;

using Ashmere.Model.Analytics;
using Korvane.Sdk.Analytics.Model;

/// <summary>A stack of one item, in the inventory or in a reward.</summary>
public class ItemModel : IdentifiableObject, IAnalyzable
{
    public int Amount;
    public int Level = 1;

    public event Action<ItemModel, int>? AmountChanged;

    /// <summary>An amount beyond the largest number stops there.</summary>
    public void AddAmount(int amount)
    {
        if (amount < 1)
            throw new InvalidOperationException($"Amount to add must be positive (attempted {amount} {Id})");
        Amount = MathHelper.SafeSum(Amount, amount);
        AmountChanged?.Invoke(this, amount);
    }

    /// <summary>The caller checks the stock first.</summary>
    public void ConsumeAmount(int amount)
    {
        if (amount == 0)
            return;
        if (amount < 0)
            throw new InvalidOperationException($"Amount to consume must be positive (attempted {amount} {Id})");
        Amount -= amount;
        AmountChanged?.Invoke(this, amount);
    }

    public void SetAmount(int amount)
    {
        if (amount < 0)
            throw new ArgumentException(null, nameof(amount));
        Amount = amount;
        AmountChanged?.Invoke(this, amount);
    }

    public virtual IEmitsRecords GetAnalyticsView() => new ItemModelAnalytics(this);

    public virtual void DeleteAnalyticsView() { }
}
