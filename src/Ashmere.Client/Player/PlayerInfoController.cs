namespace Ashmere.Client.Services;

using Ashmere.States;
using Korvane.Sdk.Cache;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Serializers;

/// <summary>
/// Knows who other players are and what they look like, and publishes the player's own card whenever it changed.
/// </summary>
public sealed partial class PlayerInfoController
{
    public const string DefaultAvatarHero = PortraitInfo.DefaultHero;

    private const string CacheId = "PlayerInfos";

    private static readonly ILog s_log = LogManager.GetLogger<PlayerInfoController>();

    // In the order in which they were met: those of earlier runs first.
    private readonly OrderedDictionary<Guid, PlayerInfoDiscovery> _playerInfos = [];

    /// <summary>Those whom the backend didn't know. They stand in for this run and go nowhere else.</summary>
    private readonly Dictionary<Guid, PlayerInfoDiscovery> _placeholders = [];
    private readonly Dictionary<Guid, long> _playerInfoCacheTimes = [];
    private readonly Dictionary<Guid, PlayerInfoLoading> _playerInfoLoadings = [];
    private readonly ClientContentCache _playerInfoDiscoveryCache = new("PlayerInfoDiscovery[]", 1);

    public PlayerInfoController(PlayerModel player, CommandPipeline pipeline)
    {
        Player = player;
        Pipeline = pipeline;
        FullStats = new PlayerFullStatsController(player, pipeline);
        LoadInfosFromCache(pipeline.Time);
        StateManager.Instance.ApplicationStateEvents.ApplicationPaused += OnApplicationPaused;
        pipeline.OnCommandExecuted += OnCommandExecuted;
    }

    /// <summary>The player's own card was published.</summary>
    public event Action<PlayerInfoDiscovery>? PlayerInfoChanged;

    /// <summary>Somebody whom nobody knows.</summary>
    public static string UnknownName => Localization.Instance.GetText("Player.Unknown");

    public PlayerModel Player { get; }

    public CommandPipeline Pipeline { get; }

    public PlayerFullStatsController FullStats { get; }

    public static PortraitInfo CreatePortraitInfo(PlayerInfoDiscovery info) => new()
    {
        Icon = SpriteDefinitions.Instance.GetPortrait(info.IconId ?? ""),
        Bg = PortraitAssetHolder.Instance.GetBackground(info.BgId),
        BGColor = PortraitAssetHolder.Instance.GetColor(info.BGColorId),
        HeroId = info.HeroId,
    };

    /// <summary>Somebody without a card, each time in another colour.</summary>
    public PlayerInfoDiscovery CreateDefaultPlayerInfoDiscovery() => new()
    {
        IconId = DefaultAvatarHero,
        HeroId = DefaultAvatarHero,
        BgId = PortraitAssetHolder.Instance.PortraitBackgrounds[0].Id,
        BGColorId = PortraitAssetHolder.Instance.PortraitColors[Random.Shared.Next(PortraitAssetHolder.Instance.PortraitColors.Count)].Id,
        PlayerName = UnknownName,
        NameProfanityStatus = ProfanityStatus.Clean,
    };

    /// <summary>Who a player is: at once if that is known, otherwise when the backend has answered.</summary>
    public void GetPortrait(Guid playerId, Action<PortraitInfo, PlayerInfoDiscovery>? callback)
    {
        if (playerId == Guid.Empty)
        {
            callback?.Invoke(PortraitInfo.Default, CreateDefaultPlayerInfoDiscovery());
            return;
        }

        if (Find(playerId) is { } known)
        {
            callback?.Invoke(CreatePortraitInfo(known), known);
            return;
        }

        if (_playerInfoLoadings.TryGetValue(playerId, out var running))
        {
            running.CB += callback;
            return;
        }

        var loading = new PlayerInfoLoading();
        loading.CB += callback;
        _playerInfoLoadings.Add(playerId, loading);
        Pipeline.GetDiscoverable<PlayerInfoDiscovery>([playerId.ToString()], found =>
        {
            var info = Remember(playerId, found?.FirstOrDefault());
            _playerInfoLoadings.Remove(playerId);
            loading.Notify(CreatePortraitInfo(info), info);
        });
    }

    /// <summary>Who several players are, in the order of their ids.</summary>
    public void GetPlayerInfos(IReadOnlyList<Guid> playerIds, Action<PortraitInfo[], PlayerInfoDiscovery[]> callback)
    {
        string[] unknown = [.. playerIds.Where(id => id != Guid.Empty && Find(id) == null).Distinct().Select(id => id.ToString())];
        if (unknown.Length == 0)
        {
            Answer();
            return;
        }

        Pipeline.GetDiscoverable<PlayerInfoDiscovery>(unknown, found =>
        {
            foreach (var info in (found ?? []).Where(info => info != null))
                _playerInfos[info.PlayerId] = info;
            Answer();
        });

        void Answer()
        {
            PlayerInfoDiscovery[] infos = [.. playerIds.Select(id => id == Guid.Empty ? CreateDefaultPlayerInfoDiscovery() : Find(id) ?? Remember(id, null))];
            callback([.. infos.Select(CreatePortraitInfo)], infos);
        }
    }

