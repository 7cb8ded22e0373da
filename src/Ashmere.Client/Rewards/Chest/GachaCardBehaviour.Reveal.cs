namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;
using Korvane.Sdk.Audio;

/// <summary>The card turns round, and its number grows.</summary>
public sealed partial class GachaCardBehaviour
{
    private const float TurnSeconds = 0.36f;
    private const int TallySteps = 12;

    private bool _revealed, _tellsUpgrade;

    /// <summary>From the turn of the card until its number grows, in seconds.</summary>
    public float AnimationCardTallyPrerollSec { get; set; } = 0.75f;

    /// <summary>How long the number grows: the more there is to count, the longer.</summary>
    public float AnimationCardTallyMinSec { get; set; } = 0.25f;

    public float AnimationCardTallyMaxSec { get; set; } = 1.25f;

    /// <summary>How long the bar swells once the card can be raised, in thirtieths of a second.</summary>
    public int AnimationUpdateAvailableFrames { get; set; } = 25;

    /// <summary>The same for the number at each step.</summary>
    public int AnimationCountEmphasisFrames { get; set; } = 3;

    private static bool MayHaveDetails => !StoryManager.Instance.IsRigged(RiggedFeature.DisableItemDetailsForRewards);

    /// <summary>Where no way leads to upgrades, the card speaks of none. The very first one is made among the cards of the first nest.</summary>
    private static bool CanLeadToUpgrade => MayHaveDetails && (StoryManager.AreUpgradesOpen
        || (StoryManager.Instance.IsCheckpointPassed(Checkpoint.CardUpgradeTutorialInfestationCompleted)
            && !StoryManager.Instance.IsCheckpointPassed(Checkpoint.CardUpgradeTutorialCompleted)));

    /// <summary>Turns the card face up, if it isn't.</summary>
    public void Reveal()
    {
        if (_revealed)
            return;
        _revealed = true;
        StartRoutine(TurnRound());
    }

    /// <summary>From now on a tap on a card tells more about it, unless a lesson wants the player elsewhere.</summary>
    public void SetDetailsButtonVisibility() =>
        Card.CardDetailsButton.Owner.Active = IsUpgradeable && MayHaveDetails;

    /// <summary>Shows on cards that the player had that they can be raised now.</summary>
    public void SuggestUpgrade()
    {
        Card.UpgradeableCardFX.Active = StoryManager.AreUpgradesOpen && !RewardInfo.IsNew && IsUpgradeable && RewardInfo.AmountNextUpgrade > 0
            && RewardInfo.AmountInitialInventory + RewardInfo.AmountRewardObtained >= RewardInfo.AmountNextUpgrade;
        if (Card.UpgradeableCardFX.Active)
            AudioEventManager.Instance.PlayEvent("UI/CardReady");
    }

    /// <summary>Shows what the player has by now.</summary>
    public void Refresh(PlayerModel player)
    {
        // A new level counts from zero again, which would look like a loss.
        if (ItemId == CurrencyHelpers.XP)
            return;
        var amount = player.GetItemAmount(ItemId);
        if (IsUpgradeable)
            RewardInfo.AmountNextUpgrade = ItemViewModel.FindUpgrade(_rarity, player.GetItem(ItemId)!.Level)?.CardGachaToUpgrade ?? 0;
        ShowProgress(amount);
        Card.UpgradeableCardFX.Active &= RewardInfo.AmountNextUpgrade > 0 && amount >= RewardInfo.AmountNextUpgrade;
    }

    private IEnumerator TurnRound()
    {
        while (Phase == CardPhase.SpawnCards)
            yield return null;
        AudioEventManager.Instance.PlayEvent("UI/CardTap");
        _gachaManager.RevealCallback(this);
        StoryManager.Instance.Event(GameEvent.GachaCardOpened, this);
        for (float time = 0; time < TurnSeconds; time += World.Clock.UnscaledDelta)
        {
            // The card is seen edge on at half time.
            var angle = MathF.PI * (0.5f - MathF.Cos(MathF.PI * time / TurnSeconds) / 2);
            Turn(angle > MathF.PI / 2);
            SetWidth(MathF.Abs(MathF.Cos(angle)));
            yield return null;
        }

        SetWidth(1);
        Turn(faceUp: true);
        // Nothing is heard for common cards.
        AudioEventManager.Instance.PlayEvent($"UI/Card{_rarity}");
        if (RewardInfo.IsNew)
            AudioEventManager.Instance.PlayEvent("UI/CardNew");
        yield return CountUp();
    }

