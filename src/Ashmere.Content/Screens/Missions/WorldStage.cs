namespace Ashmere.Content.Screens;

using Ashmere.Combat;

/// <summary>
/// Shows another place than the scene behind a screen, as wide as the window is. Its camera draws in place of the scene's
/// own, and the light of the world is that of the stage: whoever opens the next scene sets the light anew.
/// </summary>
public sealed class WorldStage : SceneComponent
{
    private readonly List<Camera> _covered = [];
    private Quaternion _ahead;

    public required Func<CombatTimeOfDayEnvironmentSettings> Air { get; set; }

    public required Camera Camera { get; set; }

    /// <summary>How far the camera turns towards a docked sheet, in degrees, so that nothing reaches under it.</summary>
    public float Aside { get; set; }

    protected override void OnCreate() => _ahead = Camera.Transform.LocalRotation;

    protected override void OnEnable()
    {
        Air().ApplyTo(World.Use<WorldLight>());
        foreach (var root in World.ActiveScene.Roots)
            _covered.AddRange(root.GetAllBelow<Camera>().Where(other => other.Target == null && other.Depth < Camera.Depth));
        _covered.ForEach(camera => camera.Enabled = false);
    }

    protected override void OnFrame() =>
        Camera.Transform.LocalRotation = Angles.ToRotation(0, Aside * World.Use<WindowRoom>().Taken / Canvas.ReferenceSize.X) * _ahead;

    protected override void OnDisable()
    {
        foreach (var camera in _covered.Where(camera => !camera.Destroyed))
            camera.Enabled = true;
        _covered.Clear();
    }
}
