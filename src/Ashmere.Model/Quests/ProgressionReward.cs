namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Rolls the rewards of quests and passes when the player gets them, so that every screen can show what they will bring.
/// </summary>
internal static class ProgressionReward
{
    /// <summary>A reward of the player's level goes before one that is the same for all.</summary>
    internal static (string Name, int Level) Choose(string? levelDependent, string? levelIndependent, PlayerModel player) =>
        !string.IsNullOrEmpty(levelDependent) ? (levelDependent, player.Level)
        : !string.IsNullOrEmpty(levelIndependent) ? (levelIndependent, 1)
        : ("", 0);

    /// <param name="id">The same id brings the same reward.</param>
    internal static GachaModel Roll(
        ModelCommandContext context, PlayerModel player, string id, (string Name, int Level) gacha, GachaSource source)
    {
        var random = new RandomModel(id.GetFnv1aHashCode());
        random.Next(65536);
        return context.CreateGachaGenerator(player, gacha.Name, gacha.Level, random.State, source).GetGacha();
    }
}
