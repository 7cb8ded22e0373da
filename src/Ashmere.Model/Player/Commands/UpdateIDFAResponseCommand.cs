/*
 * Execute stamps the player with the command's time; no answer is stored, so the stamp tells when
 * the player was asked and not what came of it.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player was asked for the advertising id.</summary>
public sealed class UpdateIDFAResponseCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public UpdateIDFAResponseCommand() { }

    public UpdateIDFAResponseCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context) => Player.Ref.IdfaRequestedTimestamp = context.Time;
}
