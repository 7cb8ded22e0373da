namespace Ashmere.Combat;

using Korvane.Sdk.Audio;
using ObjectPool;

/// <summary>The player's eye in a fight: it breathes, and shots kick it. Health bars and hit texts hang before it.</summary>
public sealed class CombatCamera : SceneComponent
{
    private const float BlowSeconds = 0.16f;

    /// <summary>Words hang over a head, and leave free where the next shot goes.</summary>
    private static readonly Vector3 s_crown = new(0, 0.3f, 0);

    private Canvas? _canvas;
    private CameraSwayView _swayView = null!;
    private Vector3 _defaultPosition, _recoilOffset, _recoilVelocity, _blow, _blowVelocity;
    private Quaternion _defaultRotation;
    private float _defaultFov, _fovTarget, _fovVelocity, _recoilTime, _fovRecoilMultiplier;
    private bool _isAR;

    public Camera Camera { get; private set; } = null!;
    public bool HideHealthBars { get; private set; }

    /// <summary>Where breath has taken the eye.</summary>
    [NotCopied]
    public Vector3 NewPosition { get; set; }

    [NotCopied]
    public Quaternion NewRotation { get; set; }

    public void Initialize(bool hideHealthBars)
    {
        HideHealthBars = hideHealthBars;
        (_recoilOffset, _recoilVelocity, _fovVelocity, _recoilTime, _isAR) = (default, default, 0, 0, false);
        (Transform.Position, Transform.Rotation) = (NewPosition, NewRotation) = (_defaultPosition, _defaultRotation);
        Camera.FieldOfView = _fovTarget = _defaultFov;
        Camera.Fog = true;
        _fovRecoilMultiplier = Ged.Instance.GetConfig<float>("Combat.Recoil.FovMultiplier");
        _swayView.SwayStart();
    }

    /// <summary>A shot throws the eye off and widens the view. <see cref="ZeroTargets"/> lets it come home.</summary>
    /// <param name="recoil">How far at most, in metres.</param>
    public void RecoilOffsets(float recoil, float waitTimeMultiplier, float waitTimeMin, float waitTimeMax)
    {
        _swayView.HoldBreath = true;
        _swayView.HoldBreathStartTime = (float)World.Clock.Time;
        _recoilTime = Math.Clamp(recoil * waitTimeMultiplier, waitTimeMin, waitTimeMax);
        _recoilOffset = new Vector3(Chance.Range(-recoil, recoil), Chance.Range(-recoil, recoil), 0);
        _fovTarget = _defaultFov + _fovRecoilMultiplier * recoil;
    }

    /// <summary>Somebody strikes the player: the eye goes back and turns away from the blow.</summary>
    public void TakeBlow(Vector3 from)
    {
        AudioEventManager.Instance.PlayEvent("Combat/PlayerHurt");
        float side = MathF.Sign(from.X - Transform.Position.X);
        _recoilTime = BlowSeconds;
        _recoilOffset += new Vector3(-side * 0.06f, -0.07f, -0.12f);
        _blow = new Vector3(5, -side * 4, side * 7);
    }

    public void ZeroTargets() => _fovTarget = _defaultFov;

    public void SetAR(bool isAR) => _isAR = isAR;

    /// <summary>Null when designers made none.</summary>
    /// <param name="look">Null for that of an enemy.</param>
    public CombatHealthBar? AddHealthBar(SceneObject? look = null) => Hang(look ?? CombatAssetHolder.Instance.RotlingHealthBar, Vector3.Zero)?.Get<CombatHealthBar>();

    public void ClearHealthBars()
    {
        foreach (var bar in _canvas?.Owner.GetAllBelow<CombatHealthBar>() ?? [])
            PoolManager.RecycleInstance(bar.Owner);
    }

    public CombatNotificationView? ActivateNotification(
        bool isHeadshot, bool missed, float damageMultiplier, Transform collider, bool playerShot, bool isIneffectiveShot)
    {
        var crown = collider.Position + s_crown;
        // Those of the same shot aren't switched on yet.
        foreach (var earlier in _canvas?.Owner.GetAllBelow<CombatNotificationView>(includeInactive: true) ?? [])
            earlier.MakeRoomFor(crown, _canvas!);
        var notification = ActivateNotification(crown);
        notification?.UpdateText(isHeadshot, missed, damageMultiplier, playerShot, isIneffectiveShot);
        return notification;
    }

    public CombatNotificationView? ActivateNotification(Vector3 pos) => Hang(CombatAssetHolder.Instance.CombatNotification, pos)?.Get<CombatNotificationView>();

    protected override void OnCreate()
    {
        _canvas = Owner.GetBelow<Canvas>(includeInactive: true);
        _swayView = Get<CameraSwayView>()!;
        Camera = Get<Camera>()!;
        (_defaultPosition, _defaultRotation, _defaultFov) = (Transform.Position, Transform.Rotation, Camera.FieldOfView);
    }

    protected override void OnFrame()
    {
        if (_isAR)
            return;
        var delta = World.Clock.Delta;
        Camera.FieldOfView = Smooth.Damp(Camera.FieldOfView, _fovTarget, ref _fovVelocity, _recoilTime, delta);
        _recoilOffset = Smooth.Damp(_recoilOffset, Vector3.Zero, ref _recoilVelocity, _recoilTime, delta);
        _swayView.UpdateBreathing();
        Transform.Position = NewPosition + _recoilOffset;
        _blow = Smooth.Damp(_blow, Vector3.Zero, ref _blowVelocity, BlowSeconds, delta);
        Transform.Rotation = NewRotation * Angles.ToRotation(_blow);
    }

    private SceneObject? Hang(SceneObject? template, Vector3 place) => template == null || _canvas == null
        ? null
        : PoolManager.PooledInstantiate(template, place, Quaternion.Identity, _canvas.Owner.Transform, worldSpace: true, Activation.TemplateState);
}