    private void SetWidth(float share) => Card.Transform.LocalScale = Card.Transform.LocalScale with { X = share };

    private void Turn(bool faceUp)
    {
        Card.Front.Active = faceUp;
        Card.Back.Active = !faceUp;
    }

    private IEnumerator CountUp()
    {
        yield return Wait.RealSeconds(AnimationCardTallyPrerollSec);
        (var start, var gain, var upgrade) = (RewardInfo.AmountInitialInventory, Math.Max(0, RewardInfo.AmountRewardObtained), RewardInfo.AmountNextUpgrade);
        var seconds = AnimationCardTallyMinSec + float.Min(0.025f * gain, AnimationCardTallyMaxSec - AnimationCardTallyMinSec);
        var shown = start;
        var canUpgrade = start >= upgrade;
        float sinceEmphasis = 1;
        for (float time = 0; shown < start + gain; time += World.Clock.UnscaledDelta)
        {
            var amount = start + (int)MathF.Round(gain * float.Min(time / seconds, 1));
            sinceEmphasis += World.Clock.UnscaledDelta * 30;
            if (amount > shown)
            {
                ShowProgress(shown = amount);
                AudioEventManager.Instance.PlayEvent($"UI/Tally{TallySteps * (shown - start) / gain}");
                if (sinceEmphasis >= AnimationCountEmphasisFrames)
                {
                    sinceEmphasis = 0;
                    StartRoutine(Emphasize(AnimationCountEmphasisFrames, share => Card.EmphasizeCount(1 - share)));
                }
            }

            if (!canUpgrade && shown >= upgrade)
            {
                canUpgrade = true;
                StartRoutine(Emphasize(AnimationUpdateAvailableFrames, share => Card.EmphasizeBar(MathF.Sin(MathF.PI * share))));
            }

            yield return null;
        }

        yield return Wait.RealSeconds(0.75f);
        if (!_held)
            UnFocus();
    }

    /// <param name="frames">Thirtieths of a second.</param>
    private IEnumerator Emphasize(int frames, Action<float> show)
    {
        for (float passed = 0; passed < frames; passed += World.Clock.UnscaledDelta * 30)
        {
            show(passed / frames);
            yield return null;
        }

        show(1);
    }

    private void ShowAmounts()
    {
        _tellsUpgrade = CanLeadToUpgrade;
        var amount = RewardInfo.AmountRewardObtained;
        Card.CardsGotText.Text = IsUpgradeable ? Localization.Instance.GetText("GenericAmount", amount)
            : RewardInfo.IsUseless || (RewardInfo.AmountHardCap > 0 && amount + RewardInfo.AmountInitialInventory == RewardInfo.AmountHardCap)
                ? Localization.Instance.GetText("Gacha.Full")
            : ItemId == CurrencyHelpers.XP ? Localization.Instance.GetText("Gacha.Experience", amount)
            : "+" + TextHelpers.Prettify(amount);
        Card.NewCardFX.Active = RewardInfo.IsNew;
        Card.CardsGotText.Owner.Parent!.Active = !RewardInfo.IsNew;
        Card.UpgradeableCardFX.Active = Card.CardDetailsButton.Owner.Active = false;
        Card.ShowDoubled(RewardInfo.DoubledByCat);
        ShowProgress(RewardInfo.AmountInitialInventory);
    }

    private void ShowProgress(int amount)
    {
        var goal = _tellsUpgrade ? RewardInfo.AmountNextUpgrade : 0;
        Card.ShowProgress(goal < 1 ? TextHelpers.Prettify(amount) : $"{amount} / {goal}", goal < 1 ? -1 : (float)amount / goal, IsUpgradeable);
    }
}
