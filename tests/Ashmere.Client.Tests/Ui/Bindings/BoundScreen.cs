namespace Ashmere.Client.Tests.Ui.Bindings;

using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Mvi;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

/// <summary>A screen whose bindings all show one value, and a record of what they tell the view model.</summary>
internal sealed class BoundScreen : ViewModelBase
{
    private readonly UiNode _root = new("Screen") { new Canvas() };

    public BoundScreen()
    {
        Localization.Instance = new EchoTexts();
        LogManager.ConsoleWriter = (severity, text) =>
        {
            if (severity == ConsoleSeverity.Error)
                Failures.Add(text);
        };
    }

    public World World { get; } = new();

    public object? Value { get; set; }
    public List<(string Action, object? Item)> Events { get; } = [];

    /// <summary>What bindings could not show.</summary>
    public List<string> Failures { get; } = [];

    /// <summary>Shows a value through a binding, which may stand beside other components.</summary>
    public T Bind<T>(T binding, object? value, params SceneComponent[] beside) where T : MviBindingBase
    {
        var node = new UiNode("Bound");
        foreach (var component in beside)
            node.Add(component);
        node.Add(binding);
        var root = World.ActiveScene.Add(new UiNode("Screen") { new Canvas(), node });
        Value = value;
        binding.FieldName = nameof(Value);
        root.Add<MviController>().Bind(this).WithForcedUpdates();
        return binding;
    }

    public void Set(object? value)
    {
        Value = value;
        MarkDirty();
        World.Frame(0.02f);
    }

    public void Frames(float seconds)
    {
        for (float time = 0; time < seconds - 0.001f; time += 0.02f)
            World.Frame(0.02f);
    }

    public override void Event(string action, object? item, MviBindingBase? sender) => Events.Add((action, item));
}
