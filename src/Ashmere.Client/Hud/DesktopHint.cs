namespace Ashmere.UX;

using Ashmere.Map;

/// <summary>Tells who plays at a desk how to walk, until he has done it.</summary>
public sealed class DesktopHint : SceneComponent
{
    private const string Preference = "DesktopHint";
    private const float EnoughMeters = 6;

    private DesktopPlace _desk = null!;

    /// <summary>Whether somebody plays at a desk who hasn't walked yet.</summary>
    public static bool IsNeeded(World world) => world.Use<AndroidBridge>().Activity is DesktopActivity && !world.Use<Preferences>().Has(Preference);

    protected override void OnEnable()
    {
        _desk = World.Use<DesktopPlace>();
        if (!IsNeeded(World))
            Owner.Active = false;
    }

    protected override void OnFrame()
    {
        // It speaks of the arrow, and of a lamp that is still far. Nobody walks at flares, and free roam has a bar that tells how.
        var isNeeded = StoryManager.Instance.MapController is { LeadsToStory: true, Player: var player } && !player.IsVisitingRallyFlag() && !player.IsFreeRoaming;
        // What is open hides the arrow, and a chest that gives its things stays in sight.
        var isElsewhere = PopupManager.Instance.GetOpenPopupCount() > 0 || PopupManager.Instance.GetFromCache<StashPopup>() is { HasCardsToTake: true };
        Transform.LocalScale = !isNeeded || isElsewhere || IsLessonOn() ? Vector3.Zero : Vector3.One;
        // It makes room for the open menu.
        if (Transform.LocalScale != Vector3.Zero && Owner.Get<UiGroup>() is not { Alpha: < 1 })
            StoryManager.Instance.MapController?.CoverSigns(Owner.Rect());
        if (_desk.Walked < EnoughMeters)
            return;

        World.Use<Preferences>().Set(Preference, 1);
        Owner.Active = false;
    }

    private static bool IsLessonOn() => StoryManager.Instance.HasOngoingTutorial() || StoryManager.Instance.Highlight is { IsShown: true }
        || PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed.AllMessages.Exists(static message => message.MessageType == MessageType.Prompt) == true;
}
