namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;

/// <summary>The place in the navigation where the player is stands up like a stone.</summary>
internal sealed class PlaceLook : SwitchLook
{
    private const float LowHeight = 160, HighHeight = 208, SmallIcon = 64, LargeIcon = 80;
    private const int FramesBetweenLooks = 10;

    private bool _isOpen = true;

    public GameFeature Way { get; set; }

    /// <summary>For what the player's level keeps closed. What a lesson closes is only dim.</summary>
    public SceneObject Lock { get; set; } = null!;

    /// <summary>Beside the lock, once the player is in his own town: the level that opens it.</summary>
    public UiText Level { get; set; } = null!;

    public UiShape Face { get; set; } = null!;
    public UiImage Icon { get; set; } = null!;
    public UiText Label { get; set; } = null!;

    /// <summary>What is new there is no news to who is there, and calls nobody to a closed place.</summary>
    public UiGroup? News { get; set; }

    protected override void OnEnable()
    {
        LookAtWay();
        base.OnEnable();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (World.Clock.Frame % FramesBetweenLooks != 0)
            return;
        var before = _isOpen;
        LookAtWay();
        if (_isOpen != before)
            Show(Face.Color.A);
    }

    protected override void Show(float on)
    {
        Face.Color = Colors.Bone.WithAlpha(on);
        Icon.Color = Label.Color = Color.Lerp(_isOpen ? Colors.Mist : Colors.Mist.WithAlpha(Bindings.ClosedAlpha), Colors.Ink, on);
        Label.Font = Fonts.Title(on > 0.5f ? 800 : 700);
        UiRect icon = Icon.Owner.Rect(), place = Owner.Rect();
        icon.Height = icon.Width = float.Lerp(SmallIcon, LargeIcon, on);
        place.Height = float.Lerp(LowHeight, HighHeight, on);
        Owner.Get<UiColumn>()!.Padding = new Padding(0, 0, 0, float.Lerp(16, 22, on));
        if (News != null)
            News.Alpha = _isOpen ? 1 - on : 0;
    }

    private void LookAtWay()
    {
        // Designers look at the bar without a game around it.
        var isGame = GameFeatureManager.Instance?.IsInitialized() == true;
        _isOpen = !isGame || MapHUD.IsOpen(Way) || (Get<TutorialHighlightUIElement>() is { } target && StoryManager.Instance.Highlight?.IsTrackingTarget(target) == true);
        Lock.Active = isGame && !MapHUD.IsUnlocked(Way);
        // Cards wait for lessons alone.
        var tellsLevel = Lock.Active && !LessonGuide.IsBeforeTown && Way != GameFeature.NavigateToCollection;
        if (tellsLevel != Level.Text.Length > 0)
            Level.Text = tellsLevel ? MapHUD.GetOpeningLevel(Way) : "";
    }
}
