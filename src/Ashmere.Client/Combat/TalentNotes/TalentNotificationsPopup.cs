/*
 * Listens to the player's talents while open and turns each trigger into a sign, over somebody's
 * head or at a screen edge. OnTalentShowNotification puts off what comes before the fight can be
 * seen, prolongs a sign that is already there, or else makes a new one with an entry in the shared
 * list. A routine for each entry watches its time and then hides the sign. OnClose unsubscribes,
 * empties the lists and recycles what still shows.
 */
namespace Ashmere.UX.Popup;

using Ashmere.Combat;
using Ashmere.Model.Combat;
using ObjectPool;

/// <summary>Shows in a fight whose talents act: over their heads, or at the edge of the screen.</summary>
public sealed partial class TalentNotificationsPopup : PopupBase
{
    /// <summary>
    /// Sizes are widths of a sign, the rest are seconds on the fight's clock or of waiting.
    /// </summary>
    private const float SizeOverHead = 92, SizeAtEdge = 132, SecondsToReuse = 0.5f, SecondsAfterDeath = 1, SecondsAfterIntroductions = 0.5f;

    /// <summary>
    /// An entry stays until its sign has gone completely, the way out included. Routines check it
    /// to learn whether their sign is still theirs to hide.
    /// </summary>
    private readonly List<TalentDisappear> _disappears = [];
    /// <summary>
    /// One row for each anchor, so that signs over the same head share it. Rows stay until OnClose,
    /// even when empty.
    /// </summary>
    private readonly Dictionary<Transform, SceneObject> _notificationRows = [];

    public SceneObject TalentNotificationPrefab { get; set; } = null!;
    public SceneObject TalentNotificationRowPrefab { get; set; } = null!;
    public SceneObject TalentListRoot { get; set; } = null!;

    /// <summary>Fades all that hangs over heads.</summary>
    public required UiGroup TalentListLook { get; set; }

    public SceneObject RightEdgeRoot { get; set; } = null!;
    public SceneObject LeftEdgeRoot { get; set; } = null!;

    /// <summary>Null until the fight is ready.</summary>
    public CombatController? Combat { get; set; }

    public PlayerModel Player { get; set; } = null!;

    // The clock of the fight, which rests with it.
    private float Now => (float)World.Clock.Time;

    public void Initialize(PlayerModel player) => Player = player;

    public override void OnOpen()
    {
        base.OnOpen();
        // Introductions cover it, and what waits or shows must go on after them.
        KeepActive = true;
        Player.HeroTalentsInitialized += OnHeroTalentsInitialized;
        Player.WeaponTalentsInitialized += OnWeaponTalentsInitialized;
        // Talents that were set up before the popup opened raise no event for it any more, so both
        // handlers are run once by hand.
        OnWeaponTalentsInitialized();
        OnHeroTalentsInitialized();
        Player.CurrentPerkTalents.ForEach(talent => talent.PerkTriggered += OnPerkShowScreenOverlay);
    }

    public void OnWeaponTalentsInitialized() => Player.CurrentWeaponTalents.ForEach(talent => talent.TalentTriggered += OnTalentShowNotification);

    public void OnHeroTalentsInitialized() => Player.CurrentHeroTalents.ForEach(talent => talent.TalentTriggered += OnTalentShowNotification);

    public override void OnClose()
    {
        base.OnClose();
        Player.HeroTalentsInitialized -= OnHeroTalentsInitialized;
        Player.WeaponTalentsInitialized -= OnWeaponTalentsInitialized;
        Player.CurrentWeaponTalents.ForEach(talent => talent.TalentTriggered -= OnTalentShowNotification);
        Player.CurrentHeroTalents.ForEach(talent => talent.TalentTriggered -= OnTalentShowNotification);
        Player.CurrentPerkTalents.ForEach(talent => talent.PerkTriggered -= OnPerkShowScreenOverlay);
        // Signs go back at once, without their way out. Clearing the list then tells routines that
        // still run to leave them alone.
        _disappears.ForEach(entry => entry.Notification.RecycleInstance());
        _disappears.Clear();
        // Only after the signs, as these hang inside the rows.
        foreach (var row in _notificationRows.Values)
            PoolManager.RecycleInstance(row);
        _notificationRows.Clear();
        ClearScreenEffects();
        Combat = null;
        KeepActive = false;
        // One that is covered has no way out to go, which would end it.
        if (!Visible)
            Owner.Active = false;
    }

