namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Forgets news that are gone.</summary>
public sealed class NewsSeenCleanCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<string> _newsItemIds = null!;

    public NewsSeenCleanCommand() { }

    public NewsSeenCleanCommand(PlayerModel player, List<string> newsItemIds)
    {
        Player = new ModelRef<PlayerModel>(player);
        _newsItemIds = newsItemIds;
    }

    public override void Execute(ModelCommandContext context)
    {
        foreach (var id in _newsItemIds)
            Player.Ref.NewsSeen.Remove(id);
    }
}
