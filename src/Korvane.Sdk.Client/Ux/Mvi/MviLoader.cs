namespace Korvane.Sdk.UX.Mvi;

using Korvane.Engine;

/// <summary>Loads a screen's scene, takes its panel out of it and binds it to a view model.</summary>
public sealed class MviLoader : SceneComponent
{
    private SceneLoading? _sceneLoadOperation;
    private ViewModelBase? _viewModel;
    private Action<MviController>? _completeCallback;

    public static void Bind(string dialogName, ViewModelBase viewModel, SceneComponent target, Action<MviController>? completeCallback)
    {
        var loader = target.Owner.AddChild(new SceneObject("Loader for " + dialogName));
        loader.Add<MviLoader>().Bind(dialogName, viewModel, completeCallback);
    }

    public void Bind(string dialogName, ViewModelBase viewModel, Action<MviController>? completeCallback)
    {
        (_viewModel, _completeCallback) = (viewModel, completeCallback);
        _sceneLoadOperation = World.LoadScene(dialogName, additive: true);
    }

    protected override void OnFrame()
    {
        if (_sceneLoadOperation is not { Done: true } loaded)
            return;
        _sceneLoadOperation = null;
        var controller = TakeController(loaded);
        World.UnloadScene(loaded.Scene!);
        controller.Bind(_viewModel!);
        _completeCallback?.Invoke(controller);
        Owner.Destroy();
    }

    private MviController TakeController(SceneLoading loaded)
    {
        SceneObject? canvas = null;
        foreach (var root in loaded.Scene?.Roots ?? [])
        {
            if (root.Get<Canvas>() == null)
                continue;
            if (canvas != null)
                throw new InvalidOperationException("The loaded dialog scene may not have multiple Canvases");
            canvas = root;
        }

        if (canvas == null)
            throw new InvalidOperationException("The loaded dialog scene must have Canvas");
        if (canvas.Transform.ChildCount != 1)
            throw new InvalidOperationException("The canvas must have exactly one child object");
        var panel = canvas.Transform.Children[0].Owner;
        var controller = panel.Get<MviController>()
            ?? throw new InvalidOperationException("The child of canvas should have one MviController");
        panel.Transform.SetParent(Transform.Parent, keepWorld: false);
        return controller;
    }
}
