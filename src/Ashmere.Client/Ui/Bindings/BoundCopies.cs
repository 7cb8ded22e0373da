namespace Korvane.Sdk.UX.Mvi.Bindings;

/// <summary>Binds objects that bindings made themselves.</summary>
internal static class BoundCopies
{
    /// <summary>Binds the object, and all below it, to the value that it stands for.</summary>
    public static void BindTo(this SceneObject item, object? value, string path)
    {
        var bindings = OwnBindings(item);
        MviBindingBase.Log.Trace(() => $"{item.Name} found {bindings.Count} bindings in child item: {string.Join(", ", bindings.Select(b => b.GetType().Name))}");
        foreach (var binding in bindings)
            binding.BindFromParent(value);
        BindBelow(bindings, path, value);
    }

    /// <summary>Binds the object, and all below it, to what the binding that made it is bound to.</summary>
    public static void Rebind(this SceneObject item, MviBindingBase maker)
    {
        var bindings = OwnBindings(item);
        foreach (var binding in bindings)
            binding.Initialize(maker.ViewModel!);
        foreach (var binding in bindings)
            binding.BindFromParent(maker.BindingContext);
        BindBelow(bindings, maker.FieldPath, maker.BindingContext);
    }

    /// <summary>Destroys the object. What was never seen of it isn't told that it ends, so all let go of the view model here.</summary>
    public static void Discard(this SceneObject item)
    {
        item.Get<MviBindingBase>()?.UninitializeChildren();
        item.Destroy();
    }

    private static void BindBelow(List<MviBindingBase> own, string path, object? value)
    {
        if (!own.Exists(b => b is IBindsBelow))
            own[0].BindChildren(path, value);
    }

    /// <summary>One at least: a binding holds the scope of what lies below it.</summary>
    private static List<MviBindingBase> OwnBindings(SceneObject item)
    {
        List<MviBindingBase> bindings = [.. item.Components.OfType<MviBindingBase>()];
        return bindings.Count > 0 ? bindings : [item.Add<MviBindingBase>()];
    }
}
