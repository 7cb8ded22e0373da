namespace Ashmere.Combat;

using Korvane.Sdk.Audio;
using ObjectPool;
using DamageAmountType = Ashmere.Combat.CombatController.DamageAmountType;

// What a shot does to a rotling that one can see and hear.
public sealed partial class CombatRotlingView
{
    private const float PushSeconds = 0.16f, PushDistance = 0.3f, WarningLight = 0.4f, FadeSeconds = 0.8f;

    /// <summary>This near to its reach, a rotling is about to strike.</summary>
    private const float AngryDistance = 1.1f;

    /// <summary>When the light in the eyes goes out after death.</summary>
    private const float LastLook = 0.35f;

    /// <summary>What the eyes are multiplied by once they have gone out.</summary>
    internal static readonly Color DeadEyes = new(0.12f, 0.14f, 0.2f);

    private static readonly Color s_angryRim = new(1.1f, 0.42f, 0.16f);
    private static readonly Color s_flash = Color.Hex("#FFF6DC"), s_glow = Color.Hex("#FF7A45"), s_dead = new(0.6f, 0.62f, 0.66f), s_angryEyes = new(1, 0.5f, 0.3f);

    private FigureView? _skin;
    private float _threat = -1;
    private CombatHealthBar? _healthBar;
    private CombatNotificationView? _activeNotification;
    private int _notificationFrame;
    private Vector3 _push;
    private float _sinceHit = float.MaxValue;
    private bool _goreEnabled;

    /// <summary>Lies on the ground under whoever is about to strike.</summary>
    public Drawable? Warning { get; set; }

    /// <summary>Everybody sees it by now.</summary>
    public bool IsAboutToStrike => _threat >= 1;

    public override void Hurt(float direction, float damage, DamageAmountType damageType) => Hurt(direction, damage, damageType, useEffectDelay: false, out _);

    public void Hurt(float direction, float damage, DamageAmountType damageType, bool useEffectDelay, out Action? effectDelayAction)
    {
        effectDelayAction = null;
        if (AnimationController == null)
            return;
        if (useEffectDelay)
            effectDelayAction = React;
        else
            React();

        void React()
        {
            AudioEventManager.Instance.PlayEvent(_audioProfile!.HitAudioEvent, Owner);
            AnimationController.Hurt(direction);
            _healthBar?.Reduce(damage, damageType);
        }
    }

    /// <param name="damageObject">The part that was hit; the hips if nobody knows.</param>
    public void Kill(
        Vector3 damageDirection, SceneObject? damageObject, float knockbackForce, float damage, DamageAmountType damageType, bool useEffectDelay,
        out Action? effectDelayAction)
    {
        AudioEventManager.Instance.PlayEvent(_audioProfile!.DieAudioEvent, Owner);
        _animationSfx?.OnKill();
        Kill(damageDirection, damageObject ?? _hips, knockbackForce, damage, (float)Model!.MaxHealth, useEffectDelay, out effectDelayAction);
        _healthBar?.Reduce(damage, damageType);
        DropHat();
        ShowIntent(float.MaxValue);
        StartRoutine(CloseEyes());
    }

    /// <summary>The body lights up, gives way, and something flies off it towards whoever shot.</summary>
    public void BloodFX(float bloodFXScale, Hit hit, Transform groundPlane)
    {
        // Of all pellets of a shot, one makes the mess.
        if (_sinceHit == 0)
            return;
        _sinceHit = 0;
        var away = Transform.Position - PlayerPosition;
        _push = Vector3.Normalize(away with { Y = 0 });
        ShowCover();
        RotlingGore.Splash(hit.Point, -_push, bloodFXScale, _goreEnabled, groundPlane);
    }

    /// <summary>A hit on the head, for those who want no gore.</summary>
    public void HeadShotFX(Vector3 effectPosition) => RotlingGore.Show(CombatAssetHolder.Instance.ImpactHeadshotFlash, effectPosition, -_push, 1, ground: null);

