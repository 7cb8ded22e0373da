namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

/// <summary>The card of a stash flies to where the thing on it is counted.</summary>
public sealed partial class GachaCardBehaviour
{
    public const float FlightSeconds = 0.5f;

    private const float LookSeconds = 0.6f, SecondsBetweenParticles = 0.05f;

    /// <summary>How small a card gets that vanishes in somebody's bag.</summary>
    private const float SmallestScale = 0.12f;

    /// <summary>Of the particles around a card: how large they are, how long each takes to get there, and how far they turn in a second.</summary>
    private const float RingScale = 0.62f, SecondsToRing = 0.5f, RingTurn = 0.35f;

    private static readonly Vector2 s_ring = new(160, 204);

    private readonly List<CollectAnimation> _ring = [];
    private float _ringTime;
    private Vector2 _dismissPosition;
    private CurrencyHUD? _associatedHUD;
    private ItemParticleBurstDefinition? _burst;
    private bool _hastenDismissal;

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
        while (_ring.Count < count)
            AddToRing(burst);
        for (var i = 0; i < count; i++)
        {
            var particle = _ring[i];
            var start = _place.Position + particle.Rect.AnchoredPosition * _place.Scale;
            particle.Transform.SetParent(Transform.Parent, keepWorld: true);
            particle.InitAnimation(start, _dismissPosition);
            particle.Go();
            Owner.Get<UiGroup>()!.Alpha = 1 - (i + 1f) / count;
            if (i < 4)
                HoldCounter();
            yield return Wait.RealSeconds(SecondsBetweenParticles);
        }

        yield return Wait.RealSeconds(0.6f);
    }

    /// <summary>While the card rests, what will fly circles behind it.</summary>
    private void MoveRing(float delta)
    {
        if (_burst == null || Phase == CardPhase.Dismissed)
            return;
        _ringTime += delta;
        var count = _burst.GetParticleCount(RewardInfo.AmountReward);
        if (_ring.Count < count && _ringTime >= _ring.Count * SecondsBetweenParticles)
            AddToRing(_burst);
        for (var i = 0; i < _ring.Count; i++)
        {
            var way = Smooth.Ease((_ringTime - i * SecondsBetweenParticles) / SecondsToRing);
            (var sin, var cos) = MathF.SinCos(MathF.Tau * i / count + RingTurn * _ringTime);
            _ring[i].Rect.AnchoredPosition = way * s_ring * new Vector2(cos, -sin);
        }
    }

    private void AddToRing(ItemParticleBurstDefinition burst)
    {
        var particle = World.Copy(burst.Particle, Transform).Get<CollectAnimation>()!;
        particle.Transform.LocalScale = new Vector3(RingScale, RingScale, 1);
        particle.Transform.SetAsFirstSibling();
        _ring.Add(particle);
    }

    /// <summary>What isn't there yet isn't counted.</summary>
    private void HoldCounter() => _associatedHUD?.PauseRefreshing(0.5f);
}
