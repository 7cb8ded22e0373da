namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;

/// <summary>
/// Takes away items that have run out. After the clock was set, all that began or ended meanwhile is looked at as at a start.
/// </summary>
public sealed class GeneralExpirationController : SingletonComponent<GeneralExpirationController>
{
    /// <summary>Players see the time left in seconds.</summary>
    private const int CheckIntervalMs = 1000;

    /// <summary>Whoever finds the time so far from where it was knows that the clock was set, or that the device slept.</summary>
    public const int LeapMs = 60_000;

    private CommandPipeline? _pipeline;
    private PlayerModel _player = null!;
    private long _lastCheck;

    public void Initialize(CommandPipeline pipeline, PlayerModel player)
    {
        if (_pipeline != null)
            throw new InvalidOperationException();

        _pipeline = pipeline;
        _player = player;
        _lastCheck = 0;
        OnFrame();
    }

    public void Uninitialize() => _pipeline = null;

    protected override void OnFrame()
    {
        if (_pipeline == null)
            return;

        var time = _pipeline.Time;
        if (time >= _lastCheck && time < _lastCheck + CheckIntervalMs)
            return;

        var flags = HasExpiredItem(time) ? GeneralExpirationFlags.Item : GeneralExpirationFlags.None;
        if (_lastCheck != 0 && Math.Abs(time - _lastCheck) > LeapMs)
        {
            // A fight goes on to its end first.
            if (_player.Mission != null)
                return;
            flags |= GeneralExpirationFlags.Clock;
        }

        _lastCheck = time;
        if (flags != GeneralExpirationFlags.None)
            _pipeline.ExecuteCommand(new GeneralExpirationCommand(_player, flags));
    }

    private bool HasExpiredItem(long time)
    {
        if (_player.ItemExpirations is not { Count: > 0 } expirations
            || !FeatureUnlock.IsEnabled(_player, Ged.Instance, GameFeature.ItemExpiration))
            return false;

        for (var i = 0; i < expirations.Count; i++)
        {
            foreach (var (expires, _) in expirations.GetAt(i).Value)
            {
                if (expires <= time)
                    return true;

                // They are in order: the first one decides.
                break;
            }
        }

        return false;
    }
}
