namespace Ashmere.Client.Tests.Ui.Bindings;

using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Mvi;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

/// <summary>A screen without looks: bindings below one controller, and all errors that they cause.</summary>
internal sealed class BoundModel<T> where T : ViewModelBase
{
    private readonly MviController _controller;

    public BoundModel(T model)
    {
        Model = model;
        Localization.Instance = new EchoTexts();
        Root = new UiNode("Screen");
        _controller = Root.Add(new MviController());
        World.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), Root });
        LogManager.ConsoleWriter = (severity, text) =>
        {
            if (severity == ConsoleSeverity.Error)
                Errors.Add(text);
        };
    }

    public World World { get; } = new();
    public UiNode Root { get; }
    public T Model { get; }
    public List<string> Errors { get; } = [];

    public void Open()
    {
        _controller.Bind(Model).WithForcedUpdates();
        World.Frame(0.05f);
    }

    /// <summary>Runs frames, the first of which looks for changes of the model.</summary>
    public void Update(int frames = 1, float seconds = 0.05f)
    {
        Model.MarkDirty();
        for (var i = 0; i < frames; i++)
            World.Frame(seconds);
    }
}
