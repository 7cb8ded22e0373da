namespace Ashmere.UX;

/// <summary>
/// The column of the player's abilities on the map. One panel at a time is open, until the player taps elsewhere. An ability
/// joins as an <see cref="AbilityMenuItem"/> among the items of the design.
/// </summary>
public sealed class AbilityMenuController : SceneComponent
{
    private static readonly Vector2 s_hidePos = new(-100, 0);

    private Vector2 _shownPos;
    private AbilityMenuItem? _openItemTarget;

    /// <summary>That of the map's HUD.</summary>
    public static AbilityMenuController? Instance { get; private set; }

    public UiGroup RootCanvasGroup { get; set; } = null!;

    public SceneObject AbilityButtons { get; set; } = null!;

    public float ButtonMaximizedScale { get; set; } = 1.3f;

    public float OpenAnimationDuration { get; set; } = 0.25f;

    /// <summary>Lies under the open panel and over everything else.</summary>
    public UiButton ClickCatcher { get; set; } = null!;

    /// <summary>From the top down.</summary>
    public List<AbilityMenuItem> Items { get; set; } = [];

    public TolvarsBikeController Bike { get; set; } = null!;

    public RallyFlagHUD RallyFlag { get; set; } = null!;

    public FreeRoamController FreeRoam { get; set; } = null!;

    public UiRect? OpenPanel => _openItemTarget?.FadingPanel.Owner.Rect();

    /// <summary>How far the column has slid in, from 0 to 1.</summary>
    public float VisibilityProgress { get; set; }

    /// <summary>The tap on an item's button.</summary>
    public void Activate(AbilityMenuItem item)
    {
        if (item.IsClosing)
            Open(item);
        else
            OnClickBeside();
    }

    public void Open(AbilityMenuItem item)
    {
        _openItemTarget = item;
        ClickCatcher.Owner.Active = true;
        item.Open();
        CloseAllBut(item);
    }

    /// <summary>Lessons may keep a panel open.</summary>
    public void CloseAll()
    {
        if (!GameFeatureManager.Instance.IsEnabled(GameFeature.CloseAbilityMenu, true))
            return;
        CloseAllBut(null);
        Forget();
    }

    public void CloseAllBut(AbilityMenuItem? item)
    {
        foreach (var other in Items)
        {
            if (other != item && other.IsOpening)
                other.Close();
        }
    }

    public void CloseAllInstantly()
    {
        Items.ForEach(item => item.CloseInstantly());
        Forget();
    }

    public void OnGameEvent(GameEvent gameEvent) => Items.ForEach(item => item.OnGameEvent(gameEvent));

    public bool IsOpen() => _openItemTarget != null;

    public bool IsMenuOpen() => Items.Exists(item => item.IsOpening);

    protected override void OnCreate()
    {
        Instance = this;
        _shownPos = AbilityButtons.Rect().AnchoredPosition;
        ClickCatcher.Clicked.Listen(OnClickBeside);
        ClickCatcher.Owner.Active = false;
        foreach (var item in Items)
        {
            item.AbilityMenu = this;
            item.MenuButton.Clicked.Listen(item.Activate);
            item.Initialize(OpenAnimationDuration, ButtonMaximizedScale);
        }
    }

    protected override void OnFrame()
    {
        RefreshVisibilities();
        ExecuteExternalUpdates();
        AbilityButtons.Rect().AnchoredPosition = _shownPos + Vector2.Lerp(s_hidePos, Vector2.Zero, VisibilityProgress);
        if (OpenPanel is { } panel)
            StoryManager.Instance.MapController?.CoverSigns(panel);
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Whoever clicks twice wants the panel open: the second click meets one that still opens.</summary>
    private void OnClickBeside()
    {
        if (!Items.Exists(item => item is { IsOpening: true, IsOpen: false }))
            CloseAll();
    }

    private void RefreshVisibilities()
    {
        foreach (var item in Items)
        {
            var visible = item.IsVisible();
            if (item.Owner.Active && !visible)
                item.Close();
            item.Owner.Active = visible;
        }
    }

    private void ExecuteExternalUpdates() => Items.ForEach(static item => item.ExternalUpdate());

    private void Forget()
    {
        ClickCatcher.Owner.Active = false;
        _openItemTarget = null;
    }
}
