namespace Korvane.Engine;

using System.Numerics;

/// <summary>Keeps its rectangle's proportions.</summary>
public sealed class AspectFitter : UiComponent, IUiLayout, IUiContent
{
    /// <summary>Width divided by height.</summary>
    public float Ratio { get; set => Relayout(ref field, value); } = 1;

    public AspectMode Mode { get; set => Relayout(ref field, value); }

    public (float Min, float Preferred) Measure(int axis) =>
        Mode == AspectMode.HeightFromWidth && axis == 1 ? (0, Rect.Width / Ratio) : (0, 0);

    public void Arrange(int axis)
    {
        var rect = Rect;
        var outer = (rect.Parent as UiRect)?.Size ?? Vector2.Zero;
        switch (Mode)
        {
            case AspectMode.HeightFromWidth when axis == 1:
                rect.Fit(1, rect.Width / Ratio);
                break;
            case AspectMode.Inside or AspectMode.Cover:
                var byWidth = outer.X < outer.Y * Ratio == (Mode == AspectMode.Inside);
                var width = byWidth ? outer.X : outer.Y * Ratio;
                var late = axis == 1 && rect.Width != width;
                rect.Fit(0, width);
                rect.Fit(1, width / Ratio);
                // The parent's height came after the widths were dealt out: what lies inside needs another round.
                if (late)
                    Relayout();
                break;
        }
    }
}

public enum AspectMode
{
    HeightFromWidth,

    /// <summary>As large as fits into the parent.</summary>
    Inside,

    /// <summary>As small as covers the parent.</summary>
    Cover,
}
