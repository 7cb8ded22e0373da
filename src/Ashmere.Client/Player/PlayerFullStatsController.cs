namespace Ashmere.Client.Services;

/// <summary>Knows what players have done, and publishes what the player himself has.</summary>
public sealed class PlayerFullStatsController
{
    private static readonly (StatIds Id, string Counter)[] s_counters =
    [
        (StatIds.NumberRotlingsKilled, BlackboardModel.CounterRotlingsKilled), (StatIds.NumberHumansKilled, BlackboardModel.CounterHumansKilled),
        (StatIds.MissionsPlayed, BlackboardModel.CounterMissionPlayed), (StatIds.MissionsCompleted, BlackboardModel.CounterCombatsCompleted),
        (StatIds.NumberFiresShot, BlackboardModel.CounterShotsFired), (StatIds.NumberStashCollected, BlackboardModel.CounterStashCollected),
        (StatIds.NumberCardsCollected, BlackboardModel.CounterCardsCollected), (StatIds.NumberSurvivorsRescued, BlackboardModel.CounterSurvivorsRescued),
    ];

    private readonly PlayerModel _player;
    private readonly CommandPipeline _pipeline;
    private readonly Dictionary<Guid, PlayerFullStatsDiscovery> _playerInfos = [];

    public PlayerFullStatsController(PlayerModel player, CommandPipeline pipeline)
    {
        (_player, _pipeline) = (player, pipeline);
        _playerInfos[pipeline.PublicId] = new PlayerFullStatsDiscovery { PlayerId = pipeline.PublicId };
    }

    /// <summary>What a player has done, at once if that is known; null when the backend doesn't know either.</summary>
    public void GetPlayerInfo(Guid playerId, Action<PlayerFullStatsDiscovery?> callback)
    {
        if (GetDiscoveryInfo(playerId) is { } known)
            callback(known);
        else
            _pipeline.GetDiscoverable<PlayerFullStatsDiscovery>([playerId.ToString()], found =>
            {
                if (found?.FirstOrDefault() is { } info)
                    _playerInfos[playerId] = info;
                callback(GetDiscoveryInfo(playerId));
            });
    }

    public PlayerFullStatsDiscovery? GetDiscoveryInfo(Guid playerId) => _playerInfos.GetValueOrDefault(playerId);

    public PlayerFullStatsDiscovery GetOwnDiscoveryInfo() => _playerInfos[_pipeline.PublicId];

    /// <summary>Counts anew.</summary>
    public void UpdateStats()
    {
        var own = GetOwnDiscoveryInfo();
        foreach ((var id, var counter) in s_counters)
            own.Stats[(int)id] = _player.Blackboard.GetCounter(counter, 0);
        own.Stats[(int)StatIds.TotalPowerHeroes] = GetTotalPower(ItemType.Hero);
        own.Stats[(int)StatIds.TotalPowerWeapons] = GetTotalPower(ItemType.Weapon);
        UpdatePvpTeam(own);
        (own.FavoriteHeroId, own.FavoriteHeroLevel) = GetFavorite(ItemType.Hero);
        (own.FavoriteWeaponId, own.FavoriteWeaponLevel) = GetFavorite(ItemType.Weapon);
    }

    /// <summary>Publishes them, if it is time again.</summary>
    public void SaveDiscoverable()
    {
        if (!SavePlayerFullStatDiscoverableCommand.NeedToSave(_player, Ged.Instance, _pipeline.Time))
            return;
        UpdateStats();
        _pipeline.ExecuteCommand(new SavePlayerFullStatDiscoverableCommand(_player, GetOwnDiscoveryInfo()));
    }

    private List<ItemModel> GetCards(ItemType type) => _player.FilterItemsWith(Ged.Instance, type, ItemCategory.Collectible);

    private int GetTotalPower(ItemType type) => GetCards(type).Sum(item => PlayerModelHelpers.GetPowerDisplayValue(item, Ged.Instance));

    private void UpdatePvpTeam(PlayerFullStatsDiscovery own)
    {
        List<ItemModel> team = [.. _player.AttackTeam.Select(id => _player.GetItem(id)).OfType<ItemModel>()];
        own.TopPvpTeamPower = team.Count == 0 ? 0 : PlayerModelHelpers.GetTeamPowerDisplayValue(Ged.Instance, team);
        if (own.TopPvpTeamPower < 1)
            team = [];
        (own.TopPvpTeamMemberIds, own.TopPvpTeamMemberLevels) = (team.ConvertAll(item => item.Id), team.ConvertAll(item => item.Level));
    }

    /// <summary>The one that was used most often. Nothing unused is a favourite.</summary>
    private (string? Id, int Level) GetFavorite(ItemType type) =>
        GetCards(type).MaxBy(CountUses) is { } favorite && CountUses(favorite) > 0 ? (favorite.Id, favorite.Level) : (null, 0);

    private int CountUses(ItemModel item) => _player.Blackboard.GetCounter(BlackboardModel.CounterCardUsed + item.Id, 0);
}
