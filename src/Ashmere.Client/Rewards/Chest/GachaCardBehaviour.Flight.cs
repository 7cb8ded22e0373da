namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

/// <summary>The card of a stash flies to where the thing on it is counted.</summary>
public sealed partial class GachaCardBehaviour
{
    public const float FlightSeconds = 0.5f;

    private const float LookSeconds = 0.6f, SecondsBetweenParticles = 0.05f;

    /// <summary>How small a card gets that vanishes in somebody's bag.</summary>
    private const float SmallestScale = 0.12f;

    /// <summary>Of the particles around a card: how large they are, and how long each takes to get there.</summary>
    private const float SpiralScale = 0.62f, SecondsToSpiral = 0.5f;

    /// <summary>What a unit of <see cref="ParticleBlastRadius"/> is on the canvas.</summary>
    private const float BlastUnit = 24;

    private readonly List<CollectAnimation> _spiral = [];
    private readonly float _spiralStart = Random.Shared.NextSingle() * MathF.Tau;
    private float _spiralTime;
    private Vector2 _dismissPosition;
    private CurrencyHUD? _associatedHUD;
    private ItemParticleBurstDefinition? _burst;
    private bool _hastenDismissal;

    /// <summary>How long each particle flies to its counter, and how much later the last one leaves than the first.</summary>
    public float ParticleFlyoutTime { get; set; } = 0.5f;

    public float ParticleFlyoutSuctionJitterTime { get; set; } = 0.25f;

    /// <summary>So many particles begin the spiral with other steps.</summary>
    public int ParticleSpiralNumInitialParticles { get; set; } = 5;

    public float ParticleSpiralStepInitialDeg { get; set; } = 100;
    public float ParticleSpiralStepDeg { get; set; } = 30;

    /// <summary>How far away the outermost lie.</summary>
    public float ParticleBlastRadius { get; set; } = 8.5f;

    /// <summary>So many lie further in, if they have their usual size. Larger ones get out sooner.</summary>
    public int ParticlesInsideBlastRadius { get; set; } = 20;

    public float ParticleSizeNominal { get; set; } = 50;

    /// <param name="dismissPosition">Where it flies to in the end, from the middle of the canvas.</param>
    /// <param name="currencyWidget">The counter there, if there is one.</param>
    /// <param name="burst">Flies in place of the card, if there is one.</param>
    /// <param name="interactive">Off: the card doesn't wait for a tap.</param>
    public void InitAsStashCard(
        IGachaCardManager system,
        ItemViewModel item,
        RewardViewModel.RewardInfo rewardInfo,
        CardPlace basePlace,
        CardPlace spawnPlace,
        Vector2 dismissPosition,
        CurrencyHUD? currencyWidget,
        ItemParticleBurstDefinition? burst,
        bool interactive)
    {
        Init(system, item, rewardInfo, basePlace, spawnPlace, interactive ? GachaVariant.Stash : GachaVariant.Burst);
        (_dismissPosition, _associatedHUD, _burst) = (dismissPosition, currencyWidget, burst);
        Phase = CardPhase.SpawnCards;
        if (!interactive)
            StartRoutine(FlyPast());
    }

    /// <summary>Sends a card off after a while. One that doesn't wait is on its way already.</summary>
    public void Dismiss(float prerollSecs)
    {
        if (Phase == CardPhase.Dismissed || Variant != GachaVariant.Stash)
            return;
        Phase = CardPhase.Dismissed;
        StartRoutine(FlyOut(prerollSecs));
    }

    /// <summary>Sends the card of a chest to where the player finds it again.</summary>
    public void PutAway(Vector2 place)
    {
        (Phase, _dismissPosition) = (CardPhase.Dismissed, place);
        Transform.SetAsLastSibling();
        StartRoutine(Shrink());
    }

    /// <summary>Lets it wait no longer.</summary>
    public void Hasten() => _hastenDismissal = true;

