namespace Ashmere.UX.MVI;

/// <summary>What a <see cref="MviLazyRepeater"/> puts over the cells in sight. Items are used again and again.</summary>
public class MviLazyRepeaterItem : SceneComponent
{
    private UiGroup? _group;
    private UiRect? _anchor;

    /// <summary>Whether a shown item takes fingers.</summary>
    public bool BlocksRaycastsWhenVisible { get; set; }

    public virtual void Initialize(UiRect parent)
    {
        _group = Owner.GetOrAdd<UiGroup>();
        Transform.SetParent(parent, keepWorld: false);
    }

    public virtual void Attach(UiRect anchor, object? bindingContext)
    {
        _anchor = anchor;
        Follow();
        Show();
    }

    public void Detach()
    {
        _anchor = null;
        Hide();
    }

    public void Show() => SetShown(true);
    public void Hide() => SetShown(false);

    public void Follow()
    {
        if (_anchor != null)
            Transform.Position = _anchor.Position;
    }

    private void SetShown(bool shown)
    {
        _group!.Alpha = shown ? 1 : 0;
        _group.TakesInput = shown && BlocksRaycastsWhenVisible;
    }
}
