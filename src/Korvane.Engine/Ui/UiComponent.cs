namespace Korvane.Engine;

/// <summary>
/// A component that shows or arranges something on a canvas. Its settings go through <see cref="Redraw"/> or
/// <see cref="Relayout"/>, so that the canvas knows what to do again.
/// </summary>
public abstract class UiComponent : SceneComponent
{
    public UiRect Rect => Owner?.Transform as UiRect
        ?? throw new InvalidOperationException($"{GetType().Name} needs an object with a UiRect: make it with new UiNode().");

    protected internal override void OnEnable() => Mark(Stale.All);
    protected internal override void OnDisable() => Mark(Stale.All);

    /// <summary>Takes over a setting that changes only how things look.</summary>
    protected void Redraw<T>(ref T setting, T value) => Change(ref setting, value, Stale.Picture);

    /// <summary>Takes over a setting that may change sizes.</summary>
    protected void Relayout<T>(ref T setting, T value) => Change(ref setting, value, Stale.All);

    /// <summary>Asks for a new picture after something else than a setting changed.</summary>
    protected void Redraw() => Mark(Stale.Picture);

    /// <summary>Asks for a new layout and picture after something else than a setting changed.</summary>
    protected void Relayout() => Mark(Stale.All);

    private void Change<T>(ref T setting, T value, Stale what)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
            return;
        setting = value;
        Mark(what);
    }

    private void Mark(Stale what) => (Owner?.Transform as UiRect)?.Mark(what);
}
