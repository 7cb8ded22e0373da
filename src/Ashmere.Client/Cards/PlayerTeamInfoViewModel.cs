using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX.ViewModel;

/// <summary>Those who fight together, and the weapon of the one who leads them.</summary>
public sealed class PlayerTeamInfoViewModel : ViewModelBase
{
    public List<ItemViewModel> TeamMembers { get; set; } = [];
    public ItemViewModel? CurrentWeapon { get; set; }
    public int PowerLevel => PlayerModelHelpers.GetTeamPowerDisplayValue(Ged.Instance, TeamMembers.ConvertAll(member => member.Item));

    public bool IsHeroInTeam(string heroId) => GetTeamMemberIndex(heroId) >= 0;

    /// <summary>−1 for whoever isn't in the team.</summary>
    public int GetTeamMemberIndex(string memberId) => TeamMembers.FindIndex(member => member.Id == memberId);
}
