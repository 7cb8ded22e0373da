namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes a name away that hurts others.</summary>
public sealed class ForcePlayerNameChangeSupportCommand : PlayerSupportCommand
{
    public override void Execute(ModelCommandContext context)
    {
        if (Player.Ref.Info is not { } info)
            return;
        info.NameProfanityStatus = ProfanityStatus.Profane;
        info.PlayerName = NameGenerationHelpers.GenerateDefaultPlayerName(context.PublicId);
        context.SaveDiscoverable(info);
    }
}
