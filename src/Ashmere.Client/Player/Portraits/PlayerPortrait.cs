namespace Ashmere.UX;

/// <summary>Shows a bound <see cref="PortraitInfo"/>: the face over a ground in the player's colour.</summary>
public sealed class PlayerPortrait : ValueBinding
{
    public UiImage? Portrait { get; set; }
    public UiGraphic? BackgroundToColor { get; set; }

    public override void Changed(object? oldValue, object? newValue)
    {
        if (newValue is PortraitInfo info && info.IsValid() && Portrait != null && BackgroundToColor != null)
            Init(info.Icon, info.BGColor);
    }

    /// <summary>For screens without a binding. Without a face the one before stays.</summary>
    public void Init(Sprite? portrait, Color backgroundColor)
    {
        if (portrait != null)
            Portrait?.Sprite = portrait;
        BackgroundToColor?.Color = backgroundColor;
    }
}
