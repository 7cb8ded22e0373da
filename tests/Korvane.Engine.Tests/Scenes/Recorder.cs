/*
 * Notes each life cycle callback of a component, with its Label in front, in one list shared by
 * all instances, so a test can compare the order across several objects.
 */
namespace Korvane.Engine.Tests;

/// <summary>Writes down which callbacks it gets.</summary>
internal sealed class Recorder : SceneComponent
{
    /// <summary>
    /// Static, so it outlives a test and must be emptied before the next one. Tests running at the
    /// same time would mix their calls.
    /// </summary>
    public static readonly List<string> Calls = [];

    public string Label { get; set; } = "";

    protected internal override void OnCreate() => Add("create");
    protected internal override void OnEnable() => Add("enable");
    protected internal override void OnStart() => Add("start");
    protected internal override void OnPhysicsStep() => Add("step");
    protected internal override void OnFrame() => Add("frame");
    protected internal override void OnLateFrame() => Add("late");
    protected internal override void OnDisable() => Add("disable");
    protected internal override void OnDestroy() => Add("destroy");

    private void Add(string call) => Calls.Add(Label + call);

    public static string Take()
    {
        var calls = string.Join(' ', Calls);
        Calls.Clear();
        return calls;
    }
}
