namespace Korvane.Engine;

/// <summary>Takes fingers and shows nothing: makes small things easy to hit, or covers what must not be touched.</summary>
public sealed class UiHitArea : UiGraphic
{
    protected internal override void Paint(UiPainter painter)
    {
    }
}
