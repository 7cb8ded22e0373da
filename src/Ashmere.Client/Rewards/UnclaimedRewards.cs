namespace Ashmere.UX.Popup;

/// <summary>What the player won or bought and has not seen yet, because the game ended or something came in between.</summary>
public sealed class UnclaimedRewards(CommandPipeline pipeline, PlayerModel player)
{
    /// <summary>Whether something came by itself because its time was over. All else is shown by the screen where it was won.</summary>
    public bool HasHandedOver => player.AwardedRewards.Exists(static reward => reward.Source
        is GachaSource.InitQuests or GachaSource.InitBattlePass or GachaSource.HandOverQuestBoard or GachaSource.ClaimTolvarsBikeReward or GachaSource.GuildReward);

    /// <summary>A frame routine that tells of them, and shows them one after the other.</summary>
    public IEnumerator Announce()
    {
        if (player.UncollectedIAPs.Count > 0)
            yield return Announce(player.UncollectedIAPs, "Map.UnclaimedItems.Message.IAP", () => Show(RewardPopupType.IAP));
        if (player.AwardedRewards.Count > 0 || player.UnclaimedInfestedSite != null)
            yield return Announce(player.AwardedRewards, "Map.UnclaimedItems.Message." + NameOrigin(), CollectUnclaimedRewards);
    }

    /// <summary>Where all of it comes from, if that is one place with words of its own.</summary>
    private string NameOrigin() => player.UnclaimedInfestedSite == null && player.AwardedRewards.DistinctBy(reward => reward.Source).ToList() is [var only]
        ? only.Source switch
        {
            GachaSource.HandOverQuestBoard => "Board",
            GachaSource.ClaimTolvarsBikeReward => "Bike",
            GachaSource.GuildReward => "Gift",
            _ => "Gacha",
        }
        : "Gacha";

    private IEnumerator Announce(List<GachaModel> rewards, string messageId, Action collect)
    {
        yield return SpriteDefinitions.Instance.LoadAssetBundlesForGachas(rewards, pipeline);
        PopupManager.Instance.Open<WarningPopup>(PopupManager.OpenFlags.CloseOthers, popup => popup.Initialize(
            Localization.Instance.GetText("Map.UnclaimedItems.Title"), Localization.Instance.GetText(messageId),
            Localization.Instance.GetText("Map.UnclaimedItems.Button"), collect, null, null, true, null));
        // Whoever closes it with Escape hears of them again next time.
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
