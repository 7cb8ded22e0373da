namespace Korvane.Engine;

/// <summary>Makes its rectangle as large as its content needs. Inside a row or column that happens without it.</summary>
public sealed class SizeFitter : UiComponent, IUiLayout
{
    public bool Width { get; set => Relayout(ref field, value); }
    public bool Height { get; set => Relayout(ref field, value); }

    /// <summary>The largest size. Whatever grows inside gets less then.</summary>
    public float Most { get; set => Relayout(ref field, value); } = float.PositiveInfinity;

    public void Arrange(int axis)
    {
        if (axis == 0 ? Width : Height)
            Rect.Fit(axis, Math.Min(Rect.ContentSize(axis), Most));
    }
}
