namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;

/// <summary>What flies to the counter when a reward is collected.</summary>
public sealed class CollectionAnimationAssetHolder : AssetHolder<CollectionAnimationAssetHolder>
{
    public List<IconTemplate> IconTemplates { get; set; } = [];

    public SceneObject? GetTemplate(string rewardType) => IconTemplates.Find(template => template.RewardType == rewardType)?.Icon;
}

public sealed record IconTemplate(string RewardType, SceneObject? Icon);
