namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class NewsSeenCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string _newsItemId = null!;

    public NewsSeenCommand() { }

    public NewsSeenCommand(PlayerModel player, string newsItemId)
    {
        Player = new ModelRef<PlayerModel>(player);
        _newsItemId = newsItemId;
    }

    public override void Execute(ModelCommandContext context)
    {
        if (!Player.Ref.HasSeenNews(_newsItemId))
            Player.Ref.NewsSeen.Add(_newsItemId);
    }
}
