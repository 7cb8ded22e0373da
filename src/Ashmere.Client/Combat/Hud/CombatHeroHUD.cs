namespace Ashmere.Combat;

using Ashmere.Model.Combat;

/// <summary>The card of somebody who fights beside the player. When he falls it slides out, and comes back with the next.</summary>
public sealed class CombatHeroHUD : UiComponent
{
    private const float SecondsOfRing = 4;

    private CombatHeroHUDViewModel? _viewModel;
    private Vector2 _revealedPosition, _hiddenPosition;
    private bool _isFirstInit = true;

    /// <summary>The place of the companion that it shows.</summary>
    public string SpawnId { get; set; } = "";

    public CombatHealthBar HealthBar { get; set; } = null!;

    public MviController Controller { get; set; } = null!;

    public ChargeIndicator Charge { get; set; } = null!;

    /// <summary>From where it is seen to where it waits.</summary>
    public Vector2 HiddenOffset { get; set; }

    public float AnimationDuration { get; set; } = 0.28f;

    /// <summary>Around its buttons, by the text that explains each.</summary>
    public Dictionary<string, SceneObject> Rings { get; set; } = [];

    public void Init(
        CombatHeroModel hero, PlayerModel player, CommandPipeline pipeline, IPausableTimeProvider timeProvider, Action<CombatHeroModel> onHealClicked,
        Action<CombatHeroModel> onChargeClicked, Action<CombatHeroModel> onMeleeSendClicked)
    {
        if (_isFirstInit)
        {
            Bind();
            StartRoutine(Slide(_hiddenPosition, _revealedPosition));
        }
        else
        {
            StartRoutine(Exchange());
        }

        _isFirstInit = false;

        void Bind()
        {
            _viewModel = new CombatHeroHUDViewModel(hero, player, timeProvider, onHealClicked, onChargeClicked, onMeleeSendClicked);
            Controller.Bind(_viewModel).WithUpdatesAfterCommands(pipeline);
            Charge.Init(hero, player.Combat!, timeProvider, onChargeClicked);
        }

        IEnumerator Exchange()
        {
            yield return Slide(_revealedPosition, _hiddenPosition);
            Bind();
            yield return Slide(_hiddenPosition, _revealedPosition);
        }
    }

    /// <summary>Shows which button somebody speaks of.</summary>
    public void PointOut(string textId)
    {
        if (Rings.TryGetValue(textId, out var ring))
            StartRoutine(Show());

        IEnumerator Show()
        {
            ring.Active = true;
            yield return Wait.Seconds(SecondsOfRing);
            ring.Active = false;
        }
    }

    /// <summary>The next companion is the first again.</summary>
    public void Reset()
    {
        (_viewModel, _isFirstInit) = (null, true);
        foreach (var ring in Rings.Values)
            ring.Active = false;
    }

    protected override void OnCreate()
    {
        _revealedPosition = Rect.AnchoredPosition;
        _hiddenPosition = _revealedPosition + HiddenOffset;
    }

    private IEnumerator Slide(Vector2 from, Vector2 to)
    {
        var shown = _viewModel;
        shown?.IsAnimating = true;
        for (float passed = 0; ; passed += World.Clock.Delta)
        {
            Rect.AnchoredPosition = Vector2.Lerp(from, to, MathF.Min(passed / AnimationDuration, 1));
            if (passed >= AnimationDuration)
                break;
            yield return null;
        }

        shown?.IsAnimating = false;
        shown?.MarkDirty();
    }
}
