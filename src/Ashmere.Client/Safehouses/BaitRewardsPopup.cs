namespace Ashmere.UX.Popup;

/// <summary>What a bait brings, from the first wave to the last.</summary>
public sealed class BaitRewardsPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    /// <summary>Stands beside the row that was tapped, with its chances.</summary>
    public TooltipObject Tooltip { get; set; } = null!;

    /// <summary>Has a child for each bait, by the name of its item.</summary>
    public SceneObject Bells { get; set; } = null!;

    /// <param name="player">Whose chances are shown.</param>
    /// <param name="baitType">The kind of bait.</param>
    /// <param name="baitItemId">What it was built from.</param>
    /// <param name="reached">The reward that the player has for now.</param>
    public void Init(PlayerModel player, string baitType, string baitItemId, Bait? reached)
    {
        Tooltip.Owner.Active = false;
        foreach (var bells in Bells.Transform.Children)
            bells.Owner.Active = bells.Owner.Name == baitItemId;
        Controller.Bind(new BaitRewardsViewModel(player, baitType, Tooltip) { BaitItemId = baitItemId, Reached = reached });
    }
}
