namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The verdict on the player's name. A name that nobody should read makes room for a plain one.</summary>
public sealed class UpdatePlayerProfanityStatusCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public ProfanityStatus NameProfanityStatus;

    public UpdatePlayerProfanityStatusCommand() { }

    public UpdatePlayerProfanityStatusCommand(PlayerModel player, ProfanityStatus nameProfanityStatus)
    {
        Player = new ModelRef<PlayerModel>(player);
        NameProfanityStatus = nameProfanityStatus;
    }

    public override void Execute(ModelCommandContext context)
    {
        var info = Player.Ref.Info!;
        info.NameProfanityStatus = NameProfanityStatus;
        if (NameProfanityStatus == ProfanityStatus.Profane)
            info.PlayerName = NameGenerationHelpers.GenerateDefaultPlayerName(context.PublicId);
        context.SaveDiscoverable(info);
    }
}
