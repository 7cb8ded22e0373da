/*
 * On start, fills a view model with random samples and binds it to "MviTestDialog" on the target
 * canvas. The wrapper carries two callbacks: Query answers what the bindings ask by name, and
 * Event only logs.
 */
namespace Ashmere.Test;

using Korvane.Sdk.Logging;

/// <summary>Shows what bindings can do: lists, answers to questions, and values that change by themselves.</summary>
public sealed class MviTestSceneManager : SceneComponent
{
    private static readonly ILog s_log = LogManager.GetLogger<MviTestSceneManager>();

    private ViewModelWrapper<ExampleViewModel> _viewModel = null!;

    public Canvas TargetCanvas { get; set; } = null!;

    public int NumberOfSamples { get; set; } = 16;

    protected override void OnStart()
    {
        var example = new ExampleViewModel { Wrapper = { Item = ExampleViewItem.CreateRandom() } };
        for (var i = 0; i < NumberOfSamples; i++)
            example.Items.Add(ExampleViewItem.CreateRandom());
        // Assigned before Bind, since Query reads the field and would fail on null if it were
        // asked during the binding.
        _viewModel = new ViewModelWrapper<ExampleViewModel>(example, Query, Event);
        // Asks for updates every 1000 milliseconds, because nothing here announces that the
        // answers taken from the clock have changed.
        MviLoader.Bind("MviTestDialog", _viewModel, TargetCanvas, controller => controller.WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000));
    }

    /// <summary>
    /// DislayHighlight is true while the whole part of the time divides by 3: at 3.9, but not at
    /// 4.0 or 5.0. An unknown name gives a text, not an exception.
    /// </summary>
    private object? Query(string name, object? item, MviBindingBase? sender) => name switch
    {
        "Item.Title" => _viewModel.Item.WriteTotal(),
        "ChangingValue" => (item?.GetHashCode() ?? 0) + (int)(World.Clock.Time * 1000),
        "DislayHighlight" => (int)World.Clock.Time % 3 == 0,
        _ => $"Unknown query {name} {item}",
    };

    private static void Event(string action, object? item, MviBindingBase? sender) =>
        s_log.Info(() => $"Event {action}, item title: {(item as ExampleViewItem)?.Title}");
}
