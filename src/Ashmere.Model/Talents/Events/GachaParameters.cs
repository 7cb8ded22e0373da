namespace Ashmere.Model;

/// <summary>A reward before it is granted.</summary>
public sealed class GachaParameters(RandomModel random, GachaModel gacha, HashSet<string> talentBoostedGachaItems)
{
    public RandomModel Random { get; } = random;

    public GachaModel Gacha { get; } = gacha;

    /// <summary>The items whose amounts a talent raised: one is enough.</summary>
    public HashSet<string> TalentBoostedGachaItems { get; } = talentBoostedGachaItems;
}
