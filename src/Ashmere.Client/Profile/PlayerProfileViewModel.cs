namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.UX.ViewModel;

/// <summary>What is known of a player. What isn't is left out.</summary>
public sealed partial class PlayerProfileViewModel(PlayerModel player, CommandPipeline pipeline) : ViewModelBase
{
    private const int FirstPublicLevel = 3;

    private static readonly (StatIds Id, string Label, string Icon)[] s_stats =
    [
        (StatIds.NumberRotlingsKilled, "PlayerProfile.Stat.RotlingsKilled", "Rotling_Icon"),
        (StatIds.NumberHumansKilled, "PlayerProfile.Stat.HumansKilled", "Raider_Icon"),
        (StatIds.MissionsPlayed, "PlayerProfile.Stat.MissionPlayed", "MissionBadge_Icon"),
        (StatIds.MissionsCompleted, "PlayerProfile.Stat.MissionCompleted", "MissionEnd_Icon"),
        (StatIds.NumberFiresShot, "MissionEndInfo.ShotsFired", "StatFireMode"),
        (StatIds.NumberStashCollected, "PlayerProfile.Stat.StashCollected", "Stash_Icon"),
        (StatIds.TotalPowerHeroes, "PlayerProfile.Stat.TotalPowerHeroes", "SafehouseHeroToken_Icon"),
        (StatIds.TotalPowerWeapons, "PlayerProfile.Stat.TotalPowerWeapons", "TotalPowerWeapons"),
        (StatIds.NumberCardsCollected, "PlayerProfile.Stat.CardsCollected", "CardGacha"),
        (StatIds.NumberSurvivorsRescued, "PlayerProfile.Stat.SurvivorRescued", "SurvivorCapacity"),
    ];

    private PlayerFullStatsDiscovery? _stats;
    private PlayerInfoDiscovery? _info;

    /// <summary>Whether it is the player's own, to be changed.</summary>
    public bool IsMyPlayer { get; init; }

    public bool PlayerInfoLoaded { get; private set; }
    public bool PlayerFullStatLoaded { get; private set; }
    public bool PlayerGuildLoaded { get; private set; }
    public bool IsLoadingFinished => PlayerInfoLoaded && PlayerFullStatLoaded && PlayerGuildLoaded;
    public bool IsLoading => !IsLoadingFinished;

    /// <summary>The backend has nobody of that id, or nothing that he did.</summary>
    public bool IsNotFound => IsLoadingFinished && (_stats == null || _info!.Level == 0);

    public string Title => IsMyPlayer ? Localization.Instance.GetText("PlayerProfile.Title") : Name;
    public string Name => _info == null ? "" : DiscoveryClientHelper.GetFilteredName(_info, _info.PlayerId == pipeline.PublicId);
    public PortraitInfo? Portrait => _info == null ? null : PlayerInfoController.CreatePortraitInfo(_info);

    /// <summary>From the belt up, with what he carries.</summary>
    public Sprite? Figure => _info == null ? null : SpriteDefinitions.Instance.Get(_info.HeroId ?? PlayerInfoController.DefaultAvatarHero);

    public Sprite? Face => Portrait?.Icon;
    public Color DiscColor => Portrait?.BGColor ?? Color.White;
    public string Level => (_info?.Level ?? 0).ToString(CultureInfo.InvariantCulture);
    public int Xp => _info?.XP ?? 0;
    public int XpToNextLevel => _info == null ? 0 : PlayerModelHelpers.GetNextXPMilestone(_info.Level, Ged.Instance);

    /// <summary>Full at the highest level.</summary>
    public float XpShare => _info == null ? 0 : XpToNextLevel == 0 ? 1 : Math.Clamp((float)Xp / XpToNextLevel, 0, 1);

    /// <summary>What the own next level opens, to look forward to.</summary>
    public string NextUnlocks { get; private set; } = "";

    public string NextLevel => IsMyPlayer && XpToNextLevel == 0 ? Localization.Instance.GetText("Level.Highest")
        : NextUnlocks.Length == 0 ? "" : Localization.Instance.GetText("Consumable.UnlocksAt", _info!.Level + 1);

