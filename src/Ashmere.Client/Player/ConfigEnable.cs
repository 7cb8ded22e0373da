namespace Ashmere.Client.Services;

/// <summary>Shows those children whose names stand in a tunable.</summary>
public sealed class ConfigEnable : SceneComponent
{
    public string ConfigKey { get; set; } = "";

    /// <summary>What holds as long as the tunable says nothing.</summary>
    public bool EnableByDefault { get; set; } = true;

    protected override void OnCreate()
    {
        if (ConfigKey.Length == 0)
            throw new ArgumentException($"ConfigEnable in {Owner.Name} needs ConfigKey set.");
        var names = Ged.Instance.Find<Configuration>(ConfigKey)?.StringValue ?? "";
        foreach (var child in Transform.Children)
            child.Owner.Active = names.Length == 0 ? EnableByDefault : names.Contains(child.Owner.Name, StringComparison.Ordinal);
    }
}
