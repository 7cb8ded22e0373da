namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using ObjectPool;
using DamageAmountType = Ashmere.Combat.CombatController.DamageAmountType;

/// <summary>
/// How much is left of an actor: over the heads of those who have been hit, or in a companion's card. A second bar follows
/// the first, so that one sees what a hit has taken.
/// </summary>
public sealed class CombatHealthBar : PoolableBehaviour
{
    private const float FadeoutTimeSeconds = 0.75f, RumbleStrength = 0.08f, RumbleDuration = 0.3f, FlashDuration = 0.3f, LeastAlpha = 0.1f, CoverAlpha = 0.3f,
        LeastShare = 0.08f, ExitFade = 0.1f, FriendReach = 170, Follow = 0.35f, Gap = 6, FriendGap = 32;

    /// <summary>From the middle of a friend to the end of his bar, in metres.</summary>
    private const float FriendWidth = 0.4f;

    private static readonly Vector3 s_offset = new(0, 0.3f, 0);

    private SceneObject? _head;
    private Canvas? _canvas;
    private CombatController? _fight;
    private Color _healthBarColor;
    private float _actualValue, _delayedValue, _delayVelocity, _sinceHit, _alpha, _alphaVelocity, _targetAlpha, _exitLight, _lift, _coverAlpha = 1, _openAlpha = 1;
    private bool _isHero, _permanent, _fadeWhenInCover;

    /// <summary>Where it lies in the picture, and half its size there.</summary>
    private Vector2 _middle, _half;

    /// <summary>Half of what stands above it, in the picture.</summary>
    private float _halfSign;

    public required UiSlider ProgressBar { get; set; }
    public required UiSlider DelayedProgressBar { get; set; }
    public required UiShape Fill { get; set; }

    /// <summary>Fades all of it.</summary>
    public required UiGroup Look { get; set; }

    public required SceneObject Background { get; set; }

    /// <summary>How far a sign on top of it reaches up.</summary>
    public float SignHeight { get; set; }

    /// <summary>Lights up as somebody comes out of his cover.</summary>
    public UiGroup? ExitCoverIndicator { get; set; }

    /// <summary>How quickly the second bar follows.</summary>
    public float DelayAnimationDuration { get; set; } = 0.1f;

    /// <summary>How long a bar stays after a hit.</summary>
    public float FadeoutDelay { get; set; } = 1.75f;

    /// <summary>How long the second bar waits after a hit.</summary>
    public float DelayedFillDelay { get; set; } = 0.25f;

    /// <param name="head">What it hangs over; null for a bar in a card.</param>
    /// <param name="hero">Whose bar stays all the time.</param>
    /// <param name="permanent">Never fades nor goes.</param>
    public void Init(SceneObject? head, float maxHealth, float startHealth, CombatHeroModel? hero, bool hideAtStart, bool permanent, bool fadeWhenInCover)
    {
        (_head, _isHero, _permanent, _fadeWhenInCover) = (head, hero != null, permanent, fadeWhenInCover);
        // Those of friends stay where they are, and some outlive the fight.
        _fight = permanent ? null : World.Find<CombatController>();
        _alpha = _targetAlpha = permanent ? 1 : 0;
        (_coverAlpha, _openAlpha, _exitLight, _alphaVelocity, _delayVelocity, _lift) = (1, 1, 0, 0, 0, 0);
        _actualValue = _delayedValue = startHealth;
        _sinceHit = FadeoutDelay + FadeoutTimeSeconds;
        // Those in cards never saw the pool.
        if (_healthBarColor.A == 0)
            _healthBarColor = Fill.Color;
        ProgressBar.Max = DelayedProgressBar.Max = maxHealth;
        ProgressBar.Owner.Active = DelayedProgressBar.Owner.Active = Background.Active = !hideAtStart;
        Fill.Color = _healthBarColor;
        // Friends' bars and words lie on top.
        if (!permanent)
            Transform.SetAsFirstSibling();
        Show();
    }

    public void Reduce(float amount, DamageAmountType damageType)
    {
        // A blow that kills at once needs no bar.
        if (amount <= 0 || (!ProgressBar.Owner.Active && amount >= _actualValue))
            return;
        _sinceHit = 0;
        ProgressBar.Owner.Active = DelayedProgressBar.Owner.Active = Background.Active = true;
        _actualValue -= amount;
        _targetAlpha = LeastAlpha;
        if (damageType == DamageAmountType.Secondary)
            _delayedValue -= amount;
    }

    /// <summary>Who crouches behind a cover is hardly worth a shot.</summary>
    public void SetInCover(bool inCover)
    {
        _coverAlpha = inCover && _fadeWhenInCover ? CoverAlpha : 1;
        _exitLight = inCover ? 0 : 1;
        if (_isHero)
            _alpha = 1;
        Show();
    }

    public override void Resurrect(bool newInstance)
    {
        if (newInstance)
            _healthBarColor = Fill.Color;
    }

    public override void Restart() => _canvas = Owner.GetAbove<Canvas>();

    public override void Recycle() => (_head, _fight) = (null, null);

