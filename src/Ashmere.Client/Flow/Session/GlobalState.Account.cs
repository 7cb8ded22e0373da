namespace Ashmere.States;

/// <summary>What the player sees while his game is tied to an account.</summary>
public sealed partial class GlobalState
{
    private const double PushTokenSeconds = 3;
    private const PopupManager.OpenFlags Over = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    /// <summary>Null until the player has accepted the terms.</summary>
    public SocialController? SocialController { get; private set; }

    public VideoAdsController? VideoAdsController { get; private set; }

    /// <summary>The system takes its time to give this device an address for them. It stays out of the log.</summary>
    private IEnumerator RegisterForPushMessages()
    {
        string token;
        while ((token = KorvActivity.getPushToken()).Length == 0 || !IsLoaded)
        {
            if (_status is Status.Unloaded or Status.Error)
                yield break;
            yield return Wait.RealSeconds(PushTokenSeconds);
        }

        s_log.Info(() => "Push messages can reach this device");
        ExternalAnalytics.Current.SetPushToken(token);
        Pipeline.RegisterPnsHandle(token);
    }

    private void CreateVideoAds()
    {
        var services = World.Current.Use<OutsideServices>();
        if (BuildConfiguration.Active.VideoAdsTestMode)
            services.Ads ??= new TestFilms();
        VideoAdsController = new VideoAdsController(Pipeline, Player!, services.Ads);
        DebugMenuHelper.Offer(VideoAdsController);
        VideoAdsController.Initialize();
    }

    private void CreateSocialController()
    {
        var social = SocialController = new SocialController(Pipeline, Player!, World.Current.Use<OutsideServices>().Games ?? new OwnAchievements(Player!));
        social.LoginWanted += () => PopupManager.Instance.Open<AccountLinkPopup>(Over, popup => popup.Init(Player!, social.Login, social.Logout));
        social.SaveFound += (other, choose) => PopupManager.Instance.Open<SaveFoundPopup>(Over, popup => popup.Initialize(other, Player!.Info, choose));
        social.LoginFailed += OnLoginFailed;
        social.GameSaveStatusChanged += OnGameSaveStatusChanged;
        social.AutoLogin();
    }

    private static void OnLoginFailed() => PopupManager.Instance.Open<ErrorPopup>(Over, popup => popup.Initialize(
        GetText("ErrorPopup.Title.FailedAccountRestore"), GetText("ErrorPopup.Message.FailedAccountRestore"), "ServerStatusKind.AccountRestore",
        GetText("GenericConfirmationPopup.Ok"), () => PopupManager.Instance.Close<ErrorPopup>(), null, null, true, null));

    /// <summary>Whoever ties his game to an account for the first time gets something for it.</summary>
    private void OnGameSaveStatusChanged(bool isSaved)
    {
        ExternalAnalytics.Current.AccountLinked(isSaved);
        if (!isSaved || Player!.Blackboard.GetCounter(BlackboardModel.CounterAccountLinkRewardsClaimed, 0) > 0)
            return;
        Pipeline.ExecuteCommand(new ClaimAccountLinkRewardCommand(Player));
        PopupManager.Instance.Open<RewardPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(
            Pipeline, Player, null, RewardPopupType.Basic, collectAllRewards: false));
    }
}
