namespace Ashmere.States;

using System.Globalization;
using Ashmere.Combat;
using Ashmere.Map;
using Ashmere.UX.Popup.Tournament;
using Korvane.Sdk.Core;

/// <summary>What a session does for all its screens, and what it asks the player before the first one.</summary>
public sealed partial class GlobalState
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;
    private const float RestBetweenPages = 0.3f, UntilStreetsStand = 4;
    private const string KnownTokenKey = "KnownDeviceToken";

    private PopupBorderSetting? _popupBorderSettings;
    private FrameRoutine? _preHeating;
    private DebugStartupScreen? _debugStartupScreen;

    private static string GetText(string id) => Localization.Instance.GetText(id);

    private static void LoadAudioSettings()
    {
        DeviceHelpers.ApplySFXEnabled();
        DeviceHelpers.HandleMusicAutoMute();
    }

    /// <summary>Some commands come so often, and change so little to see, that screens needn't look at their models after them.</summary>
    private static void RegisterMviFilteredCommands() => MviController.CommandExecuteFilter = command => command is not IIgnoreMviUpdates;

    /// <summary>Loads, hidden, what has to be there with the map. Each one more makes the start longer: see <see cref="PreHeatPages"/>.</summary>
    private void PreHeatPopups()
    {
        PopupManager.Instance.OpenHud<TransitionHUD>(PopupManager.OpenFlags.OpenHidden, curtain => curtain.Init(0, 0, 0, 2.5f));
        PopupManager.Instance.OpenHud<StashPopup>(PopupManager.OpenFlags.OpenHidden, null);
        OpenMainHUDAsHidden(Player!);
    }

    /// <summary>
    /// What players open from the map is made while they look at it, each in a moment in which no finger feels it. Lessons
    /// would take a popup that loads for an open one.
    /// </summary>
    private IEnumerator PreHeatPages()
    {
        List<Action> pages =
        [
            LoadFirst, Load<CollectionPopup>, Load<QuestPopup>, Load<MapEncounterPopup>, Load<ItemDetailsPopup>, Load<MapRaiderEncounterPopup>,
            Load<TeamWeaponSelectionPopup>
        ];
        if (FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.Tournament))
            pages.Add(Load<TournamentPopup>);
        pages.Add(static () => StoryManager.Instance.MapController?.FillEncounterAhead());
        var input = World.Current.Use<InputService>();
        foreach (var load in pages)
        {
            do
                yield return Wait.Seconds(RestBetweenPages);
            while (!LooksAtMap());
            load();
        }

        _ = CombatAssetHolder.Instance.BuildPlacesAhead();
        yield return Wait.Seconds(UntilStreetsStand);
        // What the start has made stays, and so much of it would soon call for a full collection, in the middle of the game.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

        bool LooksAtMap() => StateManager.Instance.CurrentState is MapViewState && MapState.MasterMapState
            && PopupManager.Instance.GetFromCache<TransitionHUD>() is not { Owner.Active: true }
            && PopupManager.Instance.GetOpenPopupCount() == 0 && !StoryManager.Instance.HasOngoingTutorial() && !input.Pointers.Any(finger => finger.IsDown);

        static void LoadFirst()
        {
            // Ready when the last page is.
            AssetHolder.Prepare(nameof(CombatAssetHolder));
            Load<SocialWidget>();
        }

        static void Load<T>() where T : PopupBase => PopupManager.Instance.Get<T>(null);
    }

    private void OpenMainHUDAsHidden(PlayerModel player) => PopupManager.Instance.OpenHud<MainHUD>(hud =>
    {
        hud.Initialize(player, PlayerInfoController!, Pipeline);
        hud.ToggleTopHUD(false, false, false);
    });

    private static void CloseMainHUD() => PopupManager.Instance.CloseHud<MainHUD>(null);

    private void OnPopupCreated(PopupBase popup)
    {
        popup.AdjustBorders(_popupBorderSettings, MapAssetHolder.Instance.UXConfig.BorderDebugMode);
        // It listens to the guild from then on, whoever wanted it first.
        (popup as SocialWidget)?.Init(GuildController, GuildQuestController, PlayerController, PlayerInfoController!, InboxController);
    }

    /// <summary>Chooses the picture for the next start. Newcomers see the game's own.</summary>
    internal static void ChooseLoadingScreen(PlayerModel player)
    {
        var id = Ged.Instance.GetConfig<string>("LoadingScreen.CustomImageId");
        if (string.IsNullOrEmpty(id) || player.Level <= Ged.Instance.GetConfig<int>("LoadingScreen.TutorialMaxLevel"))
            DeviceHelpers.SetLoadingScreen(null, null);
        else if (SpriteDefinitions.Instance.GetData(id, SpriteCategory.Downloaded)?.DownloadedIcon is { } picture)
            DeviceHelpers.SetLoadingScreen(picture.GetHashID(), picture.Url);
    }

    /// <summary>Keeps popups away from the screen's edges, as far as the game data says for this device.</summary>
    private void LoadPopupBorderSettings()
    {
        if (!FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.PopupBorder))
        {
            _popupBorderSettings = MapAssetHolder.Instance.UXConfig.GlobalBorderSetting;
            return;
        }

        var screen = World.Current.Use<Screen>();
        var row = Ged.Instance.Find<PopupBorder>(World.Current.Use<Device>().Model)
            ?? Ged.Instance.Get<PopupBorder>(screen.Borders == Vector4.Zero ? "Generic" : "GenericNotched");
        _popupBorderSettings = CreateBorderSetting(row, screen);
    }

    internal static PopupBorderSetting CreateBorderSetting(PopupBorder row, Screen screen)
    {
        // Left, bottom, right, top.
        var safe = row.UseSafeArea ? screen.Borders : Vector4.Zero;
        var area = screen.Size - new Vector2(safe.X + safe.Z, safe.Y + safe.W);
        var unit = row.UsePercentage ? new Vector4(area, area.X, area.Y) : Vector4.One;
        var pixels = safe + new Vector4((float)row.Left, (float)row.Bottom, (float)row.Right, (float)row.Top) * unit;
        var borders = pixels / float.Min(screen.Size.X / Canvas.ReferenceSize.X, screen.Size.Y / Canvas.ReferenceSize.Y);
        return new PopupBorderSetting
        {
            IsActive = true,
            Left = borders.X,
            Bottom = borders.Y,
            Right = borders.Z,
            Top = borders.W,
            Devices = [new PopupBorderSetting.DeviceCheck { Check = PopupBorderSetting.CheckType.Contains, ModelSearch = "" }],
        };
    }

    /// <summary>Goes on once the player has accepted the current terms of use and privacy policy.</summary>
    private IEnumerator AskToAcceptTerms()
    {
        var player = Player!;
        var termsVersion = Ged.Instance.GetConfig<long>("TermsOfServiceUpdatedTimestamp");
        var privacyVersion = Ged.Instance.GetConfig<long>("PrivacyPolicyUpdatedTimestamp");
        var termsAccepted = termsVersion < player.TermsOfServiceAcceptedTimestamp;
        var privacyAccepted = privacyVersion < player.PrivacyPolicyAcceptedTimestamp;
        if (termsAccepted && privacyAccepted)
            yield break;

        var done = false;
        if (player.TermsOfServiceAcceptedTimestamp == 0 && player.PrivacyPolicyAcceptedTimestamp == 0)
            PopupManager.Instance.Open<AcceptTermsPopup>(OnTop, popup => popup.Init(Accept));
        else if (Ged.Instance.GetConfig<bool>("ShowPrivacyPolicyOnlyToEnglishSpeakingPlayers") && Localization.Instance.CurrentLanguage != "en-US")
            yield break;
        else
            PopupManager.Instance.Open<TermsChangedPopup>(OnTop, popup =>
            {
                popup.Initialize(GetText("TermsOfService.Changed.Title"), GetText("TermsOfService.Changed.Message"),
                    GetText("TermsOfService.Changed.Accept"), Accept, null, null, true, null);
                popup.SetCloseOnClick(true);
            });

        while (!done)
            yield return null;

        void Accept()
        {
            if (!termsAccepted)
            {
                Pipeline.ExecuteCommand(new AcceptTermsOfServiceCommand(player));
                ReportAcceptance("terms_of_use_accepted", termsVersion);
            }

            if (!privacyAccepted)
            {
                Pipeline.ExecuteCommand(new AcceptPrivacyPolicyCommand(player));
                ReportAcceptance("privacy_policy_accepted", privacyVersion);
            }

            termsAccepted = privacyAccepted = done = true;
        }
    }

    /// <summary>Where the system asks whether others may recognise the device, the game says first what for. That happens once.</summary>
    public void ShowIDFAPopup(int location, Action callback)
    {
        if (World.Current.Use<OutsideServices>().Tracking is not { } system || Player!.IdfaRequestedTimestamp > 0
            || !FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.RequestTrackingAuthorization))
        {
            callback();
            return;
        }

        PopupManager.Instance.Open<IDFACustomPopup>(OnTop, popup => popup.Init(location, () => system.Ask(() =>
        {
            UpdateIDFAResponse();
            callback();
        })));
    }

    public void UpdateIDFAResponse() => Pipeline.ExecuteCommand(new UpdateIDFAResponseCommand(Player!));

    private IEnumerator AskToBeTracked()
    {
        var isOver = false;
        ShowIDFAPopup(0, () => isOver = true);
        while (!isOver)
            yield return null;
    }

    private void ReportAcceptance(string eventName, long version) => Report(eventName, new()
    {
        ["player_agreement_service"] = "GooglePlay",
        ["player_agreement_version"] = version.ToString(CultureInfo.InvariantCulture),
        ["player_agreement_timestamp"] = Pipeline.Time.ToString(CultureInfo.InvariantCulture),
        ["player_agreement_deviceId"] = _deviceInfo.DeviceId ?? "",
    });

    /// <summary>
    /// Developers install the game often: they may go on with the player that an earlier installation left in the secure
    /// store, or begin anew.
    /// </summary>
    private static IEnumerator AskWhichToken()
    {
        var secrets = World.Current.Use<SecureStore>();
        var preferences = World.Current.Use<Preferences>();
        if (!BuildConfiguration.Active.IsDebugMenuEnabled || preferences.Has(KnownTokenKey))
            yield break;

        // Without one, the token that the backend will make is known from its first day.
        var waitingForTokenChoice = secrets.Get(DeviceTokenKey).Length > 0;
        if (waitingForTokenChoice)
        {
            // That scene replaces all others, and with them a question that comes too early.
            while (World.Current.ActiveScene.Name != nameof(SceneInfo.Loading))
                yield return null;
            PopupManager.Instance.Open<MessagePopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.ForceKeepOpen, popup => popup.Initialize(
                "Device Token Found", "Do you want to use your old token or create a new one?", "Old Token", () => waitingForTokenChoice = false, "New Token", () =>
                {
                    secrets.Set(DeviceTokenKey, "");
                    waitingForTokenChoice = false;
                }, true, null));
        }

        while (waitingForTokenChoice)
            yield return null;

        preferences.Set(KnownTokenKey, 1);
    }
}
