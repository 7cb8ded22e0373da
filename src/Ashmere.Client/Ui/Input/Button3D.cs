namespace Korvane.Sdk.UX.Input;

/// <summary>How a thing in the world answers to a finger before it lifts: it gives way, and under a mouse it rises.</summary>
public sealed class Button3D : SceneComponent
{
    private const float RaisedScale = 1.08f, PressedScale = 0.86f, Share = 0.4f;

    public enum Button3DState
    {
        Normal = 0,

        /// <summary>Under a mouse.</summary>
        Highlighted = 1,
        Pressed = 2,

        /// <summary>It may still be tapped, to hear why.</summary>
        Disabled = 3,
    }

    public bool Interactable { get; set; } = true;

    public Button3DState State { get; private set; }

    /// <summary>For whatever belongs to the thing, such as its sign.</summary>
    public float Scale { get; private set; } = 1;

    public void SetState(Button3DState state) => State = Interactable ? state : Button3DState.Disabled;

    protected override void OnFrame()
    {
        var goal = State switch { Button3DState.Highlighted => RaisedScale, Button3DState.Pressed => PressedScale, _ => 1 };
        if (Scale == goal)
            return;
        Scale = Smooth.Approach(Scale, goal, Share, World.Clock.UnscaledDelta);
        if (MathF.Abs(Scale - goal) < 0.002f)
            Scale = goal;
        Transform.LocalScale = new Vector3(Scale);
    }
}
