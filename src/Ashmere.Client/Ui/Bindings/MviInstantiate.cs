namespace Korvane.Sdk.UX.Mvi.Bindings;

/// <summary>Shows a copy of the template that the value is, bound to the object that holds the value.</summary>
public sealed class MviInstantiate : MviBindingBase, IBindsBelow
{
    private SceneObject? _instantiatedObject;
    private bool _forceInstantiate;

    /// <summary>The layer for the copy and all below it, as a mask; 0 keeps those of the template.</summary>
    public int ChildLayerOverride { get; set; }

    public string NameOverride { get; set; } = "";
    public bool AlwaysInstantiateOnBind { get; set; }

    /// <summary>The template that shows now.</summary>
    [NotCopied]
    public object? CurrentValue { get; private set; }

    /// <summary>The highest layer of a mask; -1 for none.</summary>
    public static int LayermaskToLayer(int mask) => mask <= 0 ? -1 : BitOperations.Log2((uint)mask);

    public override void BindValue(object? item) => _forceInstantiate = AlwaysInstantiateOnBind;

    public override void Changed(object? oldValue, object? newValue)
    {
        if (_instantiatedObject.Alive() is not { } shown || newValue != CurrentValue || _forceInstantiate)
        {
            _forceInstantiate = false;
            CurrentValue = newValue;
            _instantiatedObject.Alive()?.Discard();
            _instantiatedObject = null;
            if (newValue == null)
                return;
            _instantiatedObject = shown = Create((SceneObject)newValue);
        }

        shown.Rebind(this);
    }

    private SceneObject Create(SceneObject template)
    {
        var copy = World.Copy(template, Transform);
        copy.Transform.LocalPosition = Vector3.Zero;
        if (NameOverride.Length > 0)
            copy.Name = NameOverride;
        if (ChildLayerOverride != 0)
            SetLayer(copy, LayermaskToLayer(ChildLayerOverride));
        InitializeMviBindingBase(ViewModel!, copy, includeCurrent: true);
        return copy;
    }

    private static void SetLayer(SceneObject node, int layer)
    {
        node.Layer = layer;
        foreach (var child in node.Transform.Children)
            SetLayer(child.Owner, layer);
    }
}
