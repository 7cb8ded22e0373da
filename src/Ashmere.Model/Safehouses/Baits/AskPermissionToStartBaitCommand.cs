namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks the region whether there is a place left at a bait.</summary>
public sealed class AskPermissionToStartBaitCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string BaitId = null!;
    public Guid SharedRegionId;

    public AskPermissionToStartBaitCommand() { }

    public AskPermissionToStartBaitCommand(PlayerModel player, string baitId, Guid sharedRegionId)
    {
        Player = new ModelRef<PlayerModel>(player);
        BaitId = baitId;
        SharedRegionId = sharedRegionId;
    }

    public override void Execute(ModelCommandContext context) => context.PublishCommand(
        SharedRegionId,
        new AskPermissionToStartBaitSharedCommand
        {
            MaxPlayers = context.GetGed().GetConfig<int>("Bait.MaxPlayerAmount"),
            SharedRegionId = SharedRegionId,
            BaitId = BaitId,
            Player = Player,
        });
}
