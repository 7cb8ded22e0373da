namespace Ashmere.Model.SupportCommands;

using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Sets the level, without the rewards on the way.</summary>
public sealed class ChangePlayerLevelSupportCommand : PlayerSupportCommand
{
    public int Level;

    public override void Execute(ModelCommandContext context)
    {
        // 0 lets the player begin anew; a level that the game doesn't know would leave the player without rules.
        if (Level is < 0 or > ushort.MaxValue
            || (Level != 0 && context.GetGed().Find<PlayerLevel>(Level.ToString(CultureInfo.InvariantCulture)) == null))
            context.VexoContext.LoggingService.Error(() => $"There is no player level {Level}");
        else
            Player.Ref.Level = (ushort)Level;
    }
}