    protected override void OnFrame()
    {
        if (_head == null && !_permanent)
            return;
        var delta = World.Clock.Delta;
        _sinceHit += delta;
        if (_sinceHit > DelayedFillDelay)
            _delayedValue = Smooth.Damp(_delayedValue, _actualValue, ref _delayVelocity, DelayAnimationDuration, delta);
        if (!_isHero && !_permanent)
            _alpha = Fade(delta);
        if (!_permanent && _actualValue <= 0 && _delayedValue <= ProgressBar.Max * 0.005f)
        {
            Background.Active = false;
            if (_sinceHit > FadeoutDelay)
                Owner.Active = false;
        }

        _exitLight = Smooth.Approach(_exitLight, 0, ExitFade, delta);
        if (_sinceHit - delta < FlashDuration)
            Fill.Color = Color.Lerp(_permanent ? Color.Lerp(Color.White, _healthBarColor, 0.5f) : Color.White, _healthBarColor, Math.Clamp(_sinceHit / FlashDuration, 0, 1));
        Show();
    }

    protected override void OnLateFrame()
    {
        if (_head.Alive() is not { } head || _canvas == null)
            return;
        var shake = RumbleStrength * Math.Clamp(1 - _sinceHit / RumbleDuration, 0, 1);
        var rumble = new Vector3(MathF.Sin(_sinceHit * 70) * shake, MathF.Sin(_sinceHit * 83 + 1) * shake, 0);
        var place = head.Transform.Position + s_offset + rumble;
        // A friend stands at the edge, and matters all the same.
        if (_permanent)
            place = FloatingPlace.KeepInPicture(_canvas, place, FriendReach, FriendReach);
        FloatingPlace.Put(Transform, _canvas, MakeRoom(_canvas, place));
    }

    /// <summary>In a crowd the bars lie above each other, and that of a friend where he is, below that of somebody to be saved.</summary>
    private Vector3 MakeRoom(Canvas canvas, Vector3 place)
    {
        var seen = canvas.Camera!.WorldToViewport(place);
        if (seen.Z <= 0)
            return place;
        var share = new Vector2(0.5f / MathF.Sqrt(MathF.Max(seen.Z / canvas.PlaneDistance, 1))) / canvas.WindowSize;
        // A heart is larger than its bar.
        (_half, _halfSign) = ((Owner.Rect().Size + new Vector2(_permanent ? FriendGap : Gap)) * share, SignHeight * share.Y);
        _middle = new Vector2(seen.X, seen.Y);
        if ((_permanent && SignHeight == 0) || !Background.Active)
            return place;
        if (!_permanent)
            _openAlpha = Smooth.Approach(_openAlpha, IsBehindFriend(canvas.Camera, seen.Z) ? 0 : 1, Follow, World.Clock.Delta);
        // Each is passed once. Right before the eye, numbers grow too large to tell above from below.
        for (var others = Transform.Parent!.ChildCount; others > 0 && FindInWay() is { } other; others--)
            _middle.Y = other._middle.Y + other._half.Y + _half.Y + 0.0001f;
        _lift = Smooth.Approach(_lift, _middle.Y - seen.Y, Follow, World.Clock.Delta);
        return canvas.Camera.ViewportToWorld(seen with { Y = seen.Y + _lift });
    }

    /// <summary>A bar on a friend's face would seem to be his.</summary>
    private bool IsBehindFriend(Camera eye, float distance)
    {
        if (_fight.Alive() is not { } fight)
            return false;
        for (var i = 0; i < fight.Companions.Count; i++)
        {
            if (IsBehind(fight.Companions[i].Head, eye, distance))
                return true;
        }

        for (var i = 0; i < fight.Rescuees.Count; i++)
        {
            if (IsBehind(fight.Rescuees[i].Head, eye, distance))
                return true;
        }

        return false;
    }

    private bool IsBehind(SceneObject? friend, Camera eye, float distance)
    {
        if (friend.Alive() is not { } head)
            return false;
        var middle = eye.WorldToViewport(head.Transform.Position);
        var corner = eye.WorldToViewport(head.Transform.Position + s_offset + eye.Transform.Right * FriendWidth);
        return middle.Z > 0 && middle.Z < distance && MathF.Abs(_middle.X - middle.X) < corner.X - middle.X + _half.X && _middle.Y - _half.Y < corner.Y;
    }

    /// <summary>One of two stays, or they would make room for each other.</summary>
    private CombatHealthBar? FindInWay()
    {
        var siblings = Transform.Parent!.Children;
        var isEarlier = true;
        for (var i = 0; i < siblings.Count; i++)
        {
            isEarlier &= siblings[i] != Transform;
            if (siblings[i].Owner is { Active: true } owner && owner.Get<CombatHealthBar>() is { } other && other != this
                && (_permanent ? other is { _permanent: true, SignHeight: 0 } : isEarlier || other._permanent) && other.Background.Active && other.Look.Alpha > LeastAlpha
                && MathF.Abs(other._middle.X - _middle.X) < other._half.X + _half.X && MathF.Abs(other._middle.Y - _middle.Y - _halfSign) < other._half.Y + _half.Y + _halfSign)
                return other;
        }

        return null;
    }

    private float Fade(float delta) =>
        _sinceHit < FadeoutDelay ? 1
        : _sinceHit > FadeoutDelay + FadeoutTimeSeconds ? _targetAlpha
        : Smooth.Damp(_alpha, _targetAlpha, ref _alphaVelocity, FadeoutTimeSeconds, delta);

    private void Show()
    {
        // Whoever still stands has something left to see.
        ProgressBar.Value = _actualValue > 0 ? MathF.Max(_actualValue, ProgressBar.Max * LeastShare) : 0;
        DelayedProgressBar.Value = _delayedValue;
        Look.Alpha = _alpha * _coverAlpha * _openAlpha;
        ExitCoverIndicator?.Alpha = _exitLight;
    }
}
