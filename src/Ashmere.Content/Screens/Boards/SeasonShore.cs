namespace Ashmere.Content.Screens;

/// <summary>Builds the shore with the light that the guild has reached.</summary>
internal sealed class SeasonShore : SceneComponent
{
    private int _tier;

    public required SceneObject Place { get; set; }

    public int Tier
    {
        set
        {
            if (_tier == value)
                return;
            _tier = value;
            while (Place.Transform.ChildCount > 0)
                Place.Transform.Children[0].Owner.Destroy();
            Place.AddChild(SeasonStage.Build(value));
            Place.MoveToLayer(Place.Layer);
        }
    }
}
