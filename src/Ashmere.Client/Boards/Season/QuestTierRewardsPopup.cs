namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;

/// <summary>What a tier brings: one chest for each of its boards, and one when the season ends.</summary>
public sealed class QuestTierRewardsPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public static void Open(GuildQuestController questController, int tier) => PopupManager.Instance.Open<QuestTierRewardsPopup>(
        PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Init(questController, tier));

    public void Init(GuildQuestController questController, int tier) => Controller.Bind(new TierRewardsViewModel(questController, tier));
}
