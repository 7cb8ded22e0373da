namespace Ashmere.UX;

using Ashmere.GuildQuest;
using Ashmere.Model.Analytics;
using Ashmere.States;

/// <summary>A guild that would have the player, and what he gets for his first one.</summary>
public sealed class GuildJoinViewModel(
    PlayerModel player, CommandPipeline pipeline, GuildController guilds, GuildDiscovery guild, QuestBoardTierStack_Stack stack) : ViewModelBase
{
    private readonly int _memberCap = Ged.Instance.GetConfig<int>("Guild.MemberCap");
    private readonly Gacha_DropItem? _currency = FindCurrency();

    /// <summary>For the emblem.</summary>
    public GuildDiscovery Guild => guild;

    public string GuildName => DiscoveryClientHelper.GetFilteredName(guild, canEditDetails: false);

    public string GuildTag => DiscoveryClientHelper.GetFilteredTag(guild, canEditDetails: false);

    public string GuildDescription => DiscoveryClientHelper.GetFilteredDescription(guild, canEditDetails: false);

    public string MemberCount => $"{guild.MemberCount}/{_memberCap}";

    public string TierName => Text(QuestHelpers.GetTierTitleLocalizationId(stack));

    public Sprite? Emblem => QuestBoardAssetHolder.Instance.GetTierEmblemSprite(stack);

    public Sprite? SurvivorGroupImage => GuildForceViewModel.GetGroupImage();

    public bool HasClaimableReward => _currency != null && player.Blackboard.GetToggle(BlackboardModel.HasJoinGuildRewardCollectAvailable);

    public string JoinButtonText => Text(HasClaimableReward ? "GuildJoinPopup.JoinAndClaim.Text" : "GuildJoinPopup.Join.Text");

    public Sprite? ItemCurrencyIcon => _currency == null ? null : ShopUtil.GetCurrencyIcon(_currency.Item.Id);

    public bool HasCurrencyIcon => ItemCurrencyIcon != null;

    public int ItemCurrencyAmount => _currency?.Amount ?? 0;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        base.Event(action, item, sender);
        PopupManager.Instance.Close<GuildJoinPopup>();
        switch (action)
        {
            case "OpenSocial":
                StateManager.Instance.ApplyStateTransition("social");
                PopupManager.Instance.Get<SocialWidget>(widget => widget.ChangeMode(SocialWidget.SocialMode.Search));
                Report("Search");
                break;
            case "JoinGuild":
                guilds.DisplayJoinCooldownWarningPromptIfNeeded(GuildName, accepted =>
                {
                    if (!accepted)
                        return;
                    if (HasClaimableReward)
                        ClaimAndJoin();
                    else
                        Join();
                });
                break;
            case "ClosePopup":
                Report("Cancel");
                break;
        }
    }

    private static Gacha_DropItem? FindCurrency()
    {
        var name = Ged.Instance.GetConfig<string>("GuildJoin.Reward");
        return Ged.Instance.Gacha!.Find(row => row.Name == name)?.DropItem.Find(drop => drop.Item.Category == ItemCategory.Currency);
    }

    private static string Text(string key) => Localization.Instance.GetText(key);

    private void ClaimAndJoin()
    {
        pipeline.ExecuteCommand(new ClaimJoinGuildRewardCommand(player));
        PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(pipeline, player, Join, RewardPopupType.Basic, collectAllRewards: false));
    }

    private void Join()
    {
        guilds.JoinGuild(guild);
        StateManager.Instance.ApplyStateTransition("quests");
        Report("JoinGuild");
    }

    private void Report(string what) => pipeline.ExecuteCommand(new UniversalAnalyticsCommand($"GuildJoinPopup_{what}", null));
}