    /// <summary>The records as the backend has them now.</summary>
    public void GetMultipleDiscoveriesUncached(IEnumerable<Guid> playerIds, Action<Dictionary<Guid, PlayerInfoDiscovery>>? callback)
    {
        if (callback == null)
            return;
        Pipeline.GetDiscoverable<PlayerInfoDiscovery>([.. playerIds.Select(id => id.ToString())], found =>
        {
            Dictionary<Guid, PlayerInfoDiscovery> infos = [];
            foreach (var info in (found ?? []).Where(info => info != null))
                infos[info.PlayerId] = info;
            callback(infos);
        });
    }

    /// <summary>The scripted members of the tutorial's guild, whom no backend knows.</summary>
    public void UpdateTutorialMembersToPlayerInfoCache(Guid guildId)
    {
        foreach (var row in Ged.Instance.TutorialGuildMembers ?? [])
        {
            var id = Guid.Parse(row.PlayerId);
            _playerInfos[id] = new PlayerInfoDiscovery
            {
                PlayerId = id,
                GuildId = guildId,
                Level = row.Level,
                XP = row.XP,
                BgId = row.BGColorId,
                BGColorId = row.BGColorId,
                IconId = row.HeroId,
                HeroId = row.HeroId,
                PlayerName = Localization.Instance.GetText($"{row.TutorialLocalizationNameId}.Name"),
                NameProfanityStatus = ProfanityStatus.Clean,
            };
        }
    }

    /// <summary>Keeps what is known for the next run, and lets go of the pipeline.</summary>
    public void UnInit()
    {
        SaveInfosToCache(Pipeline.Time);
        StateManager.Instance.ApplicationStateEvents.ApplicationPaused -= OnApplicationPaused;
        Pipeline.OnCommandExecuted -= OnCommandExecuted;
    }

    /// <param name="time">In Unix milliseconds.</param>
    public void LoadInfosFromCache(long time)
    {
        try
        {
            if (_playerInfoDiscoveryCache.GetContentById(CacheId) is not { Length: > 0 } file)
                return;
            var timeToLive = GetTimeToLive();
            foreach (var item in new JsonSerializer().Deserialize<CacheItem<PlayerInfoDiscovery>[]>(file) ?? [])
            {
                if (item.CacheTime + timeToLive < time)
                    continue;
                _playerInfos[item.Guid] = item.Item;
                _playerInfoCacheTimes[item.Guid] = item.CacheTime;
            }
        }
        catch (Exception damage)
        {
            s_log.Error(() => $"LoadInfosFromCache failed, corrupted cache. {damage}");
        }
    }

    /// <param name="time">In Unix milliseconds.</param>
    public void SaveInfosToCache(long time)
    {
        if (Ged.Instance == null)
            return;
        var timeToLive = GetTimeToLive();
        CacheItem<PlayerInfoDiscovery>[] items =
        [
            .. _playerInfos.Select(known => new CacheItem<PlayerInfoDiscovery>
                {
                    CacheTime = _playerInfoCacheTimes.GetValueOrDefault(known.Key, time),
                    Guid = known.Key,
                    Item = known.Value,
                })
                .Where(item => item.CacheTime + timeToLive >= time)
                .Take(Math.Max(1, Ged.Instance.GetConfig<int>("PlayerInfoCache.MaxEntries"))),
        ];
        _playerInfoDiscoveryCache.SetContent(CacheId, "", null, new JsonSerializer().Serialize(items));
    }

    private static long GetTimeToLive() => Ged.Instance.GetConfig<int>("PlayerInfoCache.TimeToLiveMinutes") * 60_000L;

    private PlayerInfoDiscovery? Find(Guid playerId) => _playerInfos.GetValueOrDefault(playerId) ?? _placeholders.GetValueOrDefault(playerId);

    private PlayerInfoDiscovery Remember(Guid playerId, PlayerInfoDiscovery? info)
    {
        if (info != null)
            return _playerInfos[playerId] = info;
        s_log.Warn(() => $"Server returned null for discovering {playerId} player info");
        return _placeholders[playerId] = CreateDefaultPlayerInfoDiscovery();
    }

    private void OnApplicationPaused(bool paused)
    {
        if (paused)
            SaveInfosToCache(Pipeline.Time);
    }
}
