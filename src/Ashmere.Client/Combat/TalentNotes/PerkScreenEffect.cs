/*
 * Frames the screen for one perk and shows its pictures through a view model. Init binds the
 * talent and starts the animation afresh, ResizeBorders moves the frame inwards when several are
 * up, and FadeOut ends it by returning the object to the pool, so nobody may use the effect after
 * that.
 */
namespace Ashmere.UX.Popup;

using ObjectPool;

/// <summary>Frames the picture for as long as a perk acts.</summary>
public sealed class PerkScreenEffect : SceneComponent
{
    private const string ExitClip = "PerkScreenEffectExit";

    public MviController Controller { get; set; } = null!;
    public Animator Animator { get; set; } = null!;
    public UiRect Borders { get; set; } = null!;

    /// <summary>How much further in each later frame lies, in canvas units.</summary>
    public float BorderStackDistance { get; set; } = 5;

    public void Init(string talentId)
    {
        Controller.Bind(new PerkScreenEffectViewModel(talentId));
        Animator.Restart();
    }

    /// <param name="order">0 for the oldest.</param>
    public void ResizeBorders(int order) => Borders.Owner.Fill(BorderStackDistance * order);

    public IEnumerator FadeOut()
    {
        Animator.SetTrigger("beginExit");
        // Waits exactly as long as the exit clip, which is found by name in the first layer;
        // without such a state First throws.
        yield return Wait.Seconds(Animator.Controller!.Layers[0].States.First(state => state.Clip?.Name == ExitClip).Clip!.Seconds);
        PoolManager.RecycleInstance(Owner);
    }
}

public sealed class PerkScreenEffectViewModel(string talentId) : ViewModelBase
{
    public string TalentId { get; set; } = talentId;

    /// <summary>
    /// Looked up by name, so talent "X" needs "TalentEffectBorder.PerkX"; no match leaves it null.
    /// </summary>
    public Sprite? Border { get; } = SpriteDefinitions.Instance.UserDefinedSprites.Find(sprite => sprite.Name == "TalentEffectBorder.Perk" + talentId)?.GetIcon();

    public Sprite? Icon { get; } = SpriteDefinitions.Instance.ItemSprites.Find(sprite => sprite.Name == "Perk" + talentId)?.GetIcon();
}
