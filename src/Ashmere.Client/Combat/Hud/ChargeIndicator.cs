namespace Ashmere.Combat;

using Ashmere.Model.Combat;

/// <summary>Fills until a companion can strike harder for a while. Then it is a button, and empties while he does so.</summary>
public sealed class ChargeIndicator : SceneComponent
{
    private const string Preference = "ChargeHint";
    private const float GrowthPerSecond = 0.8f;

    private CombatHeroModel? _hero;
    private CombatModel _combat = null!;
    private IPausableTimeProvider _time = null!;
    private Vector3 _initialScale;

    public required UiGraphic Fill { get; set; }
    public required UiGraphic ActivatedFill { get; set; }
    public required UiButton Button { get; set; }
    public required SceneObject Visuals { get; set; }

    /// <summary>Says what the button does, until the player has used it once. It would lie over the soup for somebody who needs it.</summary>
    public SceneObject? Hint { get; set; }

    /// <summary>How large it grows while the companion is at it.</summary>
    public float VisualChargeMultiplier { get; set; } = 1.15f;

    public void Init(CombatHeroModel hero, CombatModel combatModel, IPausableTimeProvider timeProvider, Action<CombatHeroModel> onChargeClicked)
    {
        (_hero, _combat, _time) = (hero, combatModel, timeProvider);
        Fill.FillAmount = 0;
        Owner.Active = true;
        Button.Owner.Active = false;
        Button.Clicked.Clear();
        Button.Clicked.Listen(() =>
        {
            World.Use<Preferences>().Set(Preference, 1);
            onChargeClicked(hero);
        });
    }

    protected override void OnCreate() => _initialScale = Transform.LocalScale;

    protected override void OnFrame()
    {
        if (_hero == null || _time.IsPaused())
            return;
        var now = _time.GetTime();
        bool isAtIt = _hero.IsChargeActivated(now), isFull = _hero.IsChargeAvailable(now), isKnown = World.Use<Preferences>().Has(Preference);
        // A gauge that fills is a riddle to whoever hasn't seen yet what comes of it. He begins with the one that says so.
        Visuals.Active = _hero.IsAlive && _hero.IsAvailable(now) && _combat.FirstShotTime > 0 && (isKnown || (isFull && Hint != null));
        Button.Owner.Active = Visuals.Active && isFull;
        var needsSoup = !_hero.HasBeenHealed && _hero.Health <= _hero.MaxHealth / 2;
        Hint?.Active = Button.Owner.Active && !needsSoup && !isKnown;
        Fill.FillAmount = (now - _hero.ChargeEndTime) / ((float)_hero.TimeToFullCharge * 1000);
        ActivatedFill.FillAmount = isAtIt ? 1 - (now - _hero.ChargeStartedTime) / ((float)_hero.ChargeDuration * 1000) : 0;
        Transform.LocalScale = isAtIt
            ? Vector3.Min(Transform.LocalScale + new Vector3(GrowthPerSecond * World.Clock.Delta), _initialScale * VisualChargeMultiplier)
            : _initialScale;
    }
}
