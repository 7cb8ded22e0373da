namespace Ashmere.UX.Popup;

/// <summary>What the player won or bought and has not seen yet, because the game ended or something came in between.</summary>
public sealed class UnclaimedRewards(CommandPipeline pipeline, PlayerModel player)
{
    /// <summary>Whether something waits that only the map tells of.</summary>
    public bool HasLatecomers => player.AwardedRewards.Exists(static reward => reward.IsLatecomer());

    /// <summary>Whether it was won where the player is. What came by itself wasn't.</summary>
    public static bool IsFromHere(GachaModel reward) => !reward.IsLatecomer();

    /// <summary>Whether it comes from the trader.</summary>
    public static bool IsBought(GachaModel reward) => reward.Source == GachaSource.ShopTransaction;

    /// <summary>A frame routine that tells of them, and shows them one after the other.</summary>
    public IEnumerator Announce()
    {
        if (player.UncollectedIAPs.Count > 0)
            yield return Announce(player.UncollectedIAPs, "Map.UnclaimedItems.Message.IAP", () => Show(RewardPopupType.IAP));
        if (player.AwardedRewards.Count > 0 || player.UnclaimedInfestedSite != null)
            yield return Announce(player.AwardedRewards, "Map.UnclaimedItems.Message.Gacha", CollectUnclaimedRewards);
    }

    /// <summary>At once, for whoever hasn't got to a map yet: the lessons before it count on what was won.</summary>
    public IEnumerator OpenBeforeLessons()
    {
        if (player.AwardedRewards.Count == 0 || player.Checkpoints.IsPassed(Checkpoint.Map101Introduced))
            yield break;
        yield return SpriteDefinitions.Instance.LoadAssetBundlesForGachas(player.AwardedRewards, pipeline);
        Show(RewardPopupType.Basic);
        while (PopupManager.Instance.IsOpen<RewardPopup>())
            yield return null;
    }

    private IEnumerator Announce(List<GachaModel> rewards, string messageId, Action collect)
    {
        yield return SpriteDefinitions.Instance.LoadAssetBundlesForGachas(rewards, pipeline);
        PopupManager.Instance.Open<WarningPopup>(PopupManager.OpenFlags.CloseOthers, popup => popup.Initialize(
            Localization.Instance.GetText("Map.UnclaimedItems.Title"), Localization.Instance.GetText(messageId),
            Localization.Instance.GetText("Map.UnclaimedItems.Button"), collect, null, null, true, null));
        while (PopupManager.Instance.IsOpen<WarningPopup>() || PopupManager.Instance.IsOpen<RewardPopup>())
            yield return null;
    }

    private void CollectUnclaimedRewards()
    {
        if (player.UnclaimedInfestedSite != null)
            pipeline.ExecuteCommand(new ClaimCompletionRewardCommand(player));
        if (player.AwardedRewards.Count > 0)
            Show(RewardPopupType.Basic);
    }

    private void Show(RewardPopupType type) => PopupManager.Instance.Open<RewardPopup>(
        popup => popup.Initialize(pipeline, player, null, type, collectAllRewards: false));
}
