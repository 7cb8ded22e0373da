namespace Korvane.Engine;

/// <summary>Which movements a kind of figure or panel has and what leads from one to the next. Shared, and never changed by those who play it.</summary>
public sealed class AnimatorController
{
    private readonly Dictionary<string, int> _places = [];

    public required Rig Rig { get; init; }

    /// <summary>Names and starting values; a bool or trigger is 0 or 1.</summary>
    public required AnimatorParameter[] Parameters
    {
        get;
        init
        {
            field = value;
            for (var i = 0; i < value.Length; i++)
                _places.Add(value[i].Name, i);
        }
    }

    /// <summary>Each layer covers what those before it show, by its weight and mask.</summary>
    public required AnimatorLayer[] Layers { get; init; }

    /// <summary>The place of a parameter, or −1.</summary>
    public int Find(string parameter) => _places.GetValueOrDefault(parameter, -1);
}

public enum AnimatorParameterKind : byte
{
    Float,
    Integer,
    Bool,

    /// <summary>A bool that the transition it causes resets.</summary>
    Trigger,
}

public sealed record AnimatorParameter(string Name, AnimatorParameterKind Kind = AnimatorParameterKind.Float, float Start = 0);

public sealed class AnimatorLayer(string name, params AnimatorState[] states)
{
    public string Name { get; } = name;

    /// <summary>The first one is where the layer begins.</summary>
    public AnimatorState[] States { get; } = states;

    public float Weight { get; init; } = 1;

    /// <summary>How much of each rig slot the layer moves; none means all of them.</summary>
    public float[]? Mask { get; init; }

    /// <summary>Looked at before the state's own.</summary>
    public AnimatorTransition[] FromAny { get; init; } = [];

    public int Find(string state) => Array.FindIndex(States, s => s.Name == state);
}

/// <param name="clip">None stays where the layers below put it.</param>
public sealed class AnimatorState(string name, Clip? clip = null, string tag = "")
{
    public string Name { get; } = name;
    public Clip? Clip { get; } = clip;
    public string Tag { get; } = tag;
    public float Speed { get; init; } = 1;
    public AnimatorTransition[] Transitions { get; init; } = [];
    public Action<Animator>? Entered { get; init; }
    public Action<Animator>? Exited { get; init; }
}

/// <summary>The way to another state, taken when all conditions hold.</summary>
public sealed class AnimatorTransition(string to, params AnimatorCondition[] conditions)
{
    public string To { get; } = to;
    public AnimatorCondition[] Conditions { get; } = conditions;

    /// <summary>How long the two movements are blended.</summary>
    public float Seconds { get; init; } = 0.15f;

    /// <summary>From which share of the clip on; 0 is at any time. Without conditions use 1 less the blend.</summary>
    public float ExitTime { get; init; }

    /// <summary>Whether a transition from any state may restart the state that is already playing.</summary>
    public bool Restarts { get; init; }
}

public enum Comparison : byte
{
    IsOn,
    IsOff,
    Above,
    Below,
    Equal,
}

public readonly record struct AnimatorCondition(string Parameter, Comparison Comparison = Comparison.IsOn, float Value = 0)
{
    public static implicit operator AnimatorCondition(string parameter) => new(parameter);
}
