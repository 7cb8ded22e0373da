using System.Collections;
using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Combat;

/// <summary>The scope of a rifle: a lens at the pointer that shows what a second, narrower eye sees.</summary>
public sealed class ScopeController : SceneComponent
{
    private Camera _combatCamera = null!;
    private FrameRoutine? _hideRoutine;

    public required Camera ScopeCamera { get; set; }

    /// <summary>The lens.</summary>
    public required SceneObject ScopeRenderer { get; set; }

    /// <summary>How far before the eye the lens is.</summary>
    public float PlaneDistance { get; set; } = 0.9f;

    /// <summary>From the pointer to the lens, in pixels.</summary>
    public Vector2 OffsetTouch { get; set; }

    /// <summary>Seconds.</summary>
    public float HideDelay { get; set; } = 0.1f;

    public void Init(float zoomLevel, Camera combatCamera)
    {
        _combatCamera = combatCamera;
        // Weapons without a scope have no zoom.
        ScopeCamera.FieldOfView = combatCamera.FieldOfView / MathF.Max(zoomLevel, 1);
        Show(false);
    }

    public void SetActive(bool active)
    {
        _hideRoutine?.Stop();
        _hideRoutine = null;
        if (active)
            Show(true);
        else if (ScopeRenderer.Active)
            _hideRoutine = StartRoutine(HideRoutine());
    }

    public void Aim(Vector2 pointer)
    {
        ScopeCamera.Transform.Rotation = Angles.Look(_combatCamera.RayThrough(pointer).Direction);
        ScopeRenderer.Transform.Position = _combatCamera.ScreenToWorld(new Vector3(pointer + OffsetTouch, PlaneDistance));
    }

    private IEnumerator HideRoutine()
    {
        yield return Wait.RealSeconds(HideDelay);
        Show(false);
    }

    private void Show(bool active)
    {
        ScopeRenderer.Active = active;
        ScopeCamera.Enabled = active;
    }
}
