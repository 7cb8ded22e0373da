namespace Ashmere.UX;

/// <summary>A sprite, shown while there is one.</summary>
public sealed class MviImage : ValueBinding<UiImage>
{
    private Sprite? _preserved;

    /// <summary>A missing value shows what the scene itself had there.</summary>
    public bool PreserveDefaultSprite { get; set; }

    public override void InitializeBinding()
    {
        base.InitializeBinding();
        _preserved ??= Target?.Sprite;
    }

    protected override void Show(UiImage target, object? value)
    {
        var sprite = (Sprite?)value;
        if (sprite == null && PreserveDefaultSprite)
        {
            target.Sprite = _preserved;
            return;
        }

        target.Enabled = sprite != null;
        target.Sprite = sprite;
    }
}
