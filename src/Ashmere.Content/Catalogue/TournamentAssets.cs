namespace Ashmere.Content;

using Ashmere.Client;
using Ashmere.Content.Screens;

/// <summary>What stands out at a tournament, and what floats over it.</summary>
public static class TournamentAssets
{
    /// <summary>The first three.</summary>
    public static TournamentAssetHolder Tournaments() => new()
    {
        RankStyles =
        [
            .. ((ReadOnlySpan<Color>)[Colors.Lantern, Color.Hex("#C4CEC6"), Color.Hex("#E09A5F")]).ToArray()
                .Select((color, i) => new TournamentAssetHolder.RankStyle(i + 1, null, color, ""))
        ],
        DefaultLeaderboardRankColor = Colors.Ink,
        LandingPageSprites = CupAir.Effects,
    };
}
