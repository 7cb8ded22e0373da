namespace Ashmere.Client.Services;

using System.Globalization;
using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>Ties the saved game to the player's account on the device, and tells that account what he has achieved. Without such accounts it is silent.</summary>
public sealed partial class SocialController
{
    private const string AutoLoginKey = "SocialManager.GooglePlay.AutoLogin", PromptTime = "AccountLinkPromptTimestamp", DebugTime = "DebugTime";
    private const long HourMs = 3_600_000;

    private static readonly ILog s_log = LogManager.GetLogger<SocialController>();

    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;
    private readonly IGamesPlatform? _platform;
    private bool _authenticating, _authenticated;

    public SocialController(CommandPipeline pipeline, PlayerModel player, IGamesPlatform? platform)
    {
        // A test runner's players belong to nobody.
        if (BuildConfiguration.Active.EnableTestRunnerInPlayMode)
            SetAutoLogin(false);
        else
            _platform = platform;
        (_pipeline, _player) = (pipeline, player);
        FollowAchievements();
    }

    /// <summary>True once the game is tied to the account.</summary>
    public event Action<bool>? GameSaveStatusChanged;

    public event Action? LoginFailed;

    /// <summary>The account already has a game. Whoever hears it lets the player choose: true restores that game.</summary>
    public event Action<PlayerInfoDiscovery, Action<bool>>? SaveFound;

    /// <summary>Asks the player whether he wants to tie his game to an account.</summary>
    public event Action? LoginWanted;

    /// <summary>Whether the player could tie his game to an account.</summary>
    public bool HasAccounts => _platform is { HasAccounts: true };

    public bool IsGameSaved
    {
        get;
        private set
        {
            field = value;
            GameSaveStatusChanged?.Invoke(value);
        }
    }

    public bool IsLogged => IsGameSaved || _authenticated;

    private static Preferences Preferences => World.Current.Use<Preferences>();

    public void Uninitialize() => LeaveAchievements();

    public void AutoLogin()
    {
        if (Preferences.GetInt(AutoLoginKey) == 1)
            Login();
    }

    public void Login()
    {
        if (!HasAccounts)
            return;
        _authenticating = true;
        SetAutoLogin(true);
        ServiceTelemetry.SendLogin("Start");
        _platform!.SignIn((userId, error) =>
        {
            if (userId == null)
            {
                Fail(error);
                return;
            }

            ServiceTelemetry.SendLogin("Success");
            _authenticated = true;
            _pipeline.AccountEnable(AccountType.GooglePlay, userId, OnAccountEnabled);
        });
    }

    public void Logout()
    {
        _authenticated = false;
        SetAutoLogin(false);
        IsGameSaved = false;
        StoryManager.Instance.Event(GameEvent.SocialLoginPromptDone, null);
    }

    /// <summary>Not during lessons, not before the player has something to lose, and not again for some days.</summary>
    public void TryAskLogin()
    {
        if (!HasAccounts || _authenticating || IsLogged || StoryManager.Instance.HasOngoingTutorial()
            || _player.Blackboard.GetCounter(BlackboardModel.CounterCombatsCompleted, 0) < Ged.Instance.GetConfig<int>("AccountLinking.CombatsRequiredToTriggerPrompt")
            || _player.Level < Ged.Instance.GetConfig<int>("AccountLinking.LevelToTriggerPrompt"))
            return;
        long.TryParse(Preferences.GetText(PromptTime), CultureInfo.InvariantCulture, out var last);
        if (last != 0 && _pipeline.Time <= last + Ged.Instance.GetConfig<int>("AccountLinking.HoursToRetriggerPromptAfterCancel") * HourMs)
            return;
        LoginWanted?.Invoke();
        Preferences.Set(PromptTime, _pipeline.Time.ToString(CultureInfo.InvariantCulture));
    }

    public void ShowAchievements() => _platform?.ShowAchievements();

    /// <param name="answer">Gets null where nobody keeps them.</param>
    public void LoadAchievements(Action<IReadOnlyList<AchievementData>?> answer)
    {
        if (_platform != null)
            _platform.LoadAchievements(answer);
        else
            answer(null);
    }

    private static void SetAutoLogin(bool on)
    {
        if (Preferences.GetInt(AutoLoginKey) == 1 == on)
            return;
        Preferences.Set(AutoLoginKey, on ? 1 : 0);
    }

    /// <param name="restoreToken">Opens the account's other game, so it stays out of the log. Empty without one.</param>
    /// <param name="playerId">Who plays that game.</param>
    private void OnAccountEnabled(Guid restoreToken, Guid playerId)
    {
        if (restoreToken == Guid.Empty)
        {
            ServiceTelemetry.SendLogin("AccountLinked");
            RememberIdType();
            Finish(isSaved: true);
            return;
        }

        ServiceTelemetry.SendLogin("SaveFound");
        _pipeline.GetDiscoverable<PlayerInfoDiscovery>([playerId.ToString()], found =>
        {
            if (found?.FirstOrDefault() is not { } other)
            {
                Fail("The account's game has no player");
                return;
            }

            RememberIdType();
            SaveFound?.Invoke(other, restores => Choose(restores, restoreToken));
        });
    }

    /// <summary>Once the account has proved good.</summary>
    private void RememberIdType() => _pipeline.ExecuteCommand(new UpdateSocialIdTypeCommand(_player, SocialIdType.GooglePlay));

    private void Choose(bool restores, Guid restoreToken)
    {
        if (restores)
        {
            // The other game has its own time, which is no rollback.
            Preferences.Set(DebugTime, "0");
            ServiceTelemetry.SendLogin("AccountRestore");
            _pipeline.AccountRestore(restoreToken);
            Finish(isSaved: false);
            return;
        }

        ServiceTelemetry.SendLogin("AccountOverwrite");
        _pipeline.AccountOverwrite(restoreToken);
        Finish(isSaved: true);
    }

    private void Finish(bool isSaved)
    {
        if (isSaved)
            IsGameSaved = true;
        StoryManager.Instance.Event(GameEvent.SocialLoginPromptDone, null);
    }

    private void Fail(string reason)
    {
        s_log.Warn(() => $"Sign-in failed: {reason}");
        ServiceTelemetry.SendLogin("Failed", reason);
        Logout();
        LoginFailed?.Invoke();
    }
}
