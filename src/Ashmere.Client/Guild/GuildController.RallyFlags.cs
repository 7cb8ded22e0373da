namespace Ashmere.Client.Services;

/// <summary>The places that members have marked, and the player's visits to them.</summary>
public sealed partial class GuildController
{
    private RallyFlagModel? _latestVisitedRallyFlag;
    private int _burningRallyFlags;

    /// <summary>Those that burn. The guild keeps the others for a while, in case that a clock was ahead.</summary>
    public List<RallyFlagModel> GetRallyFlags() =>
        GuildState == GuildState.Normal && Guild != null ? Guild.RallyFlags.FindAll(flag => flag.MillisecondsLeft(Pipeline.Time) > 0) : [];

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

    /// <summary>Tells when one has burnt out, or burns again because the clock was set.</summary>
    public void WatchRallyFlags()
    {
        var burning = GetRallyFlags().Count;
        if (burning == _burningRallyFlags)
            return;
        _burningRallyFlags = burning;
        RallyFlagsRefreshRequired?.Invoke();
    }

    /// <summary>Whether the flag at which the player stands is gone.</summary>
    public bool ShouldGetBanishedFromRallyFlag() => Player.IsVisitingRallyFlag() && GetRallyFlagWithId(Player.CurrentlyVisitedRallyFlagId) == null;
}
