using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.Core;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Client.Services;

/// <summary>Takes away what has run out: items, and notices of guild rewards.</summary>
public sealed class GeneralExpirationController : SingletonComponent<GeneralExpirationController>
{
    /// <summary>Players see the time left in seconds.</summary>
    private const int CheckIntervalMs = 1000;

    private CommandPipeline? _pipeline;
    private PlayerModel _player = null!;
    private InboxModel? _inbox;

    private long _nextCheck;

    // Which notices the inbox was asked to drop: those that expired until then, when it had so many.
    private long _askedUntil;
    private int _askedCount;

    public void Initialize(CommandPipeline pipeline, PlayerModel player, InboxModel? inbox)
    {
        if (_pipeline != null)
            throw new InvalidOperationException();

        _pipeline = pipeline;
        _player = player;
        _inbox = inbox;
        _nextCheck = _askedUntil = 0;
        OnFrame();
    }

    public void Uninitialize()
    {
        _pipeline = null;
        _inbox = null;
    }

    protected override void OnFrame()
    {
        if (_pipeline == null)
            return;

        var time = _pipeline.Time;
        if (time < _nextCheck)
            return;

        _nextCheck = time + CheckIntervalMs;
        var flags = HasExpiredItem(time) ? GeneralExpirationFlags.Item : GeneralExpirationFlags.None;
        if (HasNewlyExpiredReward(time))
            flags |= GeneralExpirationFlags.GuildReward;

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

    /// <summary>
    /// The inbox drops its notices only when the backend's answer arrives, so it is asked once and then given time until
    /// it changes.
    /// </summary>
    private bool HasNewlyExpiredReward(long time)
    {
        if (_inbox?.GuildRewardNotifications is not { Count: > 0 } rewards
            || !FeatureUnlock.IsEnabled(_player, Ged.Instance, GameFeature.GuildReward))
            return false;

        if (rewards.Count != _askedCount)
            _askedUntil = 0;

        _askedCount = rewards.Count;
        if (!rewards.Exists(reward => reward.HasExpired(time) && reward.ExpirationTime > _askedUntil))
            return false;

        _askedUntil = time;
        return true;
    }
}
