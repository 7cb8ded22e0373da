namespace Ashmere.Client.Services;

/// <summary>The places that members have marked, and the player's visits to them.</summary>
public sealed partial class GuildController
{
    private RallyFlagModel? _latestVisitedRallyFlag;

    public List<RallyFlagModel> GetRallyFlags() => GuildState == GuildState.Normal && Guild != null ? Guild.RallyFlags : [];

    public RallyFlagModel? GetRallyFlagWithId(string? id) => GetRallyFlags().Find(flag => flag.Id == id);

    /// <param name="flag">Null to go back to where the player really is.</param>
    public void SetCurrentRallyFlag(RallyFlagModel? flag)
    {
        if (flag == null)
        {
            Pipeline.ExecuteCommand(new LeaveRallyFlagLocationCommand(Player));
            return;
        }

        Pipeline.ExecuteCommand(new MoveToRallyFlagLocationCommand(Player, flag));
        _latestVisitedRallyFlag = GetRallyFlagWithId(Player.CurrentlyVisitedRallyFlagId);
    }

    public RallyFlagModel? GetLatestVisitedRallyFlag() => _latestVisitedRallyFlag;

    /// <summary>Takes the player's place on the map to where his model says that he is.</summary>
    public void MoveToCurrentRallyFlagLocation()
    {
        if (_locationService == null)
            return;
        if (!Player.IsVisitingRallyFlag())
        {
            _locationService.LeaveRallyFlagLocation();
            StoryManager.Instance.Event(GameEvent.LeaveRallyFlag, null);
            return;
        }

        var flag = GetRallyFlagWithId(Player.CurrentlyVisitedRallyFlagId);
        if (Player.IsFreeRoaming && flag != null)
        {
            _locationService.FreeRoamTeleportToRallyFlag(flag);
            return;
        }

        _locationService.MoveToRallyFlagLocation(Player, flag);
        StoryManager.Instance.Event(GameEvent.MoveToRallyFlag, null);
    }

    public void RemoveRallyFlag(RallyFlagModel flag)
    {
        Pipeline.ExecuteCommand(new RemoveRallyFlagFromGuildCommand(Player, flag));
        Guild?.RallyFlags.Remove(flag);
    }

    /// <summary>Answers whether there was one.</summary>
    public bool RemoveExpiredRallyFlags()
    {
        var expired = GetRallyFlags().FindAll(flag => flag.MillisecondsLeft(Pipeline.Time) < 1);
        expired.ForEach(RemoveRallyFlag);
        return expired.Count > 0;
    }

    /// <summary>Whether the flag at which the player stands is gone.</summary>
    public bool ShouldGetBanishedFromRallyFlag() =>
        Player.IsVisitingRallyFlag() && !(GetRallyFlagWithId(Player.CurrentlyVisitedRallyFlagId)?.MillisecondsLeft(Pipeline.Time) > 0);
}