    public void ActivateNotification(bool isHeadshot, bool missed, float damageMultiplier, bool playerShot, bool isIneffectiveShot)
    {
        // All pellets of one shot say one word, and of several that of the head.
        var isSameShot = _notificationFrame == World.Clock.Frame;
        if (isSameShot && !isHeadshot)
            return;
        _activeNotification?.OverrideDestroyTime(isSameShot ? 0 : 0.2f);
        _notificationFrame = World.Clock.Frame;
        _activeNotification = _combatCamera!.ActivateNotification(isHeadshot, missed, damageMultiplier, Head!.Transform, playerShot, isIneffectiveShot);
    }

    protected override void OnLateFrame()
    {
        _gore.ReleaseStains();
        if (_sinceHit > PushSeconds)
            return;
        var before = MathF.Min(_sinceHit / PushSeconds, 1);
        _sinceHit += World.Clock.Delta;
        ShowCover();
        // Fast at first, like everything that is pushed. A body that falls has its own way to go.
        var now = MathF.Min(_sinceHit / PushSeconds, 1);
        if (!IsDead)
            Transform.Position += _push * (PushDistance * ((1 - before) * (1 - before) - (1 - now) * (1 - now)));
    }

    private void ResurrectBody()
    {
        _skin = Owner.GetBelow<FigureView>(includeInactive: true);
        _threat = -1;
        if (_skin != null)
            Owner.GetBelow<RotlingHairView>(includeInactive: true)?.InitHair(_skin);
        _skin?.OwnMaterial().Color = Color.White;
        ShowIntent(float.MaxValue);
        _sinceHit = float.MaxValue;
    }

    private void RestartBody()
    {
        _goreEnabled = DeviceHelpers.IsGoreEnabled();
        if (_arEnabled || _combatCamera is not { HideHealthBars: false })
            return;
        _healthBar = _combatCamera.AddHealthBar();
        _healthBar?.Init(Head, (float)Model!.MaxHealth, (float)Model.MaxHealth, hero: null, hideAtStart: true, permanent: false, fadeWhenInCover: false);
    }

    private void RecycleBody()
    {
        if (_healthBar.Alive() is { } bar)
            PoolManager.RecycleInstance(bar.Owner);
        (_healthBar, _activeNotification) = (null, null);
        _skin?.Material?.Cover = Color.Clear;
        RecycleGore();
    }

    /// <summary>Whoever strikes next has Ember eyes and edges, and stands in an Ember light: by day and in the dark.</summary>
    private void ShowIntent(float distanceToReach)
    {
        var threat = 1 - Math.Clamp((distanceToReach - AngryDistance) / AngryDistance, 0, 1);
        if (threat == _threat || _skin == null)
            return;
        _threat = threat;
        _skin.Tint3 = Color.Lerp(Color.White, s_angryEyes, threat);
        _skin.OwnMaterial().Rim = Color.Lerp(Color.Clear, s_angryRim, threat);
        Warning?.Owner.Active = threat > 0;
        Warning?.Color = Color.White.WithAlpha(threat * WarningLight);
    }

    /// <summary>White for two frames, then the glow of the shot for three.</summary>
    private void ShowCover()
    {
        if (_skin == null)
            return;
        _skin.OwnMaterial().Cover = _sinceHit < 0.035f ? s_flash.WithAlpha(0.85f) : _sinceHit < 0.13f ? s_glow.WithAlpha(0.5f * (1 - (_sinceHit - 0.035f) / 0.095f)) : Color.Clear;
    }

    private IEnumerator CloseEyes()
    {
        yield return Wait.Seconds(LastLook);
        _skin?.Tint3 = DeadEyes;
        // The dead sink into the ground's colours, so that those who still walk stand out.
        for (float t = 0; t < 1 && _skin != null; t += World.Clock.Delta / FadeSeconds)
        {
            _skin.OwnMaterial().Color = Color.Lerp(Color.White, s_dead, t);
            yield return null;
        }
    }
}
