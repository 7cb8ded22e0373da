namespace Ashmere.UX;

/// <summary>How often something can still be used; each number of uses has a row of points of its own.</summary>
public sealed class MviUsageIndicator : ValueBinding
{
    public List<UsageIndicatorConfig> Configs { get; set; } = [];

    public override void Changed(object? oldValue, object? newValue)
    {
        var usage = (UsageIndicatorData)newValue!;
        for (var i = 0; i < Configs.Count; i++)
        {
            var fits = i == usage.MaxUses - 1;
            Configs[i].Owner.Active = fits;
            if (fits)
                Configs[i].SetActiveCount(usage.Uses);
        }
    }
}
