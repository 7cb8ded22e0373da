/*
 * Execute logs the social id type and stores it on the player in place of the last one.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class UpdateSocialIdTypeCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public SocialIdType SocialIdType;

    public UpdateSocialIdTypeCommand() { }

    public UpdateSocialIdTypeCommand(PlayerModel player, SocialIdType socialIdType)
    {
        Player = new ModelRef<PlayerModel>(player);
        SocialIdType = socialIdType;
    }

    public override void Execute(ModelCommandContext context)
    {
        // The message is passed as a function, so its text is built when the logging service calls
        // for it.
        context.VexoContext.LoggingService.Info(() => $"Updating SocialIdType to: {SocialIdType}");
        Player.Ref.LastValidSocialIdType = SocialIdType;
    }
}
