namespace Ashmere.Client.Services;

/// <summary>The player's own card.</summary>
public sealed partial class PlayerInfoController
{
    private PlayerInfoDiscovery? _lastSavedPlayerInfoDiscovery;

    public PlayerInfoDiscovery? GetOwnDiscoveryInfo() => _playerInfos.GetValueOrDefault(Pipeline.PublicId);

    public void CacheOwnInfo(PlayerInfoDiscovery info) => _playerInfos[Pipeline.PublicId] = info;

    public bool HasPlayerChangedName() => Player.Blackboard.GetToggle(BlackboardModel.ToggleHasPlayerEverChangedNames);

    /// <summary>Whether the player walks as an animal.</summary>
    public bool IsAvatarAnimal()
    {
        var heroId = (_lastSavedPlayerInfoDiscovery ?? GetOwnDiscoveryInfo())?.HeroId;
        return heroId != null && Ged.Instance.Get<Item>(heroId).Tags?.Contains("AnyHeroAnimal", StringComparison.Ordinal) == true;
    }

    public void UpdatePlayerLevelXpCountryAndTopCards() =>
        UpdatePlayerInfo(null, null, null, null, Player.Level, Player.GetXP(), DeviceHelpers.GetCountryCode());

    /// <summary>Publishes changes of the player's card. What is missing, empty or −1 stays as it is.</summary>
    public void UpdatePlayerInfo(string? name, string? iconId, string? bgColorId, string? heroId, int playerLevel = -1, int playerXP = -1, string? playerCountry = null)
    {
        if (GetOwnDiscoveryInfo() is { } own)
        {
            Update(own.Clone());
            return;
        }

        GetPortrait(Pipeline.PublicId, (_, _) =>
        {
            _lastSavedPlayerInfoDiscovery = GetOwnDiscoveryInfo();
            // Whom the backend doesn't know begins with what the game itself knows, never with the stand-in for strangers.
            Update((_lastSavedPlayerInfoDiscovery ?? Player.Info ?? CreateOwnInfo()).Clone());
        });

        void Update(PlayerInfoDiscovery info) => UpdatePlayerInfo(info, name, iconId, bgColorId, heroId, playerLevel, playerXP, playerCountry);
    }

    /// <param name="info">A copy of the card, to be changed and published.</param>
    public void UpdatePlayerInfo(PlayerInfoDiscovery info, string? name, string? iconId, string? bgColorId, string? heroId, int playerLevel, int playerXP, string? playerCountry)
    {
        var nameUpdate = string.IsNullOrEmpty(name) ? NameUpdateType.None
            : name == NameGenerationHelpers.GenerateDefaultPlayerName(Pipeline.PublicId) ? NameUpdateType.ChangedToDefault
            : name == info.PlayerName ? NameUpdateType.Unchanged : NameUpdateType.Changed;
        info.PlayerName = Or(name, info.PlayerName);
        info.IconId = Or(iconId, info.IconId);
        info.BGColorId = Or(bgColorId, info.BGColorId);
        info.HeroId = Or(heroId, info.HeroId);
        info.Level = playerLevel == -1 ? info.Level : playerLevel;
        info.XP = playerXP == -1 ? info.XP : playerXP;
        (info.GuildId, info.InboxId) = (Player.GuildId, Player.InboxId);
        if (nameUpdate == NameUpdateType.None && Player.Info != null && info.Equals(_lastSavedPlayerInfoDiscovery))
            return;

        Pipeline.ExecuteCommand(new SavePlayerInfoCommand(Player, info, playerCountry, nameUpdate));
        _lastSavedPlayerInfoDiscovery = Player.Info ?? info;
        CacheOwnInfo(_lastSavedPlayerInfoDiscovery);
        PlayerInfoChanged?.Invoke(_lastSavedPlayerInfoDiscovery);

        static string? Or(string? given, string? before) => string.IsNullOrEmpty(given) ? before : given;
    }

    private PlayerInfoDiscovery CreateOwnInfo()
    {
        var info = CreateDefaultPlayerInfoDiscovery();
        (info.PlayerId, info.PlayerName) = (Pipeline.PublicId, NameGenerationHelpers.GenerateDefaultPlayerName(Pipeline.PublicId));
        return info;
    }

    private void OnCommandExecuted(IModelCommand command)
    {
        if (command is CollectRewardCommand or CollectRewardsCommand or UpgradeItemCommand)
            UpdatePlayerLevelXpCountryAndTopCards();
    }
}
