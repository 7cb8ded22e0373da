using System.Numerics;
using Ashmere.Model.Combat;
using Korvane.Engine;
using ObjectPool;
using DamageAmountType = Ashmere.Combat.CombatController.DamageAmountType;

namespace Ashmere.Combat;

/// <summary>How much is left of an actor, over its head.</summary>
public sealed class CombatHealthBar : PoolableBehaviour
{
    private static readonly Vector3 s_offset = new(0, 0.3f, 0);

    private SceneObject? _head;
    private float _health;

    public UiSlider? ProgressBar { get; set; }

    public void Init(SceneObject? head, float maxHealth, float startHealth, CombatHeroModel? hero, bool hideAtStart, bool permanent, bool fadeWhenInCover)
    {
        _head = head;
        _health = startHealth;
        if (ProgressBar == null)
            return;
        (ProgressBar.Max, ProgressBar.Value) = (maxHealth, startHealth);
        ProgressBar.Owner.Active = !hideAtStart;
    }

    public void Reduce(float amount, DamageAmountType damageType)
    {
        if (amount <= 0 || ProgressBar == null || (!ProgressBar.Owner.Active && amount >= _health))
            return;
        ProgressBar.Owner.Active = true;
        ProgressBar.Value = _health -= amount;
    }

    public override void Recycle() => _head = null;

    protected override void OnLateFrame()
    {
        if (_head.Alive() is { } head)
            Transform.Position = head.Transform.Position + s_offset;
    }
}
