namespace Ashmere.States;

/// <summary>
/// The picture while the game loads: its own, or one that the makers sent for this season. Its word comes as soon as there
/// are any texts.
/// </summary>
public sealed class LoadingScreen : SceneComponent
{
    private Sprite? _customIcon;

    public UiText LoadingLabel { get; set; } = null!;

    public SceneObject Progress { get; set; } = null!;

    /// <summary>The game's own picture.</summary>
    public SceneObject TutorialScreen { get; set; } = null!;

    public UiImage CustomScreen { get; set; } = null!;

    protected override void OnStart()
    {
        _customIcon = null;
        var (id, url) = (DeviceHelpers.GetLoadingScreenId(), DeviceHelpers.GetLoadingScreenUrl());
        // One that isn't on the device yet comes too late for this start.
        if (id.Length > 0 && url.Length > 0)
            SpriteDefinitions.GetSpriteFromCache(id, url, OnLoadCustomIcon);

        CustomScreen.Sprite = _customIcon;
        CustomScreen.Owner.Active = _customIcon != null;
        TutorialScreen.Active = _customIcon == null;
        LoadingLabel.Owner.Active = false;
    }

    protected override void OnFrame()
    {
        if (LoadingLabel.Owner.Active || !Localization.Instance.AppPackageLoaded)
            return;

        LoadingLabel.Text = Localization.Instance.GetText("LoadingScreen.Loading");
        LoadingLabel.Owner.Active = true;
    }

    private void OnLoadCustomIcon(Sprite? picture) => _customIcon = picture;
}
