/*
 * Lets the player swap heroes in and out of his attack team. Init must run first, as it sets the
 * controller, the pipeline and the view model that the other methods use. Taps arrive through the
 * view model's Event and end in OnChoose, which changes only the view model. The chosen team goes
 * to the player in OnClickApplyChanges, and only when each place is taken.
 */
namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

/// <summary>Puts the player's team together when no mission waits. It holds once all its places are taken.</summary>
public sealed partial class TeamEditPopup : PopupBase
{
    private PlayerController _playerController = null!;
    private CommandPipeline _pipeline = null!;
    private TeamEditPopupViewModel _viewModel = null!;

    public MviController PopupMviController { get; set; } = null!;
    public ScrollView CollectionScroll { get; set; } = null!;

    /// <summary>Tells that there are places left.</summary>
    public SceneObject IncompleteTeamTooltip { get; set; } = null!;

    private PlayerModel Player => _playerController.Player;

    public void Init(PlayerController playerController, CommandPipeline pipeline)
    {
        (_playerController, _pipeline) = (playerController, pipeline);
        // Must come before the view model, which makes one place for each id in AttackTeam and
        // marks it as taken.
        if (Player.AttackTeam.Count != Ged.Instance.GetConfig<int>("RequiredAttackTeamSize"))
            PlayerModelClientHelpers.ChooseRandomTeam(Player, pipeline);
        _viewModel = new TeamEditPopupViewModel(
            Player.AttackTeam.ConvertAll(id => new TeamMemberViewModel(Player.GetItem(id)!, true, Player, pipeline)),
            [
                .. playerController.FilterItemsWith(Ged.Instance, ItemType.Hero).Where(item => Ged.Instance.Get<Item>(item.Id).Category != ItemCategory.Invisible)
                    .OrderByDescending(item => PlayerModelHelpers.GetPowerLevel(item, Ged.Instance))
                    .Select(item => new TeamEditCollectionItemViewModel(item, Player.AttackTeam.Contains(item.Id), Player, pipeline)),
            ],
            Player, this);
        PopupMviController.Bind(_viewModel).WithUpdatesAfterCommands(pipeline);
        CollectionScroll.VerticalPosition = 1;
        IncompleteTeamTooltip.Active = false;
    }

    public void ShowMissingMembersTooltip() => IncompleteTeamTooltip.Active = true;

    /// <summary>Takes a hero into the first free place, or out of the team.</summary>
    public void OnChoose(string itemId)
    {
        // Places keep their order. If B leaves A, B, C, the middle place is free, and choosing D
        // gives A, D, C. With no place free, a new hero changes nothing.
        var team = _viewModel.TeamMembers;
        // The flag is part of the test because a free place still carries the id of its last hero,
        // who must be able to come back.
        if (team.Find(member => member.HasTeamMember && member.Item.Id == itemId) is { } chosen)
            chosen.HasTeamMember = false;
        else if (team.FindIndex(member => !member.HasTeamMember) is >= 0 and var free)
            team[free] = new TeamMemberViewModel(Player.GetItem(itemId)!, true, Player, _pipeline);
        else
            return;
        // Marks are worked out afresh from the places, so the collection cannot drift from the
        // team.
        _viewModel.HeroCollection.ForEach(hero => hero.IsSelected = team.Exists(member => member.HasTeamMember && member.Item.Id == hero.Item.Id));
        // Can only hide the tooltip, never show it: it goes once the last place is filled and
        // otherwise stays as it was.
        IncompleteTeamTooltip.Active &= !_viewModel.HasValidTeam;
    }

    public void OnClickApplyChanges()
    {
        // Nothing is sent and the popup stays open while a place is free.
        if (!_viewModel.HasValidTeam)
            return;
        PlayerModelClientHelpers.ChooseTeam(Player, _pipeline, _viewModel.TeamMembers.Select(member => member.Item.Id));
        PopupManager.Instance.Close(this);
    }

    private void ShowDetails(ItemModel hero) => PopupManager.Instance.Open<ItemDetailsPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
        popup.BindItem(hero, Player, _pipeline, _playerController.FilterItemsWith(Ged.Instance, ItemType.Hero), false, false, true, null));
}
