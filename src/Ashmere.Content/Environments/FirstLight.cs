namespace Ashmere.Content.Environments;

/// <summary>A lamp that the player has just won. It flickers and burns while he looks, so that he sees who has lit it.</summary>
public sealed class FirstLight : SceneComponent
{
    private float _time;

    public required SceneObject Dark { get; set; }
    public required SceneObject Lit { get; set; }

    protected override void OnEnable() => Show(_time = 0);

    protected override void OnFrame() => Show(_time += World.Clock.Delta);

    private void Show(float seconds)
    {
        var burns = seconds is > 1.2f and < 1.3f or > 1.5f;
        (Dark.Active, Lit.Active) = (!burns, burns);
    }
}
