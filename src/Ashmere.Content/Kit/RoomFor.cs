namespace Ashmere.Content;

/// <summary>Asks for as much height as something that moves about inside, and never for more than the parent has, or than it may.</summary>
public sealed class RoomFor : UiComponent, IUiContent
{
    public UiRect? Content { get; set; }

    /// <summary>For parents that grow with what they hold.</summary>
    public float? Most { get; set; }

    public (float Min, float Preferred) Measure(int axis)
    {
        var wanted = axis == 0 ? 0 : Content?.PreferredSize.Y ?? 0;
        return (0, MathF.Min(wanted, Most ?? (Rect.Parent as UiRect)?.Height ?? wanted));
    }
}
