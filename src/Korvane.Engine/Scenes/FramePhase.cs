namespace Korvane.Engine;

/// <summary>The order of work in one frame. Components and routines run in the phases that bear their names.</summary>
public enum FramePhase
{
    /// <summary>For each physics step of 0.02 s, after the components' own step.</summary>
    PhysicsStep,
    Pointer,
    Components,
    Routines,
    Animation,
    InverseKinematics,
    LateComponents,
    Layout,
    Drawing,
    EndOfFrame,
}
