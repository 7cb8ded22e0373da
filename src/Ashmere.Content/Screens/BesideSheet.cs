namespace Ashmere.Content.Screens;

using Ashmere.Content.Environments;

/// <summary>
/// Makes more of a filmed scene where its sheet stands beside it and not before its lower half: the camera comes nearer, and
/// what it looks at moves to the middle of the room that is left.
/// </summary>
public sealed class BesideSheet : SceneComponent
{
    /// <summary>How much less is seen from top to foot, for each height of the window that the sheet is wide.</summary>
    private const float Closer = 0.64f;

    private float _view, _pitch, _horizon, _sunRadius;
    private Vector2 _sun;

    public required Camera Camera { get; set; }

    public required LakeSky Sky { get; set; }

    protected override void OnCreate() =>
        (_view, _pitch, _horizon, _sun, _sunRadius) = (Camera.FieldOfView, Camera.Transform.LocalAngles.X, Sky.Horizon, Sky.Sun, Sky.SunRadius);

    protected override void OnFrame()
    {
        var sheet = World.Use<WindowRoom>().Taken / Canvas.ReferenceSize.Y;
        // The upper edge stays where it is.
        var view = _view * (1 - Closer * sheet);
        var raised = (_view - view) / 2;
        float whole = Half(_view), half = Half(view);
        Camera.FieldOfView = view;
        Camera.Transform.LocalRotation = Angles.ToRotation(_pitch - raised, float.RadiansToDegrees(MathF.Atan(half * sheet)));
        Sky.Horizon = Lower(_horizon);
        Sky.Sun = new Vector2(_sun.X * whole / half - sheet / 2, Lower(_sun.Y));
        Sky.SunRadius = _sunRadius * whole / half;

        static float Half(float degrees) => MathF.Tan(float.DegreesToRadians(degrees / 2));

        float Lower(float share) => 0.5f + MathF.Tan(MathF.Atan((2 * share - 1) * whole) - float.DegreesToRadians(raised)) / (2 * half);
    }
}
