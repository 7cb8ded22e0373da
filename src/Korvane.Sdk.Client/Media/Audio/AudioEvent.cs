namespace Korvane.Sdk.Audio;

using Korvane.Engine;

public delegate void EventStoppedHandler(AudioEvent stoppedEvent);

/// <summary>What plays under a name such as "UI/Click". Each play works on a copy, which also holds its state.</summary>
public sealed class AudioEvent
{
    private readonly Factor[] _factors = [new(0, 1), new(-3, 3), new(-1, 2)];

    public AudioEvent()
    {
    }

    public AudioEvent(AudioEvent definition)
    {
        DefinitionID = definition.DefinitionID;
        Components = [.. definition.Components];
    }

    /// <summary>Raised when the last of its sounds has ended.</summary>
    public event EventStoppedHandler? OnEventStopped;

    public string DefinitionID { get; set; } = "";
    public List<AudioComponentReference> Components { get; set; } = [];

    /// <summary>The sounds of this play that still go on.</summary>
    public List<AudioSourceAndComponent> PlayingComponents { get; } = [];

    /// <summary>The sounds follow it. Null is heard everywhere.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>Set when the play is to end: what repeats doesn't begin again.</summary>
    public bool Stopping { get; set; }

    /// <summary>Those that still move a factor towards its target.</summary>
    public List<RuntimeParameter> ActiveParameters { get; } = [];

    /// <summary>Factors on what the components say, as are pitch and pan.</summary>
    public float Volume => this[ParameterType.Volume].Value;
    public float Pitch => this[ParameterType.Pitch].Value;
    public float Pan => this[ParameterType.Pan].Value;

    public Factor this[ParameterType type] => _factors[(int)type];

    public void SetComponentStarted(AudioSourceAndComponent source) => PlayingComponents.Add(source);

    /// <param name="source">Null when nothing was started at all.</param>
    public void SetComponentStopped(AudioSourceAndComponent? source)
    {
        if (source != null)
            PlayingComponents.Remove(source);
        if (PlayingComponents.Count == 0)
            OnEventStopped?.Invoke(this);
    }

    /// <summary>A number that moves towards its target.</summary>
    public sealed class Factor(float lowest, float highest)
    {
        public float Value { get; set; } = 1;
        public float Target { get; set => field = float.Clamp(value, lowest, highest); } = 1;

        /// <summary>Units a second.</summary>
        public float Seek { get; set; } = 1;

        internal void Advance(float seconds) =>
            Value = Value < Target ? MathF.Min(Value + Seek * seconds, Target) : MathF.Max(Value - Seek * seconds, Target);
    }
}
