namespace Korvane.Engine;

/// <summary>Stands beside what a finger presses, and lets keys press it too: wherever a finger could, and nowhere else.</summary>
public sealed class PressedBy : SceneComponent
{
    public Key[] Keys { get; set; } = [];

    protected internal override void OnEnable() => World.Use<InputService>().Shortcuts.Add(this);

    protected internal override void OnDisable() => World.Use<InputService>().Shortcuts.Remove(this);
}
