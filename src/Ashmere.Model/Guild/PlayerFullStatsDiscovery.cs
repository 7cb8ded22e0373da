namespace Ashmere.Model;

using Vexo.Sdk;

/// <summary>A player's public statistics.</summary>
public sealed class PlayerFullStatsDiscovery : IDiscoverable
{
    public Guid PlayerId;

    /// <summary>By <see cref="StatIds"/>.</summary>
    public OrderedDictionary<int, int> Stats = [];

    public List<string> TopPvpTeamMemberIds = [];
    public List<int> TopPvpTeamMemberLevels = [];
    public int CurrentTrophyCount;
    public int HighscorePvpTrophies;
    public int TopPvpTeamPower;
    public string? FavoriteHeroId;
    public int FavoriteHeroLevel;
    public string? FavoriteWeaponId;
    public int FavoriteWeaponLevel;
}
