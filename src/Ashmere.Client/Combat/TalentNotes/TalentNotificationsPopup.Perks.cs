/*
 * Puts a frame round the screen while a perk acts, and lets frames that overlap lie one inside the
 * other. Each effect gets a routine that waits for the perk's duration, fades it out and moves the
 * rest outwards. The list of effects is shared by all of these and is emptied when the popup
 * closes.
 */
namespace Ashmere.UX.Popup;

using Korvane.Sdk.Logging;
using Korvane.Sdk.Math;
using ObjectPool;

// Perks that change the whole fight frame it.
public sealed partial class TalentNotificationsPopup
{
    private const string SoleSurvivor = "SoleSurvivor";

    private static readonly ILog s_log = LogManager.GetLogger<TalentNotificationsPopup>();

    /// <summary>
    /// Oldest first; the index is the order given to ResizeBorders.
    /// </summary>
    private readonly List<PerkScreenEffect> _perkScreenEffects = [];

    public SceneObject PerkScreenEffectPrefab { get; set; } = null!;
    public SceneObject ScreenEffectRoot { get; set; } = null!;

    public void OnPerkShowScreenOverlay(string talentId, TalentInvokeInfo info)
    {
        if (Combat.Alive() is not { AREnabled: false })
            return;
        if (talentId != SoleSurvivor)
        {
            s_log.Warn(() => $"No screen overlay available for {talentId}");
            return;
        }

        var effect = PoolManager.PooledInstantiate(PerkScreenEffectPrefab, ScreenEffectRoot.Transform, Activation.TemplateState).Get<PerkScreenEffect>()!;
        _perkScreenEffects.Add(effect);
        effect.Init(talentId);
        StartRoutine(ScreenEffectEndRoutine(effect, (float)(FixedPoint)info.TalentParameters["Duration"]));
        UpdateBorderOrder();
    }

    private void UpdateBorderOrder()
    {
        // With a stack distance of 5 the frames lie 0, 5 and 10 units in.
        for (var i = 0; i < _perkScreenEffects.Count; i++)
            _perkScreenEffects[i].ResizeBorders(i);
    }

    private IEnumerator ScreenEffectEndRoutine(PerkScreenEffect effect, float duration)
    {
        yield return Wait.Seconds(duration);
        // ClearScreenEffects may have recycled the effect during the wait, and it must not be
        // faded then.
        if (!_perkScreenEffects.Contains(effect))
            yield break;
        yield return effect.FadeOut();
        // It keeps its place in the list while it fades, so the others move only now.
        _perkScreenEffects.Remove(effect);
        UpdateBorderOrder();
    }

    private void ClearScreenEffects()
    {
        _perkScreenEffects.ForEach(effect => PoolManager.RecycleInstance(effect.Owner));
        _perkScreenEffects.Clear();
    }
}
