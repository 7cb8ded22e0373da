namespace Ashmere.Client.Services;

/// <summary>Lets a part of a screen depend on one feature. It asks once, when the part starts.</summary>
public sealed class FeatureEnable : SceneComponent
{
    public GameFeature Feature { get; set; }

    /// <summary>For parts that are there only without the feature.</summary>
    public bool Negate { get; set; }

    /// <summary>What the rest of the settings means. By default the component's own object.</summary>
    public SceneObject? Root { get; set; }

    /// <summary>Is copied below the root.</summary>
    public SceneObject? Template { get; set; }

    /// <summary>Goes when the answer is yes.</summary>
    public SceneObject? Remove { get; set; }

    public bool SetChildrenEnabled { get; set; }

    public bool SetRootEnabled { get; set; }

    protected override void OnStart()
    {
        var isOn = GameFeatureManager.Instance.IsEnabled(Feature, true) != Negate;
        var root = Root ?? Owner;
        if (isOn && Template != null)
            World.Copy(Template, root.Transform);
        if (SetChildrenEnabled)
        {
            foreach (var child in root.Transform.Children)
                child.Owner.Active = isOn;
        }

        if (SetRootEnabled)
            root.Active = isOn;
        if (isOn)
            Remove?.Destroy();
    }
}
