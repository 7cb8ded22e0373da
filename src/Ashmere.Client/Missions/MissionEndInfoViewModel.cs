namespace Ashmere.UX.Popup;

/// <summary>One line of what a fight has brought, cost or counted.</summary>
public sealed class MissionEndInfoViewModel
{
    private readonly int _healingTalents;

    /// <param name="icon">The id of the picture, and of the line.</param>
    /// <param name="value">With a tired hero, the time in milliseconds until when he rests.</param>
    /// <param name="fatiguedHeroId">Null where nobody rests.</param>
    public MissionEndInfoViewModel(
        CommandPipeline pipeline, PlayerModel player, string icon, string message, long value, string? fatiguedHeroId = null, string? perkIcon = null,
        bool useTimeFormatForValue = false, bool skipValueAnimation = false)
    {
        (Id, Message) = (icon, message);
        PerkIcon = perkIcon == null ? null : SpriteDefinitions.Instance.GetIcon(perkIcon);
        HeroRests = fatiguedHeroId != null;
        NumberValue = new MviValueAnimator.AnimationValues
        {
            Id = icon,
            StartValue = skipValueAnimation ? (int)value : 0,
            EndValue = (int)(HeroRests ? (value - pipeline.Time) / 1000 : value),
            Countdown = HeroRests,
            UseTimeFormat = HeroRests || useTimeFormatForValue,
            CustomFormat = "N0",
        };
        if (HeroRests)
            _healingTalents = player.CurrentHeroTalents.Count(talent => talent is FastRecovery && talent.TalentOwnerId == fatiguedHeroId);
    }

    public string Id { get; }

    public string Message { get; }

    public bool HeroRests { get; }

    public MviValueAnimator.AnimationValues NumberValue { get; }

    public Sprite? Icon => field ??= Id == "Ammo" ? SpriteDefinitions.Instance.GetSmallIcon(Id) : SpriteDefinitions.Instance.Get(Id);

    public Sprite? PerkIcon { get; }

    public bool ShowPerkIcon => PerkIcon != null;

    public bool IsAffectedByPerk => PerkIcon != null;

    /// <summary>Whether the hero recovers faster than others.</summary>
    public bool ShowHealingTalent => _healingTalents > 0;
}
