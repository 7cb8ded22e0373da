/*
 * Shows one talent's icon on a coloured ground, with clips for coming and going. The owner sets
 * the icon, calls Show, and later Hide, which reports through its callback and returns the sign to
 * the pool by itself. RecycleInstance skips the way out and the callback.
 */
namespace Ashmere.UX.Popup;

using ObjectPool;

/// <summary>The sign of a talent that acts.</summary>
public sealed class TalentNotification : PoolableBehaviour
{
    public UiImage IconImage { get; set; } = null!;

    /// <summary>Plays the ways in and out.</summary>
    public ClipPlayer Animation { get; set; } = null!;

    /// <summary>What shows that the talent is an enemy's, or not.</summary>
    public UiShape Ground { get; set; } = null!;

    public Color OwnColor { get; set; }
    public Color EnemyColor { get; set; }

    /// <summary>
    /// Clip names follow the enum's names, except that Fade becomes "TalentAppearFadeIn"; null
    /// means no clip.
    /// </summary>
    public static string? AppearClip(TalentViewAnim anim) => anim switch
    {
        TalentViewAnim.Fade => "TalentAppearFadeIn",
        TalentViewAnim.None => null,
        _ => "TalentAppear" + anim,
    };

    public static string? DisappearClip(TalentViewAnim anim) => anim == TalentViewAnim.None ? null : "TalentDisappear" + anim;

    /// <summary>As it was before it went the last time.</summary>
    public override void Resurrect(bool newInstance)
    {
        Animation.Stop();
        Animation.Get<UiGroup>()!.Alpha = 1;
        Animation.Transform.LocalScale = Vector3.One;
    }

    public void SetIcon(string talentIconId, float size, bool isEnemyOwner)
    {
        var icon = "Talent." + talentIconId;
        // An enemy's talent takes the "_enemy" icon if there is one, and else the common one.
        IconImage.Sprite = isEnemyOwner && SpriteDefinitions.Instance.TryToGetSprite(icon + "_enemy", SpriteCategory.All, out var own) ? own : SpriteDefinitions.Instance.Get(icon);
        Ground.Color = isEnemyOwner ? EnemyColor : OwnColor;
        if (Transform is UiRect rect)
            rect.Size = new(size, size * 1.13f);
    }

    public void Show(TalentViewAnim appearAnim)
    {
        if (AppearClip(appearAnim) is { } clip)
            Animation.Play(clip);
    }

    /// <param name="onComplete">Called when the sign is gone.</param>
    public void Hide(TalentViewAnim disappearAnim, Action onComplete)
    {
        // With no clip to play there is nothing to wait for, so the callback runs before Hide
        // returns.
        if (!AtWork || DisappearClip(disappearAnim) is not { } name || !Animation.Play(name))
        {
            Complete();
            return;
        }

        // The sign must stay out of the pool until its clip has ended.
        RoutineHelper.InvokeDelayed(this, Animation.Clips.Find(clip => clip.Name == name)!.Seconds, Complete);

        void Complete()
        {
            // The owner forgets the sign first, and only then can the pool give it to somebody
            // else.
            onComplete();
            RecycleInstance();
        }
    }

    public void RecycleInstance() => PoolManager.RecycleInstance(Owner);
}
