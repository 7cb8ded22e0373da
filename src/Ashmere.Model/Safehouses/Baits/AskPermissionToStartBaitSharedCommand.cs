namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AskPermissionToStartBaitSharedCommand : SharedCommand
{
    public int MaxPlayers;
    public Guid SharedRegionId;
    public string BaitId = null!;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(SharedCommandContext context)
    {
        // The log knows this command by its first name.
        if (context.GetModel<SharedRegionModel>("StartBaitSharedCommand") is not { } region
            || context.SenderId != context.PublicId)
            return;
        var bait = region.Baits.Find(bait => bait.Id == BaitId);
        context.SendTrustedCommand(
            new AskPermissionToStartBaitTrustedCommand
            {
                CanPlayBait = bait?.IsPlayerAllowedToPlay(MaxPlayers, context.SenderId) == true,
                Player = Player,
                SharedRegionId = SharedRegionId,
                BaitId = BaitId,
            },
            false);
    }
}
