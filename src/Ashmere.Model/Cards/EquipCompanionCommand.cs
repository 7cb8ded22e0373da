namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public sealed class EquipCompanionCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string CompanionId = null!;

    public EquipCompanionCommand() { }

    public EquipCompanionCommand(PlayerModel player, string companionId)
    {
        Player = new ModelRef<PlayerModel>(player);
        CompanionId = companionId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        if (player.GetItem(CompanionId) == null)
            throw new InvalidOperationException("EquipCompanionCommand executed with companion that's not in inventory");
        var ged = context.GetGed();
        _ = ged.Get<Hero>(CompanionId); // One that the game has given up must fail before anything changes.
        player.ChangeCompanion(CompanionId);
        player.InitHeroTalents(ged, [CompanionId]);
    }
}
