/*
 * Holds what the team popup shows and passes the player's taps on to it. Places and collection are
 * two lists of lean cards, each with one flag that the popup changes. Event turns the name of an
 * action into a call on the popup and then asks for a redraw. The view model itself decides
 * nothing about who joins the team.
 */
namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.UX.ViewModel;

public sealed partial class TeamEditPopup
{
    /// <summary>A place in the team. Whoever left it is still known.</summary>
    public sealed class TeamMemberViewModel(ItemModel item, bool hasTeamMember, PlayerModel player, CommandPipeline pipeline) : LeanItemViewModel(item, true, player, pipeline, 1)
    {
        /// <summary>
        /// False frees the place but leaves Item as it was, so whoever reads Item must look at this
        /// flag first.
        /// </summary>
        public bool HasTeamMember { get; set; } = hasTeamMember;
    }

    public sealed class TeamEditCollectionItemViewModel(ItemModel item, bool isSelected, PlayerModel player, CommandPipeline pipeline)
        : LeanItemViewModel(item, true, player, pipeline, 1)
    {
        public bool IsSelected { get; set; } = isSelected;
    }

    public sealed class TeamEditPopupViewModel(List<TeamMemberViewModel> team, List<TeamEditCollectionItemViewModel> heroes, PlayerModel player, TeamEditPopup popup)
        : ViewModelBase
    {
        public List<TeamMemberViewModel> TeamMembers { get; } = team;
        public List<TeamEditCollectionItemViewModel> HeroCollection { get; } = heroes;
        /// <summary>
        /// Also true for a list without places.
        /// </summary>
        public bool HasValidTeam => TeamMembers.TrueForAll(member => member.HasTeamMember);
        public string TeamName => player.Info is { } info && !DiscoveryClientHelper.IsUnnamed(info)
            ? Localization.Instance.GetText("TeamEditPopup.TeamName", DiscoveryClientHelper.GetFilteredName(info, isSelf: true))
            : Localization.Instance.GetText("TeamEditPopup.TeamName.Self");

        public string PowerLevel => Power.ToString(CultureInfo.InvariantCulture);

        /// <summary>
        /// Leaves out free places, whose Item would otherwise still add the power of the hero who
        /// left.
        /// </summary>
        private int Power => PlayerModelHelpers.GetTeamPowerDisplayValue(Ged.Instance, [.. TeamMembers.Where(member => member.HasTeamMember).Select(member => member.Item)]);

        public override void Event(string action, object? item, MviBindingBase? sender)
        {
            switch (action)
            {
                case "Select" or "Remove" or "TeamMemberClicked":
                    // The base type lets cards of both lists through. A free place is turned away,
                    // because OnChoose would find its remembered hero absent from the team and put
                    // him back.
                    if (item is LeanItemViewModel hero and not TeamMemberViewModel { HasTeamMember: false })
                        popup.OnChoose(hero.Item.Id);
                    break;
                case "CardDetails":
                    if (item is LeanItemViewModel card)
                        popup.ShowDetails(card.Item);
                    break;
                // Without a sender there is nothing to hang the tooltip on, and the action falls
                // through to the exception below.
                case "Power" when sender != null:
                    Tooltip.Explain(sender.Owner, ItemViewModel.PowerExplanation);
                    break;
                case "ShowMissingMembersTooltip":
                    popup.ShowMissingMembersTooltip();
                    break;
                // Closing means applying: with a place still free the popup stays open.
                case "Close":
                    popup.OnClickApplyChanges();
                    break;
                default:
                    throw new InvalidOperationException("Invalid action: " + action);
            }

            // The flags on the cards are plain properties that announce no change, so the redraw
            // has to be asked for here.
            MarkDirty();
        }
    }
}
