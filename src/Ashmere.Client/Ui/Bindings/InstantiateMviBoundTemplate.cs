/*
 * Keeps a single copy of a template below its object and binds that copy to its own value. The
 * first value that isn't null creates the copy; null only switches it off, and a later value uses
 * it again. As an IBindsBelow it binds what lies below by itself, through Rebind.
 */
using System.Numerics;
using Ashmere.UX;
using Korvane.Engine;
using Korvane.Sdk.UX.Mvi.Bindings;

/// <summary>Makes its template once, at the first value, and shows it while there is one.</summary>
public sealed class InstantiateMviBoundTemplate : ValueBinding, IBindsBelow
{
    private SceneObject? _instantiatedObject;

    public SceneObject? Template { get; set; }
    public bool UseScaleToFit { get; set; } = true;

    [NotCopied]
    public object? CurrentValue { get; private set; }

    public override void Changed(object? oldValue, object? newValue)
    {
        // Compared by reference. A null in between resets CurrentValue, so the same object coming
        // back counts as new and switches the copy on again.
        var same = _instantiatedObject != null && newValue == CurrentValue;
        CurrentValue = newValue;
        if (newValue == null)
        {
            if (_instantiatedObject != null)
                _instantiatedObject.Active = false;
            return;
        }

        if (!same)
        {
            _instantiatedObject ??= Create();
            _instantiatedObject.Active = true;
            InitializeMviBindingBase(ViewModel!, _instantiatedObject, includeCurrent: true);
        }

        // Done even for the same object, so the bindings of the copy read it anew.
        _instantiatedObject!.Rebind(this);
        if (UseScaleToFit)
            Owner.GetOrAdd<ScaleToFit>().SetTarget(_instantiatedObject!.Rect(), updateScale: true);
    }

    private SceneObject Create()
    {
        var copy = World.Copy(Template!, Transform);
        var rect = copy.Rect();
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = At.Middle;
        rect.AnchoredPosition = Vector2.Zero;
        return copy;
    }
}
