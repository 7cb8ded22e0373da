namespace Ashmere.UX;

using Ashmere.Map;
using Ashmere.States;

// The bar at the foot. It stays in sight on the pages that it leads to.
public sealed partial class MapHUD
{
    /// <summary>That of all popups which nothing else lies below.</summary>
    private const float Distance = 100;

    private PopupBase? _page;

    public Canvas NavigationCanvas { get; set; } = null!;

    public UiButton SocialButton { get; set; } = null!;

    public UiButton CollectionButton { get; set; } = null!;

    public UiButton MapButton { get; set; } = null!;

    public UiButton QuestButton { get; set; } = null!;

    public UiButton ShopButton { get; set; } = null!;

    /// <summary>The only way to a full screen that has no place on the bar.</summary>
    public UiButton TournamentButton { get; set; } = null!;

    /// <summary>The place where the player is can't be pressed.</summary>
    public ButtonGroup ButtonGroup { get; set; } = null!;

    public SceneObject BottomNavigation { get; set; } = null!;

    /// <summary>Leads back to the map from whatever page covers it.</summary>
    public static void ToggleMapButton() => PopupManager.Instance.Get<MapHUD>(hud => hud.ClickMapButton());

    /// <summary>Lessons keep the player where they are about something.</summary>
    public static bool IsOpen(GameFeature way) =>
        GameFeatureManager.Instance.IsEnabled(GameFeature.MasterNavigationUI, tutorialOverrides: true) && GameFeatureManager.Instance.IsEnabled(way, tutorialOverrides: true)
        && (way != GameFeature.NavigateToShop || GameFeatureManager.Instance.IsEnabled(GameFeature.UnlockShop, tutorialOverrides: true))
        && (way != GameFeature.NavigateToEvents || IsBoardOpen) && (way != GameFeature.NavigateToCollection || StoryManager.AreUpgradesOpen);

