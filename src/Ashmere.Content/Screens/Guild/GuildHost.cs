namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;

/// <summary>Puts whoever invites the player at the gate, as the hero of the portrait.</summary>
internal sealed class GuildHost : SceneComponent
{
    public required SceneObject Place { get; set; }

    public void Show(PortraitInfo portrait)
    {
        while (Place.Transform.ChildCount > 0)
            Place.Transform.Children[0].Owner.Destroy();
        WelcomeStages.AddHost(Place, Heroes.NameOf(portrait.HeroId ?? PortraitInfo.DefaultHero));
        Place.MoveToLayer(Place.Layer);
    }
}