    public void OnTalentShowNotification(
        string talentId, float duration, TalentWorldLocation worldLoc, TalentViewAnim appearAnim, TalentViewAnim disappearAnim, TalentDisappearMoment disappearMoment,
        long targetRefId, bool isEnemyOwner)
    {
        // Without a fight or its camera there is nowhere to put a sign. The whole call is kept
        // with its arguments and made again later, when all tests here run anew.
        if (Combat.Alive() is not { CombatCamera: not null } combat)
        {
            StartRoutine(DelayedShowNotification(() => OnTalentShowNotification(
                talentId, duration, worldLoc, appearAnim, disappearAnim, disappearMoment, targetRefId, isEnemyOwner)));
            return;
        }

        // What lies in the player's own room has no place for signs.
        if (combat.AREnabled)
            return;
        // Signs at the edge are never prolonged; each trigger adds another.
        var isAtEdge = worldLoc is TalentWorldLocation.LeftEdge or TalentWorldLocation.RightEdge;
        // Also finds a sign that ended less than half a second ago. One that started at 10 for 3
        // seconds is taken up again at 13.4, but not at 13.5, when a new one is made.
        if (!isAtEdge && _disappears.Find(entry => entry.TalentId == talentId && entry.TargetId == targetRefId && !entry.IsAtEdge
            && entry.StartTime + entry.Duration > Now - SecondsToReuse) is { } shown)
        {
            // Only the start moves, the first duration stays: a sign of 3 seconds triggered again
            // at 12 now lasts until 15.
            shown.StartTime = Now;
            return;
        }

        (var anchor, var actor) = FindTarget(combat, worldLoc, targetRefId);
        // An edge needs no anchor. Elsewhere a missing anchor gives null, and no sign is made.
        var parent = isAtEdge ? worldLoc == TalentWorldLocation.LeftEdge ? LeftEdgeRoot : RightEdgeRoot : anchor == null ? null : GetNotificationRow(anchor, combat.CombatCamera);
        // Somebody without a figure has no place for it.
        if (parent == null)
            return;
        var notification = PoolManager.PooledInstantiate(TalentNotificationPrefab, parent.Transform, Activation.TemplateState).Get<TalentNotification>()!;
        notification.SetIcon(talentId, isAtEdge ? SizeAtEdge : SizeOverHead, isEnemyOwner);
        // Must run before the new entry is added, or a sign that yields to the next talent would
        // end itself.
        ExpirePreviousTalents(talentId);
        notification.Show(appearAnim);
        var added = new TalentDisappear
        {
            TalentId = talentId, Duration = duration, ParentModel = actor, StartTime = Now, DisappearMoment = disappearMoment, TargetId = targetRefId,
            Notification = notification, DisappearAnim = disappearAnim, IsAtEdge = isAtEdge,
        };
        _disappears.Add(added);
        StartRoutine(TalentDisappearRoutine(added));
    }

    /// <summary>The panel of the pause lies where heads are.</summary>
    protected override void OnFrame() => TalentListLook.Alpha = Combat.Alive()?.IsPaused() == true ? 0 : 1;

