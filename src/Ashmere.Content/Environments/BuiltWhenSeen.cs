namespace Ashmere.Content.Environments;

/// <summary>Builds what belongs below its object when that is switched on for the first time; later copies share it.</summary>
public sealed class BuiltWhenSeen : SceneComponent
{
    public required Lazy<SceneObject> Content { get; set; }

    protected override void OnEnable()
    {
        if (Transform.ChildCount == 0)
            World.Copy(Content.Value, Transform);
    }
}
