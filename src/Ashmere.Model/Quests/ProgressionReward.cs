namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Rolls the rewards of quests and passes when the player gets them, so that every screen can show what they will bring.
/// </summary>
public static class ProgressionReward
{
    /// <summary>A reward of the player's level goes before one that is the same for all.</summary>
    public static (string Name, int Level) Choose(string? levelDependent, string? levelIndependent, int playerLevel) =>
        !string.IsNullOrEmpty(levelDependent) ? (levelDependent, playerLevel)
        : !string.IsNullOrEmpty(levelIndependent) ? (levelIndependent, 1)
        : ("", 0);

    /// <summary>What was rolled, with that apart which is certainly in it.</summary>
    /// <param name="time">When it was rolled.</param>
    public static GachaModel Preview(
        Ged ged, PlayerModel player, string id, (string Name, int Level) gacha, long time, GachaSource source) =>
        new GachaGenerator(ged, gacha.Name, gacha.Level, player, GetSeed(id), time, source, 1, 1, 1, 1, null, 0)
            .GetGachaNoCombineGuaranteedItemsSimulated();

    /// <param name="id">The same id brings the same reward.</param>
    internal static GachaModel Roll(
        ModelCommandContext context, PlayerModel player, string id, (string Name, int Level) gacha, GachaSource source) =>
        context.CreateGachaGenerator(player, gacha.Name, gacha.Level, GetSeed(id), source).GetGacha();

    /// <summary>The player may have finished cards since it was rolled, and gets coins for these, as everywhere.</summary>
    internal static void Award(GachaModel reward, PlayerModel player, Ged ged)
    {
        GachaGenerator.ReplaceMaxedOutItemsWithSoftCurrency(reward, player, ged);
        // What waits there may still change, but not what the quest or the pass remembers.
        player.AwardedRewards.Add(new(reward.ID, reward.Level, reward.Source, reward.IntendedGivenTime, reward.AllowOverflow)
        {
            Items = reward.Items.ConvertAll(item => new ItemModel { Id = item.Id, Amount = item.Amount, Level = item.Level }),
            ItemsMetadata = [.. reward.ItemsMetadata],
        });
    }

    private static int GetSeed(string id)
    {
        var random = new RandomModel(id.GetFnv1aHashCode());
        random.Next(65536);
        return random.State;
    }
}
