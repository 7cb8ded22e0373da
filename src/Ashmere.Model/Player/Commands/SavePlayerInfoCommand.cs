/*
 * Execute hands its fields to the static SavePlayerInfo, which puts a completed copy of the card
 * on the player and publishes it. In between, PayForName settles the token for a new name, and
 * RememberNameUpdate notes the change on the player and on the card. Publishing comes last, so the
 * card goes out with the profanity status that was set on the way.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Saves the player's public card and publishes it.</summary>
public sealed class SavePlayerInfoCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public PlayerInfoDiscovery PlayerInfo = null!;
    public string? Country;
    public NameUpdateType NameUpdateType;

    public SavePlayerInfoCommand() { }

    public SavePlayerInfoCommand(
        PlayerModel player, PlayerInfoDiscovery playerInfo, string? country, NameUpdateType nameUpdateType)
    {
        Player = new ModelRef<PlayerModel>(player);
        PlayerInfo = playerInfo;
        Country = country;
        NameUpdateType = nameUpdateType;
    }

    public override void Execute(ModelCommandContext context) =>
        SavePlayerInfo(context, Player, PlayerInfo, Country, NameUpdateType);

    /// <summary>
    /// Static, so that SetupNewPlayerCommand can save the first card within its own run.
    /// </summary>
    public static void SavePlayerInfo(
        ModelCommandContext context,
        ModelRef<PlayerModel> Player,
        PlayerInfoDiscovery PlayerInfo,
        string? Country,
        NameUpdateType nameUpdateType)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        // Has to be read before player.Info is replaced below, because PayForName compares the old
        // name with the new one.
        var oldInfo = player.Info;

        // A copy, because the command still has to travel as it was given.
        var info = PlayerInfo.Clone();
        // The ids come from the context and the player and overwrite whatever the given card held.
        info.PlayerId = context.PublicId;
        info.InboxId = player.InboxId;
        info.GuildId = player.GuildId;
        player.Info = info;
        // Null means that no country was given, and the known one stays.
        player.Country = Country ?? player.Country;

        if (nameUpdateType != NameUpdateType.None && PayForName(player, ged, oldInfo, info))
            RememberNameUpdate(player, ged, info, nameUpdateType, context.Time);
        context.SaveDiscoverable(info);
    }

    /// <summary>False when a new name costs a token that the player doesn't have.</summary>
    private static bool PayForName(PlayerModel player, Ged ged, PlayerInfoDiscovery? oldInfo, PlayerInfoDiscovery info)
    {
        // The same name costs nothing, nor does a new one while the token feature is closed to the
        // player. Without an old card the old name counts as null, so a first name goes on to the
        // token check.
        if (oldInfo?.PlayerName == info.PlayerName
            || !FeatureUnlock.IsEnabled(player, ged, GameFeature.RequiresNameChangingToken))
            return true;
        if (!player.HasNameChangingToken())
            return info.IsProfane; // Who has to change the name needn't pay for it.
        player.ConsumeItem(new ItemModel { Id = CurrencyHelpers.ChangeNameToken, Amount = 1 });
        return true;
    }

    private static void RememberNameUpdate(
        PlayerModel player, Ged ged, PlayerInfoDiscovery info, NameUpdateType nameUpdateType, long time)
    {
        player.Blackboard.SetToggle(BlackboardModel.ToggleHasPlayerEverChangedNames, true);
        if (nameUpdateType == NameUpdateType.Unchanged)
            return;
        // The card is changed here, after it was put on the player and before it is published.
        if (FeatureUnlock.IsEnabled(player, ged, GameFeature.ProfanityFiltering))
            info.NameProfanityStatus = ProfanityStatus.Clean;
        // ChangedToDefault gets past the return above but doesn't move the time of the last
        // change.
        if (nameUpdateType == NameUpdateType.Changed)
            player.LastNameChangeTimestamp = time;
    }
}
