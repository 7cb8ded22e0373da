namespace Ashmere.UX.ViewModel;

using System.Globalization;

/// <summary>Those who fight together, the weapon of the one who leads them, and who he is.</summary>
/// <param name="player">Null where it is plain whose team it is, as for the next two.</param>
/// <param name="guild">His guild.</param>
/// <param name="playerTrophies">What he has won.</param>
public sealed class PlayerTeamInfoViewModel(PlayerInfoDiscovery? player = null, GuildDiscovery? guild = null, int playerTrophies = 0) : ViewModelBase
{
    private readonly int _attackTeamSize = Ged.Instance.GetConfig<int>("RequiredAttackTeamSize");
    private readonly int _defenseTeamSize = Ged.Instance.GetConfig<int>("RequiredDefenseTeamSize");

    public List<ItemViewModel> TeamMembers { get; set; } = [];
    public List<ItemViewModel> TeamMembersFirstRow => TeamMembers.GetRange(0, Math.Min(_attackTeamSize, TeamMembers.Count));

    /// <summary>Those who only defend; none unless all of them are there.</summary>
    public List<ItemViewModel> TeamMembersSecondRow =>
        _defenseTeamSize > _attackTeamSize && TeamMembers.Count >= _defenseTeamSize ? TeamMembers[_attackTeamSize.._defenseTeamSize] : [];

    public ItemViewModel? CurrentWeapon { get; set; }
    public LeanItemViewModel? Grenades { get; private set; }
    public bool HasGrenades => Grenades != null;
    public string GrenadesAmount => Grenades?.Amount ?? "0";
    public float GrenadesAmountProgress => Grenades?.AmountProgress ?? 0;
    public int PowerLevel => PlayerModelHelpers.GetTeamPowerDisplayValue(Ged.Instance, TeamMembers.ConvertAll(member => member.Item));

    public PortraitInfo? Portrait => player == null ? null : PlayerInfoController.CreatePortraitInfo(player);
    public string PlayerLevel => player?.Level.ToString(CultureInfo.InvariantCulture) ?? "";
    public string PlayerName => player == null ? "" : DiscoveryClientHelper.GetFilteredName(player, isSelf: false);
    public string GuildTag => guild == null ? "" : $"[{DiscoveryClientHelper.GetFilteredTag(guild, canEditDetails: false)}]";
    public int Trophies { get; set; } = playerTrophies;

    public void SetGrenades(ItemModel grenades, PlayerModel owner) => Grenades = new(grenades, showFatigue: false, owner, pipeline: null, healthLeft: 1);

    public bool IsHeroInTeam(string heroId) => GetTeamMemberIndex(heroId) >= 0;

    /// <summary>−1 for whoever isn't in the team.</summary>
    public int GetTeamMemberIndex(string memberId) => TeamMembers.FindIndex(member => member.Id == memberId);
}
