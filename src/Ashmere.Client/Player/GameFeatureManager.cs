namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>
/// Tells which features of the game are open to the player now. A running story chapter decides alone; otherwise the
/// player's own progress does.
/// </summary>
public sealed class GameFeatureManager : SingletonComponent<GameFeatureManager>
{
    private static readonly ILog s_log = LogManager.GetLogger<GameFeatureManager>();

    private PlayerModel? _player;

    /// <summary>Availability may have changed.</summary>
    public event Action? OnFeatureChange;

    public static bool IsMasterEnabled(Ged ged, GameFeature feature) => ged.Find<FeatureUnlocks>(feature.ToString())?.MasterEnabled ?? true;

    public static string GetFeatureSpriteDefinitionId(GameFeature feature) => $"Feature{feature}";

    public static string GetFeatureNameText(GameFeature feature) => Localization.Instance.GetText($"Feature.{feature}.Name");

    /// <summary>Empty for what only a lesson locks.</summary>
    public static string GetHowToUnlockText(GameFeature feature) =>
        Ged.Instance.Find<FeatureUnlocks>(feature.ToString()) is { } row ? Localization.Instance.GetText(row.HowToUnlock, row.HowToUnlockParam) : "";

    public void Init(PlayerModel player)
    {
        _player = player;
        player.Checkpoints.OnCheckpointAdded += CheckpointListener;
    }

    public void UnInit()
    {
        if (_player != null)
            _player.Checkpoints.OnCheckpointAdded -= CheckpointListener;

        _player = null;
    }

    public bool IsInitialized() => _player != null;

    /// <param name="feature">What is asked for.</param>
    /// <param name="tutorialOverrides">False only for chapters that leave a feature as the player has it.</param>
    public bool IsEnabled(GameFeature feature, bool tutorialOverrides)
    {
        if (_player == null)
        {
            s_log.Warn(() => "GameFeatureManager.IsEnabled called without it being initialized, this might cause errors");
            return false;
        }

        return tutorialOverrides && StoryManager.Instance.HasOngoingTutorial()
            ? StoryManager.Instance.IsEnabledDuringTutorial(feature)
            : FeatureUnlock.IsEnabled(_player, Ged.Instance, feature);
    }

    public void NotifyFeatureChangeListeners() => OnFeatureChange?.Invoke();

    /// <summary>Runs inside the command that passed the checkpoint.</summary>
    private void CheckpointListener(string checkpoint)
    {
        NotifyFeatureChangeListeners();
        StoryManager.Instance.NotifyListeners();
    }
}
