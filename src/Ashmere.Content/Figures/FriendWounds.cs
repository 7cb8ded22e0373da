namespace Ashmere.Content.Figures;

using Ashmere.Combat;
using Ashmere.Content.Screens;
using Ashmere.Model.Combat;
using ObjectPool;

/// <summary>
/// How somebody is who fights beside the player or waits to be saved: each blow lights him up in red, and the less health is
/// left, the redder his edges stay and the lower he hangs to one side, where the player sees it. From the first blow on, and over
/// whoever is to be saved from the beginning, a bar says how much that is. Against raiders a card tells it.
/// </summary>
public sealed class FriendWounds : SceneComponent
{
    private const float FlareSeconds = 0.4f, FlareCover = 0.6f;

    /// <summary>In degrees, for somebody who is about to fall.</summary>
    private const float Lean = -26, Bow = 30;

    private static readonly Color s_rim = new(1.2f, 0.1f, 0.16f);

    private CombatActorView? _friend;
    private CombatHealthBar? _bar;
    private FigureView? _skin;
    private Transform _spine = null!, _head = null!;
    private Quaternion _bent;
    private float _lost, _flare;

    protected override void OnStart()
    {
        (_friend, _skin) = (Get<CombatActorView>(), Owner.GetBelow<FigureView>(includeInactive: true));
        (_spine, _head) = (Owner.Find(Skeleton.NameOf(Bone.Spine))!.Transform, Owner.Find(Skeleton.NameOf(Bone.Head))!.Transform);
    }

    protected override void OnFrame()
    {
        if (_bar == null && _friend?.ActorModel is CombatRescueeModel { IsAlive: true })
            HangBar(0);
        var lost = _friend?.ActorModel is { } model and not CombatHeroModel { AIMode: not AIMode.AttackRotlings }
            ? 1 - Math.Clamp((float)(model.Health / model.MaxHealth), 0, 1)
            : 0;
        if (lost == _lost && _flare == 0)
            return;
        _flare = lost > _lost ? 1 : MathF.Max(_flare - World.Clock.Delta / FlareSeconds, 0);
        if (lost != _lost)
            ShowBar(lost);
        else if (_flare == 0 && lost >= 1)
            TakeBar();
        _lost = lost;
        var material = _skin!.OwnMaterial();
        // Nobody needs help any more who has fallen.
        material.Rim = Color.Lerp(Color.Clear, s_rim, MathF.Max(lost < 1 ? lost : 0, _flare));
        material.Cover = Inks.Rot.WithAlpha(FlareCover * _flare);
    }

    protected override void OnDisable() => TakeBar();

    private void ShowBar(float lost)
    {
        // Whoever was healed gets a new one.
        if (lost < _lost)
            TakeBar();
        if (lost <= 0)
            return;
        if (_bar == null)
            HangBar(MathF.Min(lost, _lost));
        _bar?.Reduce(lost - _lost, CombatController.DamageAmountType.Normal);
    }

    private void HangBar(float lost)
    {
        _bar = World.Find<CombatCamera>()?.AddHealthBar(_friend!.ActorModel is CombatRescueeModel ? FightLabels.SurvivorHealthBar : FightLabels.FriendHealthBar);
        _bar?.Init(_head.Owner, 1, 1 - lost, null, hideAtStart: false, permanent: true, fadeWhenInCover: false);
    }

    private void TakeBar()
    {
        if (_bar.Alive() is { } bar)
            PoolManager.RecycleInstance(bar.Owner);
        _bar = null;
    }

    /// <summary>On top of whatever he does. Who doesn't move, as in a pause, is bent already.</summary>
    protected override void OnLateFrame()
    {
        if (_lost is <= 0 or >= 1 || _spine.LocalRotation == _bent)
            return;
        _spine.LocalRotation = _bent = _spine.LocalRotation * Angles.ToRotation(0, 0, Lean * _lost);
        _head.LocalRotation *= Angles.ToRotation(Bow * _lost, 0);
    }
}