    public GuildDiscovery? Guild { get; private set; }
    public bool HasGuild => Guild != null;
    public string GuildName { get; private set; } = "";

    public List<StatsViewModel> Stats { get; private set; } = [];
    public bool HasStats => Stats.Count > 0 && !FullStatsLocked;
    public bool FullStatsLocked => !IsMyPlayer && _info is { Level: < FirstPublicLevel };
    public List<LeanItemViewModel> FavoriteHeroes { get; private set; } = [];
    public List<LeanItemViewModel> FavoriteWeapons { get; private set; } = [];
    public bool HasFavoriteHeroesAndWeapons => FavoriteHeroes.Count > 0 && FavoriteWeapons.Count > 0;
    public List<LeanItemViewModel> TeamMembers { get; private set; } = [];
    public bool HasPvpTeam => TeamMembers.Count > 0;
    public bool HasCards => HasFavoriteHeroesAndWeapons || HasPvpTeam;
    public string PowerLevel => _stats?.TopPvpTeamPower.ToString("D2", CultureInfo.InvariantCulture) ?? "0";
    public bool ShowPvpInfo => _stats is { HighscorePvpTrophies: > 0 };
    public string CurrentPvpTrophies => _stats?.CurrentTrophyCount.ToString(CultureInfo.InvariantCulture) ?? "";
    public string BestPvpTrophyCount => _stats?.HighscorePvpTrophies.ToString(CultureInfo.InvariantCulture) ?? "";

    /// <summary>He has cards that came with a later version of the game.</summary>
    public bool HasMissingContent { get; private set; }

    public void SetPlayerInfoDiscovery(PlayerInfoDiscovery info)
    {
        (_info, PlayerInfoLoaded) = (info, true);
        if (IsMyPlayer && XpToNextLevel > 0)
            NextUnlocks = LevelPreview.GetUnlocks(player, pipeline, info.Level + 1);
        MarkDirty();
    }

    public void SetGuild(GuildDiscovery? guild, string name)
    {
        (Guild, GuildName, PlayerGuildLoaded) = (guild, name, true);
        MarkDirty();
    }

    public void SetupStats(PlayerFullStatsDiscovery? stats)
    {
        (_stats, PlayerFullStatLoaded) = (stats, true);
        MarkDirty();
        if (stats == null)
            return;
        Stats = [.. s_stats.Select(row => new StatsViewModel(stats.Stats.GetValueOrDefault((int)row.Id), row.Label, row.Icon))];
        // Both or none.
        if (stats is { FavoriteHeroId: { Length: > 0 } hero, FavoriteWeaponId: { Length: > 0 } weapon, FavoriteHeroLevel: > 0, FavoriteWeaponLevel: > 0 })
            (FavoriteHeroes, FavoriteWeapons) = (MakeCards([hero], [stats.FavoriteHeroLevel]), MakeCards([weapon], [stats.FavoriteWeaponLevel]));
        TeamMembers = MakeCards(stats.TopPvpTeamMemberIds ?? [], stats.TopPvpTeamMemberLevels ?? []);
    }

    private List<LeanItemViewModel> MakeCards(List<string> ids, List<int> levels)
    {
        HasMissingContent |= ids.Exists(id => Ged.Instance.Find<Item>(id) == null);
        return [.. ids.Zip(levels).Where(card => Ged.Instance.Find<Item>(card.First) != null)
            .Select(card => new LeanItemViewModel(new ItemModel { Id = card.First, Level = card.Second }, false, player, pipeline, 1))];
    }

    public sealed class StatsViewModel(int value, string labelId, string iconId)
    {
        /// <summary>The lessons' fights don't count, and a row of noughts would say that they were nothing.</summary>
        public bool HasBegun { get; } = value > 0;

        public string Data { get; } = TextHelpers.Prettify(value);
        public Sprite? Icon => SpriteDefinitions.Instance.Get(iconId);
        public string StatName { get; } = Localization.Instance.GetText(labelId);
    }
}