    /// <summary>Says when the shop opens, or what comes first.</summary>
    public static void RefuseShop()
    {
        if (GameFeatureManager.Instance.IsEnabled(GameFeature.UnlockShop, tutorialOverrides: false))
            LessonGuide.RefuseBeforeTown();
        else
            PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostNote(new ShopButtonViewModel().ShopLockedText));
    }

    /// <summary>The player has got far enough for it.</summary>
    public static bool IsUnlocked(GameFeature way) => way == GameFeature.NavigateToEvents
        ? IsBoardOpen
        : GameFeatureManager.Instance.IsEnabled(way == GameFeature.NavigateToShop ? GameFeature.UnlockShop : way, tutorialOverrides: false)
        && !(way is GameFeature.NavigateToChat or GameFeature.NavigateToShop && LessonGuide.IsBeforeTown)
        && !(way == GameFeature.NavigateToCollection && StoryManager.Instance.AreCardsToCome);

    /// <summary>The player's level that opens it.</summary>
    public static string GetOpeningLevel(GameFeature way) =>
        Ged.Instance.Get<FeatureUnlocks>((way == GameFeature.NavigateToEvents ? GameFeature.GuildJoinEnabled : way).ToString()).HowToUnlockParam;

    /// <summary>The board is that of a guild.</summary>
    private static bool IsBoardOpen =>
        StoryManager.Instance.Player is not { } player || player.GuildId != Guid.Empty || SocialHelpers.IsGuildJoinEnabled(player, Ged.Instance);

    /// <summary>From the map to a page that covers it.</summary>
    public static void Leave(string transition)
    {
        MapViewState.KeepMapVisibleOnExit = false;
        StateManager.Instance.ApplyStateTransition(transition);
    }

    public void ClickMapButton() => MapButton.Clicked.Tell();

    /// <summary>In a wide window sheets stand beside the bar.</summary>
    public void ShowBottomElements(bool show)
    {
        BottomNavigation.Active = show || World.Use<WindowRoom>().IsWide;
        if (show)
            ContextMenu.Minimize();
        else
            ContextMenu.Hide();
    }

    public void OnGameEvent(GameEvent gameEvent, object? parameters)
    {
        AbilityMenu.OnGameEvent(gameEvent);
        switch (gameEvent)
        {
            case GameEvent.ExitItemInspector or GameEvent.ItemInspectorClosed:
                if (!IsAnyOpen<MapEncounterPopup, MapRaiderEncounterPopup, RewardPopup>())
                    ShowBottomElements(true);
                if (PopupManager.Instance.IsOpen<RewardPopup>())
                    ShowTop(false);
                break;
            case GameEvent.PopupOpened when parameters is ItemDetailsPopup || HidesBar(parameters):
                ShowBottomElements(false);
                break;
            case GameEvent.PopupOpened when CoversAll(parameters):
                ShowBottomElements(false);
                ShowTop(false);
                break;
            // It clears away whatever the player came from, and nobody hears of that. Or he was on the map, without the bar.
            case GameEvent.PopupOpened when parameters is INavigatedPage:
            case GameEvent.PopUpClosed when HidesBar(parameters):
                ShowBottomElements(true);
                break;
            case GameEvent.PopUpClosed when CoversAll(parameters):
                ShowBottomElements(true);
                ShowTop(true);
                break;
            case GameEvent.OnTournamentLandingOpen or GameEvent.OnTournamentLandingClosed:
                ShowBottomElements(gameEvent == GameEvent.OnTournamentLandingClosed);
                break;
        }
    }

    private static bool CoversAll(object? popup) => popup is RewardPopup or QuestTiersPopup or QuestBoardLeaderboardPopup or QuestBoardCompletePopup or QuestSeasonEndPopup;

    private static bool HidesBar(object? popup) => popup is TeamWeaponSelectionPopup or MapEncounterPopup or MapRaiderEncounterPopup or BuildableSelectionPopup or BackpackPopup;

    private static bool IsAnyOpen<T1, T2, T3>() where T1 : PopupBase where T2 : PopupBase where T3 : PopupBase =>
        PopupManager.Instance.IsOpen<T1>() || PopupManager.Instance.IsOpen<T2>() || PopupManager.Instance.IsOpen<T3>();

    /// <summary>Survivors are counted on the map alone.</summary>
    private static void ShowTop(bool show) =>
        PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(show, show && StateManager.Instance.CurrentState is MapViewState, false));

    private void InitializeNavigation(GlobalState globalState)
    {
        SocialButton.Owner.Get<ChatButton>()!.Init(globalState.PlayerController, globalState.GuildController, globalState.InboxController);
        QuestButton.Owner.Get<EventButton>()!.Init(globalState.GuildQuestController);
        ShopButton.Owner.Get<ShopButton>()!.Init();
        TournamentButton.Owner.Get<TournamentMainHUDController>()!.Initialize(globalState.TournamentController);
        CollectionButton.Get<CollectionButton>()!.Init(globalState.PlayerController, globalState.Pipeline);
    }

    private void StartNavigation()
    {
        // Why another page is closed is no news on the next one.
        foreach (var tab in (ReadOnlySpan<UiButton>)[SocialButton, CollectionButton, MapButton, QuestButton, ShopButton, TournamentButton])
            tab.Clicked.Listen(EndNotes);
        SocialButton.Clicked.Listen(OnSocialButtonClicked);
        CollectionButton.Clicked.Listen(OnCollectionButtonClicked);
        MapButton.Clicked.Listen(OnMapButtonClicked);
        QuestButton.Clicked.Listen(OnQuestButtonClicked);
        ShopButton.Clicked.Listen(OnShopButtonClicked);
        TournamentButton.Clicked.Listen(OnTournamentButtonClicked);
        if (_page == null)
            ButtonGroup.ToggleButton(MapButton);
    }

    private static void EndNotes() => PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed.Clear(MessageType.TooFar);

    private static void OnSocialButtonClicked()
    {
        if (IsOpen(GameFeature.NavigateToChat))
        {
            Leave("social");
        }
        else if (!GameFeatureManager.Instance.IsEnabled(GameFeature.NavigateToChat, tutorialOverrides: false))
        {
            TellWhenGuildsOpen("ButtonTray.Social");
        }
        else
        {
            LessonGuide.RefuseBeforeTown();
        }
    }

    private static void OnCollectionButtonClicked()
    {
        if (IsOpen(GameFeature.NavigateToCollection))
            Leave("inventory");
        else
            LessonGuide.RefuseBeforeTown("Tutorial.CardsClosed");
    }

    private static void OnQuestButtonClicked()
    {
        if (IsOpen(GameFeature.NavigateToEvents))
            StateManager.Instance.ApplyStateTransition("quests");
        else if (!IsBoardOpen)
            TellWhenGuildsOpen("ButtonTray.NextBoard");
        else
            LessonGuide.Refuse();
    }

    /// <param name="tabId">What the player has tapped: he doesn't know of guilds yet.</param>
    private static void TellWhenGuildsOpen(string tabId) => PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostFeatureLockedMessage(
        Localization.Instance.GetText(tabId), GameFeatureManager.GetHowToUnlockText(GameFeature.GuildJoinEnabled)));

    private static void OnShopButtonClicked()
    {
        if (IsOpen(GameFeature.NavigateToShop))
            Leave("shop");
        else
            RefuseShop();
    }

    private static void OnTournamentButtonClicked() => StateManager.Instance.ApplyStateTransition("tournament");

    private void OnMapButtonClicked()
    {
        // What isn't a page of the bar always leads back, and so does a page on which no lesson shows what to do.
        if (_page is { Visible: true } && !IsOpen(GameFeature.NavigateToMap) && StoryManager.Instance.Guide.IsGuiding)
        {
            LessonGuide.Refuse();
            return;
        }

        // Nothing is to be closed on the map, and "map" leads back from what isn't a page.
        if (StateManager.Instance.CurrentState is not (MapViewState or PlayerLevelUpState or StorylineState))
            StateManager.Instance.ApplyStateTransition("close");
        LocationEventHandler.Instance.OpenCheckingLocationIfNeeded();
        StoryManager.Instance.Event(GameEvent.OnMapButtonClicked, null);
    }

    private void OnPopupOpened(PopupBase popup)
    {
        if (popup is not INavigatedPage page)
            return;
        _page = popup;
        // Not every way to a page begins at its button.
        ButtonGroup.ToggleButton(page.Transition switch { "inventory" => CollectionButton, "shop" => ShopButton, "quests" => QuestButton, _ => SocialButton });
    }

    /// <summary>The bar lies over its pages, but under whatever else opens. No popup of one order stands nearer than the page.</summary>
    private void PlaceNavigation()
    {
        _page = _page.Alive();
        NavigationCanvas.PlaneDistance = _page is { Visible: true } ? Distance - 1 : Distance + 1;
    }
}
