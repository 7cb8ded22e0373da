namespace Ashmere.UX;

/// <summary>A row of points, each of which stands for one use of something.</summary>
public sealed class UsageIndicatorConfig : SceneComponent
{
    public List<UsageIndicatorPoint> Configs { get; set; } = [];

    /// <summary>Shows the first points as still to be used and the others as used up.</summary>
    public void SetActiveCount(int count)
    {
        for (var i = 0; i < Configs.Count; i++)
            Configs[i].DeactivateElement.Active = i >= count;
    }
}
