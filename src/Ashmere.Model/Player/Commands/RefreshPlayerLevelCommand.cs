namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Raises the level as far as the experience reaches. Part of other commands.</summary>
public static class RefreshPlayerLevelCommand
{
    public static void Execute(ModelCommandContext context, ModelRef<PlayerModel> Player) =>
        Player.Ref.RefreshLevel(context.GetGed(), context.Time);
}
