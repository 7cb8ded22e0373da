namespace Ashmere.Map;

/// <summary>Decorations that the game data switch on for a season. They go with it, also from a map that stays loaded.</summary>
public abstract class SeasonalController : SceneComponent
{
    protected abstract bool IsOn { get; }

    protected static bool Read(string key) => Ged.Instance.GetConfig<bool>(key);

    protected override void OnStart()
    {
        foreach (var child in Transform.Children)
            child.Owner.Active = IsOn;
    }

    protected override void OnFrame()
    {
        // A session that ends takes its game data along, a moment before its map.
        if (Ged.Instance != null && !IsOn)
            Owner.Destroy();
    }
}

public sealed class SnowfallController : SeasonalController
{
    protected override bool IsOn => IsSnowfallOn();

    public static bool IsSnowfallOn() => Read("Map.IsSnowfallOn");

    /// <summary>What of it has stayed, see <see cref="WorldLight.Snow"/>.</summary>
    public static float Lying => IsSnowfallOn() ? 1 : 0;
}

/// <summary>Nobody lets them off by day. In the north, midsummer has no night, only a dusk.</summary>
public sealed class FireworksController : SeasonalController
{
    protected override bool IsOn => IsEventFireworksOn();

    public static bool IsEventFireworksOn() => Read("Map.IsEventFireworksOn");

    protected override void OnFrame()
    {
        base.OnFrame();
        foreach (var child in Transform.Children)
            child.Owner.Active = MapTimeOfDayView.LastTimeOfDay != MapTimeOfDayView.DayString;
    }
}

public sealed class HolidayEventController : SeasonalController
{
    protected override bool IsOn => IsHolidayEventOn();

    public static bool IsHolidayEventOn() => Read("Map.IsHolidayEventOn");
}

/// <summary>Puts the holiday's stash in place of the usual one.</summary>
public sealed class HolidayStashController : SceneComponent
{
    public SceneObject? OriginalStash { get; set; }
    public SceneObject? HolidayStash { get; set; }

    public static bool IsHolidayEventStashesOn() => Ged.Instance.GetConfig<bool>("Map.IsHolidayEventStashesOn");

    protected override void OnStart()
    {
        if (!IsHolidayEventStashesOn())
            return;
        OriginalStash!.Active = false;
        HolidayStash!.Active = true;
    }
}
