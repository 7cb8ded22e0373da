namespace Ashmere.UX.ViewModel;

/// <summary>What all parts of the quests screen work with.</summary>
/// <param name="Canvas">Where the screen lies; without it nothing flies.</param>
public sealed record QuestsAndBattlePassReferences(CommandPipeline Pipeline, PlayerModel Player, QuestsAndBattlePassController Controller, Canvas? Canvas)
{
    /// <summary>Opens the chests of what the command claims. The map tells of what waited before.</summary>
    public void Claim(ModelCommand command, Action? onClose)
    {
        var waiting = Player.AwardedRewards.ToList();
        Pipeline.ExecuteCommand(command);
        var claimed = Player.AwardedRewards.Except(waiting).ToList();
        if (claimed.Count > 0)
            PopupManager.Instance.Open<RewardPopup>(
                PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive,
                popup => popup.Initialize(Pipeline, Player, onClose, RewardPopupType.Basic, collectAllRewards: false, claimed.Contains));
    }
}
