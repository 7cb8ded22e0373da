namespace Ashmere.StoryEngine;

using System.Globalization;

/// <summary>What the lessons of free roam have in common.</summary>
public abstract class FreeRoamTutorial : ContextTutorial
{
    /// <summary>He built it.</summary>
    private const string Teacher = "HeroTolvar";

    /// <summary>What they are about lies at the top, and beside them in a wide window.</summary>
    private const float BelowPanel = 560;

    /// <summary>Nobody taps away what isn't written out yet.</summary>
    private bool _allowMapBackgroundClicking = true;

    private protected FreeRoamTutorial()
    {
    }

    protected bool AllowClosingAbilityMenu { get; set; } = true;

    protected override ReadOnlySpan<GameFeature> Closed =>
    [
        GameFeature.NavigateToChat, GameFeature.NavigateToCollection, GameFeature.NavigateToEvents, GameFeature.NavigateToShop, GameFeature.NavigateToPlayerProfile,
        GameFeature.NavigateToConsumablesInventory, GameFeature.AllowMissionSelect, GameFeature.AllowStashSelect, GameFeature.AllowSafehouseSelect,
        GameFeature.FarhavenButtonActive, GameFeature.RallyFlagButtonActive, GameFeature.AllowPinch, GameFeature.AllowFreeRoamAutoMoveToggle,
    ];

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.MapBackgroundClick => _allowMapBackgroundClicking,
        GameFeature.CloseAbilityMenu => AllowClosingAbilityMenu,
        _ => base.IsEnabled(feature),
    };

    protected static string Minutes(string tunable) =>
        (Ged.Instance.GetConfig<long>(tunable) / (double)TimeSpan.MillisecondsPerMinute).ToString("F0", CultureInfo.InvariantCulture);

    /// <summary>What was open when the lesson came.</summary>
    protected static void CloseSheets()
    {
        Close<MapEncounterPopup>();
        Close<TeamWeaponSelectionPopup>();
        Close<MapRaiderEncounterPopup>();
        Close<BaitPopup>();

        static void Close<T>() where T : PopupBase
        {
            if (PopupManager.Instance.IsOpen<T>())
                PopupManager.Instance.Close<T>();
        }
    }

    protected static void OpenPanel()
    {
        if (AbilityMenuController.Instance is { } menu)
            menu.Open(menu.FreeRoam);
    }

    protected void ClosePanel()
    {
        AllowClosingAbilityMenu = true;
        AbilityMenuController.Instance?.CloseAll();
    }

    protected static void Post(string key, bool proceedArrow, string? argument = null, float below = BelowPanel) => Feed(proceedArrow, feed =>
    {
        feed.MoveDown(World.Current.Use<WindowRoom>().IsWide ? 0 : below);
        var text = argument == null ? Text(key) : Localization.Instance.GetText(key, argument);
        feed.PromptWithPortrait(text, Teacher, "", proceedArrow, disableDimmer: true, MessageType.Prompt, isInteractive: proceedArrow);
    });

    protected IEnumerator Prompt(string key, bool proceedArrow, string? argument = null)
    {
        _allowMapBackgroundClicking = false;
        // Short words may be there at once.
        var revealed = AtMost(3, (e, _) => e == GameEvent.OnMessageFeedRevealCompleted);
        Post(key, proceedArrow, argument);
        yield return revealed;
        _allowMapBackgroundClicking = true;
    }

    /// <summary>Until the player taps.</summary>
    protected IEnumerator Teach(string key, string? argument = null)
    {
        yield return Prompt(key, proceedArrow: true, argument);
        yield return Until(GameEvent.AdvanceSequence);
        StopPointing();
        StopTalking();
    }
}
