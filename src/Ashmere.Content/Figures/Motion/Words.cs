namespace Ashmere.Content.Figures.Motion;

/// <summary>Poses a body at a time from 0 to 1 of a movement.</summary>
internal delegate void Movement(Stance body, float time, IAnimationValues values);

/// <summary>The words in which the figures' movements are put in order.</summary>
internal static class Words
{
    public static AnimatorState Loop(string name, float seconds, Movement movement, params AnimatorTransition[] ways) =>
        Loop(name, seconds, movement, [], ways);

    public static AnimatorState Loop(string name, float seconds, Movement movement, ClipEvent[] events, AnimatorTransition[] ways) =>
        new(name, new Clip(name, seconds, (pose, time, values) => movement(new Stance(pose), time, values), loops: true) { Events = events }) { Transitions = ways };

    /// <summary>A loop of one second whose steps keep up with the ground.</summary>
    public static AnimatorState Loop(string name, Func<IAnimationValues, float> pace, Movement movement, params AnimatorTransition[] ways) =>
        Loop(name, pace, movement, [], ways);

    public static AnimatorState Loop(string name, Func<IAnimationValues, float> pace, Movement movement, ClipEvent[] events, AnimatorTransition[] ways) =>
        new(name, new Clip(name, 1, (pose, time, values) => movement(new Stance(pose), time, values), loops: true) { Pace = pace, Events = events }) { Transitions = ways };

    public static AnimatorState Once(string name, float seconds, Movement movement, params AnimatorTransition[] ways) =>
        Once(name, seconds, movement, [], ways);

    /// <param name="events">What happens on the way.</param>
    public static AnimatorState Once(string name, float seconds, Movement movement, ClipEvent[] events, AnimatorTransition[] ways, string tag = "") =>
        new(name, new Clip(name, seconds, (pose, time, values) => movement(new Stance(pose), time, values)) { Events = events }, tag) { Transitions = ways };

    /// <summary>A state that leaves the body to the layers below.</summary>
    public static AnimatorState Nothing(string name, params AnimatorTransition[] ways) => new(name) { Transitions = ways };

    /// <param name="blend">In seconds.</param>
    public static AnimatorTransition To(string state, float blend, params AnimatorCondition[] when) => new(state, when) { Seconds = blend };

    /// <summary>Leads on once that share of the movement has passed.</summary>
    public static AnimatorTransition After(float share, string state, float blend, params AnimatorCondition[] when) => new(state, when) { ExitTime = share, Seconds = blend };

    public static AnimatorCondition Off(string name) => new(name, Comparison.IsOff);
    public static AnimatorCondition Above(string name, float value) => new(name, Comparison.Above, value);
    public static AnimatorCondition Below(string name, float value) => new(name, Comparison.Below, value);

    /// <summary>To a state of steps as soon as the figure moves or turns, in whichever direction.</summary>
    public static AnimatorTransition[] WhenMoving(string state) =>
    [
        To(state, 0.15f, Above("speedY", 0.05f)), To(state, 0.15f, Below("speedY", -0.05f)), To(state, 0.15f, Above("speedX", 0.05f)),
        To(state, 0.15f, Below("speedX", -0.05f)), To(state, 0.15f, Above("turning", 0.3f)), To(state, 0.15f, Below("turning", -0.3f)),
    ];

    /// <summary>Back to a state of rest. It takes a little less to stay in motion than to begin.</summary>
    public static AnimatorTransition WhenStanding(string state) => To(state, 0.25f,
        Above("speedY", -0.04f), Below("speedY", 0.04f), Above("speedX", -0.04f), Below("speedX", 0.04f), Above("turning", -0.25f), Below("turning", 0.25f));

    public static IEnumerable<AnimatorParameter> Floats(params string[] names) => names.Select(name => new AnimatorParameter(name));
    public static IEnumerable<AnimatorParameter> Bools(params string[] names) => names.Select(name => new AnimatorParameter(name, AnimatorParameterKind.Bool));
    public static IEnumerable<AnimatorParameter> Triggers(params string[] names) => names.Select(name => new AnimatorParameter(name, AnimatorParameterKind.Trigger));

    /// <summary>Swings once in each round.</summary>
    public static float Wave(float rounds) => MathF.Sin(rounds * MathF.Tau);
}
