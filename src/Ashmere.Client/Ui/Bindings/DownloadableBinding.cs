namespace Ashmere.UX;

/// <summary>Shows a picture that the web may have to bring first, and a sign in its place until it is there.</summary>
public abstract class DownloadableBinding : ValueBinding
{
    private SceneObject? _loadingIndicator;
    private SpriteData? _loadSprite;
    private bool _iconSet = true;

    public override void InitializeBinding()
    {
        (_loadSprite, _iconSet) = (null, true);
        Hide();
    }

    public sealed override void Changed(object? oldValue, object? newValue)
    {
        if (FindEntry(newValue) is not { } entry)
        {
            ShowFallback();
            return;
        }

        // Another entry of the same name shows the same.
        if (_loadSprite?.Name == entry.Name)
            return;
        (_loadSprite, _iconSet) = (entry, false);
        Load();
    }

    protected virtual SpriteData? FindEntry(object? value) => (SpriteData?)value;

    /// <summary>False when the entry has nothing to show.</summary>
    protected abstract bool Show(SpriteData entry);

    protected abstract void Hide();

    /// <summary>What shows when there is no picture.</summary>
    protected virtual void ShowNothing() => Hide();

    protected override void OnFrame()
    {
        if (!_iconSet)
            Load();
    }

    /// <summary>Asks again and again, because the catalogue tries failed downloads anew only when it is asked.</summary>
    private void Load()
    {
        var entry = _loadSprite!;
        SpriteDefinitions.LoadDownloadableIcon(entry);
        if (entry.DownloadedIcon is { State: not (SpriteDataDownloadState.Complete or SpriteDataDownloadState.Failure) })
        {
            if (_loadingIndicator.Alive() == null && !entry.IsDownloadComplete && SpriteDefinitions.Instance.LoadingIndicator is { } sign)
                _loadingIndicator = World.Copy(sign, Transform);
            return;
        }

        RemoveIndicator();
        if (Show(entry))
            _iconSet = true;
        else
            ShowFallback();
    }

    private void ShowFallback()
    {
        (_loadSprite, _iconSet) = (null, true);
        RemoveIndicator();
        ShowNothing();
    }

    private void RemoveIndicator()
    {
        _loadingIndicator.Alive()?.Destroy();
        _loadingIndicator = null;
    }
}
