namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;

/// <summary>Gathers members round a fire, as the heroes of their portraits.</summary>
internal sealed class GuildCamp : SceneComponent
{
    private const int Most = 5;

    private List<string> _heroes = [];

    public required SceneObject People { get; set; }

    public void Show(List<GuildMemberViewModel> members)
    {
        List<string> heroes = [.. members.Take(Most).Select(member => Heroes.NameOf(member.Portrait?.HeroId ?? PortraitInfo.DefaultHero))];
        if (heroes.SequenceEqual(_heroes))
            return;
        _heroes = heroes;
        while (People.Transform.ChildCount > 0)
            People.Transform.Children[0].Owner.Destroy();
        GuildStages.Gather(People, heroes);
        People.MoveToLayer(People.Layer);
    }
}
