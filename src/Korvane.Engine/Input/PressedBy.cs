namespace Korvane.Engine;

/// <summary>Stands beside what a finger presses, and lets keys press it too: wherever a finger could, and nowhere else.</summary>
public sealed class PressedBy : SceneComponent
{
    public Key[] Keys { get; set; } = [];

    /// <summary>What is meant lies below: this only points at it. It goes before whatever else those keys press.</summary>
    public bool Points { get; set; }

    protected internal override void OnEnable() => World.Use<InputService>().Shortcuts.Add(this);

    protected internal override void OnDisable() => World.Use<InputService>().Shortcuts.Remove(this);
}
