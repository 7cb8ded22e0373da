namespace Ashmere.UX.Popup;

using Ashmere.Audio;
using Ashmere.Map;
using Ashmere.States;

/// <summary>The player's settings on this device.</summary>
public sealed class PlayerEditPopup : PopupBase
{
    private const float RoadLabelDistance = 250;

    private PlayerInfoController _playerInfoController = null!;
    private GuildController? _guildController;
    private int _selectedLanguage;

    /// <summary>The player himself, and what he comes to next.</summary>
    public MviController Yourself { get; set; } = null!;

    public UiToggle GoreToggle { get; set; } = null!;

    public UiToggle SfxToggle { get; set; } = null!;

    public UiToggle MusicToggle { get; set; } = null!;

    public UiToggle StreetNameToggle { get; set; } = null!;

    public UiToggle TargetedAdsToggle { get; set; } = null!;

    /// <summary>Explains it.</summary>
    public SceneObject ShowTargetedAdsInfo { get; set; } = null!;

    public UiDropdown LanguageDropdown { get; set; } = null!;

    /// <summary>What few ever need.</summary>
    public SceneObject Advanced { get; set; } = null!;

    public UiText VersionText { get; set; } = null!;

    public GameSaveSettings GameSave { get; set; } = null!;

    /// <summary>Counts what the help desk has answered.</summary>
    public SceneObject HelpBadge { get; set; } = null!;

    public UiText HelpBadgeLabel { get; set; } = null!;

    private static Preferences Preferences => World.Current.Use<Preferences>();

    public void Init(PlayerInfoController playerInfoController, GuildController? guildController)
    {
        (_playerInfoController, _guildController) = (playerInfoController, guildController);
        ShowYourself();
        var languages = Localization.Instance.SupportedLanguages;
        LanguageDropdown.Options = [.. languages.Select(code => Localization.GetLanguageDisplayName(code) ?? code)];
        _selectedLanguage = Array.IndexOf(languages, Localization.Instance.CurrentLanguage);
        LanguageDropdown.Value = _selectedLanguage;
        LanguageDropdown.Refresh();
        InitToggles();
        Advanced.Active = false;
        InitVersionText();
        GameSave.Initialize();
        UpdateHelpShiftNotification(HelpshiftManager.Instance.NumberNotifications);
        StoryManager.Instance.Event(GameEvent.EnterPlayerProfile, null);
    }

    public void OnCloseClick() => PopupManager.Instance.Close(this);

    public void OnProfileClick() => ProfileTabs.OpenProfile(this, _playerInfoController, _guildController);

    public void OnAchievementsClick() => ProfileTabs.OpenAchievements(this, _playerInfoController, _guildController);

    public void OnClickFaqs() => HelpshiftManager.Instance.ShowFAQs(_playerInfoController.Player);

    public void ToggleTargetedAdsInfo() => ShowTargetedAdsInfo.Active = !ShowTargetedAdsInfo.Active;

    public void ToggleAdvanced() => Advanced.Active = !Advanced.Active;

    public void OnPrivacyPolicyClick() => LegalLinks.OpenPrivacyPolicy();

    public void OnTermsOfServiceClick() => LegalLinks.OpenTermsOfService();

    /// <summary>Speaks the chosen language from now on.</summary>
    public void OnSubmitClick()
    {
        if (LanguageDropdown.Value == _selectedLanguage)
            return;

        _selectedLanguage = LanguageDropdown.Value;
        var code = Localization.Instance.SupportedLanguages[_selectedLanguage];
        Localization.Instance.ChangeLanguage(code);
        DeviceHelpers.SetSelectedLanguage(code);
        GameSave.Initialize();
    }

    public override void OnLanguageChanged()
    {
        if (State == PopupState.Open)
            ShowYourself();
    }

    public override void OnClose()
    {
        GameSave.Leave();
        base.OnClose();
    }

    protected override void OnStart() => HelpshiftManager.Instance.NotificationsChanged += UpdateHelpShiftNotification;

    protected override void OnDestroy()
    {
        HelpshiftManager.Instance.NotificationsChanged -= UpdateHelpShiftNotification;
        base.OnDestroy();
    }

    private void ShowYourself()
    {
        var yourself = new PlayerProfileViewModel(_playerInfoController.Player, _playerInfoController.Pipeline) { IsMyPlayer = true };
        Yourself.Bind(yourself);
        _playerInfoController.GetPortrait(_playerInfoController.Pipeline.PublicId, (_, info) => yourself.SetPlayerInfoDiscovery(info));
    }

    private void UpdateHelpShiftNotification(int count)
    {
        HelpBadge.Active = count > 0;
        HelpBadgeLabel.Text = $"{count}";
    }

    private static void SetUp(UiToggle toggle, bool on, Action<bool> changed)
    {
        toggle.Changed.Clear();
        toggle.IsOn = on;
        toggle.Changed.Listen(changed);
    }

    private static void Store(string key, bool on) => Preferences.Set(key, on ? 1 : 0);

    private static string GetChecksums(string type, string path) =>
        ClientContentService.Instance.GetLoadedChecksumsStringForUiDisplay(type, path);

    private void InitToggles()
    {
        var player = _playerInfoController.Player;
        SetUp(GoreToggle, DeviceHelpers.IsGoreEnabled(), on => Store("GoreEnabled", on));
        SetUp(SfxToggle, DeviceHelpers.IsSFXEnabled(), on =>
        {
            Store("SFXEnabled", on);
            DeviceHelpers.ApplySFXEnabled();
            // The first thing to be heard again.
            UISound.Play(UISoundType.Switch);
        });
        SetUp(MusicToggle, DeviceHelpers.IsMusicEnabled(), DeviceHelpers.SetMusicEnabled);
        SetUp(StreetNameToggle, DeviceHelpers.IsStreetNamesVisible(), on =>
        {
            MapCamera.ActiveRoadLabelCullDistance = on ? RoadLabelDistance : -1;
            Store("StreetNamesVisible", on);
        });
        // Nobody has agreed to what he wasn't asked. Without films there is nothing to agree to.
        TargetedAdsToggle.Owner.Parent!.Active = World.Use<OutsideServices>().Ads != null;
        ShowTargetedAdsInfo.Active = false;
        SetUp(TargetedAdsToggle, player.TargetedAdsPromptShowed && player.TargetedAdsAccepted, on => StateManager.Instance.GlobalState!.VideoAdsController!.AnswerTargetedAds(on));
    }

    private void InitVersionText()
    {
        var language = Localization.NormalizeLanguageCode(Localization.Instance.SupportedLanguages[_selectedLanguage]);
        VersionText.Text = $"Version {World.Use<Device>().AppVersion}\n"
            + $"Main {GetChecksums("BinaryMultipartGameDataMain", "BinaryMultipartGameDataMain")}\n"
            + $"Shop {GetChecksums("BinaryMultipartGameDataShop", "BinaryMultipartGameDataShop")}\n"
            + $"Quest {GetChecksums("BinaryMultipartGameDataQuests", "BinaryMultipartGameDataQuests")}\n"
            + $"Localization {GetChecksums("BinaryLocalizationData", $"BinaryLocalizationData/{language}")}\n";
    }
}
