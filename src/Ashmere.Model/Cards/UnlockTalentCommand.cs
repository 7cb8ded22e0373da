namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Unlocks the next talent of a hero or a weapon for tokens.</summary>
public sealed class UnlockTalentCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string ItemId = null!;
    public TalentType TalentType;

    /// <summary>Whether it is paid with the tutorial's own token.</summary>
    public bool IsTutorialTalent;

    public UnlockTalentCommand() { }

    public UnlockTalentCommand(PlayerModel player, string itemId, TalentType talentType, bool isTutorialTalent)
    {
        Player = new ModelRef<PlayerModel>(player);
        ItemId = itemId;
        TalentType = talentType;
        IsTutorialTalent = isTutorialTalent;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        var requiredLevel = ged.GetConfig<int>("Talents.RequiredLevel");
        if (player.Level < requiredLevel)
            throw new InvalidOperationException(
                $"Can't unlock talent. Player level is {player.Level}, should be at least {requiredLevel}.");
        if (TalentType == TalentType.None)
            throw new InvalidOperationException($"Invalid talent type {TalentType} for leveling up.");

        var isHero = TalentType == TalentType.Hero;
        var cost = GetLevelUpCost(ged);
        var tokenId = isHero ? CurrencyHelpers.LevelUpHeroToken : CurrencyHelpers.LevelUpWeaponToken;
        if (IsTutorialTalent)
            (tokenId, cost) = (CurrencyHelpers.GetTutorialTalentIdForTalentId(tokenId), 1);
        var token = player.GetItem(tokenId);
        if (token == null || token.Amount < cost)
            throw new InvalidOperationException("Can't level up. Not enough level up tokens found in inventory.");
        if (!(isHero ? player.UnlockNextHeroTalent(ged, ItemId) : player.UnlockNextWeaponTalent(ged, ItemId)))
            throw new InvalidOperationException($"Failed to unlock new talent for: {ItemId}.");
        token.ConsumeAmount(cost);

        if (isHero && ItemId == player.CurrentCompanionId)
            player.InitHeroTalents(ged, [ItemId]);
        else if (TalentType == TalentType.Weapon && ItemId == player.CurrentWeaponId)
            player.InitWeaponTalents(ged, null);
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData(QuestHook.ModCardState, player, ged), Player, context);
    }

    /// <summary>The tokens that a talent of the card costs.</summary>
    public int GetLevelUpCost(Ged ged) => TalentLevelUpHelper.GetLevelUpCost(ged, ged.Get<Item>(ItemId).Rarity);
}