    private IEnumerator FlyPast()
    {
        while (Phase == CardPhase.SpawnCards)
            yield return null;
        yield return Wait.RealSeconds(LookSeconds);
        Phase = CardPhase.Dismissed;
        yield return FlyOut(0);
    }

    private IEnumerator FlyOut(float prerollSecs)
    {
        Owner.Get<UiGroup>()!.Alpha = 1;
        for (float waited = 0; waited < prerollSecs && !_hastenDismissal; waited += World.Clock.UnscaledDelta)
        {
            HoldCounter();
            yield return null;
        }

        if (_burst != null)
            yield return Stream(_burst);
        else
            yield return Shrink();
        Owner.Destroy();
    }

    private IEnumerator Shrink()
    {
        CardPlace start = _place, end = new(_dismissPosition, SmallestScale, 20);
        for (float time = 0; time < FlightSeconds; time += World.Clock.UnscaledDelta)
        {
            var share = time / FlightSeconds;
            var place = CardPlace.Lerp(start, end, share * share);
            // A little upwards first, as if it were thrown.
            Lie(place with { Position = place.Position + new Vector2(0, 160 * share * (1 - share)) });
            Owner.Get<UiGroup>()!.Alpha = float.Min(1, 4 * (1 - share));
            yield return null;
        }
    }

    private IEnumerator Stream(ItemParticleBurstDefinition burst)
    {
        var count = burst.GetParticleCount(RewardInfo.AmountReward);
        while (_spiral.Count < count)
            AddParticle(burst);
        for (var i = 0; i < count; i++)
        {
            var particle = _spiral[i];
            var start = _place.Position + particle.Rect.AnchoredPosition * _place.Scale;
            particle.Transform.SetParent(Transform.Parent, keepWorld: true);
            particle.Duration = ParticleFlyoutTime;
            particle.InitAnimation(start, _dismissPosition);
            particle.Go();
            Owner.Get<UiGroup>()!.Alpha = 1 - (i + 1f) / count;
            HoldCounter();
            yield return Wait.RealSeconds(ParticleFlyoutSuctionJitterTime / count);
        }

        yield return Wait.RealSeconds(0.6f);
    }

    /// <summary>While the card rests, what will fly spreads around it in a spiral.</summary>
    private void SpreadParticles(float delta)
    {
        if (_burst == null || Phase == CardPhase.Dismissed)
            return;
        _spiralTime += delta;
        if (_spiral.Count < _burst.GetParticleCount(RewardInfo.AmountReward) && _spiralTime >= _spiral.Count * SecondsBetweenParticles)
            AddParticle(_burst);
        for (var i = 0; i < _spiral.Count; i++)
        {
            var particle = _spiral[i].Rect;
            var inside = ParticlesInsideBlastRadius / ((particle.Width * SpiralScale / ParticleSizeNominal - 1) * 7.5f + 1);
            var radius = ParticleBlastRadius * BlastUnit * TableInterpolator.InterpolateLinearf(TableInterpolator.saturate, i, 0, inside);
            var begins = Math.Clamp(1 - (float)i / ParticleSpiralNumInitialParticles, 0, 1);
            var angle = _spiralStart + float.DegreesToRadians(ParticleSpiralStepDeg * i + (ParticleSpiralStepInitialDeg - ParticleSpiralStepDeg) * begins);
            var way = Smooth.Ease((_spiralTime - i * SecondsBetweenParticles) / SecondsToSpiral);
            particle.AnchoredPosition = way * radius * new Vector2(MathF.Cos(angle), -MathF.Sin(angle));
        }
    }

    private void AddParticle(ItemParticleBurstDefinition burst)
    {
        var particle = World.Copy(burst.Particle, Transform).Get<CollectAnimation>()!;
        particle.Transform.LocalScale = new Vector3(SpiralScale, SpiralScale, 1);
        particle.Transform.SetAsFirstSibling();
        _spiral.Add(particle);
    }

    /// <summary>What isn't there yet isn't counted.</summary>
    private void HoldCounter() => _associatedHUD?.PauseRefreshing(0.5f);
}
