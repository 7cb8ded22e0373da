namespace Ashmere.UX;

/// <summary>Gives the world another light while the popup beside it is open.</summary>
public sealed class RenderSettingsConfiguration : SceneComponent
{
    private EnvironmentStateSettings? _previousRenderSettings;

    public EnvironmentStateSettings? Settings { get; set; }

    public void LoadRenderSettings()
    {
        if (Settings == null)
            return;
        _previousRenderSettings = EnvironmentStateSettings.Read(World.Use<WorldLight>());
        Settings.Apply(World.Use<WorldLight>());
    }

    public void RestorePreviousRenderSettings()
    {
        _previousRenderSettings?.Apply(World.Use<WorldLight>());
        _previousRenderSettings = null;
    }

    /// <summary>For designers: takes over the light as it is now.</summary>
    public void SaveRenderSettings() => Settings = EnvironmentStateSettings.Read(World.Use<WorldLight>());

    protected override void OnCreate()
    {
        if (Get<PopupBase>() is not { } popup)
            return;
        popup.Opened += LoadRenderSettings;
        popup.Closed += RestorePreviousRenderSettings;
    }
}
