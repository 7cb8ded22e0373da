/*
 * Reports guild and id of the new flag, which had no id yet when the player's own command ran.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class BuildRallyFlagForGuildTrustedCommand : TrustedCommand, IReadOnlyModelCommand
{
    public RallyFlagModel RallyFlag = null!;

    public override void Execute(ModelCommandContext context) => RallyFlag.Report(context);
}
