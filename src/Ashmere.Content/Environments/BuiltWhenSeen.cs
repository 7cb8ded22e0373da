namespace Ashmere.Content.Environments;

using Ashmere.Combat;

/// <summary>Builds what belongs below its object when that is switched on for the first time; later copies share it.</summary>
public sealed class BuiltWhenSeen : SceneComponent, IBuiltWhenSeen
{
    public required Lazy<SceneObject> Content { get; set; }

    public void Build() => _ = Content.Value;

    protected override void OnEnable()
    {
        if (Transform.ChildCount == 0)
            World.Copy(Content.Value, Transform);
    }
}
