using Ashmere.Model;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Client.Services;

/// <summary>Keeps what players show of themselves to others.</summary>
public sealed partial class PlayerInfoController(PlayerModel player, CommandPipeline pipeline)
{
    public const string UnknownName = "Unknown";
    public const string DefaultAvatarHero = "HeroCommon01";

    private readonly Dictionary<Guid, PlayerInfoDiscovery> _playerInfos = [];

    public event Action<PlayerInfoDiscovery>? PlayerInfoChanged;

    public PlayerModel Player { get; } = player;

    public CommandPipeline Pipeline { get; } = pipeline;

    public PlayerInfoDiscovery CreateDefaultPlayerInfoDiscovery() => new()
    {
        IconId = DefaultAvatarHero,
        HeroId = DefaultAvatarHero,
        PlayerName = UnknownName,
        NameProfanityStatus = ProfanityStatus.Clean,
    };

    public PlayerInfoDiscovery? GetOwnDiscoveryInfo() => _playerInfos.GetValueOrDefault(Pipeline.PublicId);

    public void CacheOwnInfo(PlayerInfoDiscovery info)
    {
        _playerInfos[Pipeline.PublicId] = info;
        PlayerInfoChanged?.Invoke(info);
    }
}