    /// <summary>
    /// The actor is there to end a sign early when its bearer dies. The player's weapon and covers
    /// have none, so their signs simply run out. Edges fall to the default, which does no harm, as
    /// their parent doesn't depend on the anchor.
    /// </summary>
    private static (Transform? Anchor, CombatActorModel? Actor) FindTarget(CombatController combat, TalentWorldLocation place, long refId)
    {
        switch (place)
        {
            case TalentWorldLocation.Companion or TalentWorldLocation.HumanEnemy:
                var hero = combat.GetHeroViewByRefId(refId);
                return (hero?.Head?.Transform, hero?.Model);
            case TalentWorldLocation.Rotling:
                var rotling = combat.GetRotlingViewByRefId(refId);
                return (rotling?.Head?.Transform, rotling?.Model);
            case TalentWorldLocation.Rescuee:
                var rescuee = combat.GetRescueeViewByRefId(refId);
                return (rescuee?.Head?.Transform, rescuee?.Model);
            case TalentWorldLocation.PlayerWeapon:
                return (combat.PlayerView.Transform, null);
            case TalentWorldLocation.Cover:
                return (combat.GetCoverViewByRefId(refId)?.Transform, null);
            default:
                return default;
        }
    }

    private SceneObject GetNotificationRow(Transform anchor, Camera camera)
    {
        if (_notificationRows.TryGetValue(anchor, out var row))
            return row;
        row = _notificationRows[anchor] = PoolManager.PooledInstantiate(TalentNotificationRowPrefab, TalentListRoot.Transform, Activation.TemplateState);
        // The row hangs under the list's root and not under the head, so it has to follow the
        // anchor through the camera.
        row.Get<TargetFollower>()!.Initialize(anchor, camera);
        return row;
    }

    private void ExpirePreviousTalents(string talentId)
    {
        foreach (var entry in _disappears)
        {
            // A duration of zero makes the entry's own routine stop waiting at its next look and
            // play the way out. Nothing is removed here, which would break the loop.
            if (entry.DisappearMoment == TalentDisappearMoment.NextAnyTalent
                || (entry.DisappearMoment == TalentDisappearMoment.NextTalentWithSameId && entry.TalentId == talentId))
                entry.Duration = 0;
        }
    }

    /// <summary>What acts before the fight is seen waits until somebody can look at it.</summary>
    private IEnumerator DelayedShowNotification(Action show)
    {
        // First somebody must be able to look, then the introductions of rotlings must be over,
        // their popup included.
        while (Combat.Alive() is not { CombatCamera: not null })
            yield return null;
        var waited = false;
        // A fight that has gone counts as not finished, so this goes on waiting instead of
        // failing.
        while (Combat?.HasFinishedTriggeringRotlingIntros() != true || PopupManager.Instance.IsOpen<RotlingIntroductionPopup>())
        {
            waited = true;
            yield return null;
        }

        // The short pause comes only after a real wait; otherwise the sign shows at once.
        if (waited)
            yield return Wait.Seconds(SecondsAfterIntroductions);
        show();
    }

    private IEnumerator TalentDisappearRoutine(TalentDisappear entry)
    {
        // Ends when the time is up, or earlier if the bearer is dead and the sign has shown for a
        // second. Of 5 seconds, a death after 0.4 leaves 1, and a death after 3 ends it at once.
        // Both times are read anew each frame, so prolonging and expiring work on a running
        // routine.
        while (Now < entry.StartTime + entry.Duration && !(entry.ParentModel is { IsAlive: false } && Now >= entry.StartTime + SecondsAfterDeath))
            yield return null;
        // The entry is missing if OnClose has already recycled the sign, which may by then serve
        // somebody else.
        if (_disappears.Contains(entry))
            entry.Notification.Hide(entry.DisappearAnim, () => _disappears.Remove(entry));
    }

    /// <summary>
    /// What a routine needs to end its sign. Only StartTime and Duration can change: a repeated
    /// trigger moves the one, ExpirePreviousTalents sets the other to zero.
    /// </summary>
    private sealed class TalentDisappear
    {
        public required string TalentId { get; init; }
        public required float Duration { get; set; }
        public required CombatActorModel? ParentModel { get; init; }
        public required float StartTime { get; set; }
        public required TalentDisappearMoment DisappearMoment { get; init; }
        public required long TargetId { get; init; }
        public required TalentNotification Notification { get; init; }
        public required TalentViewAnim DisappearAnim { get; init; }
        public required bool IsAtEdge { get; init; }
    }
}
