namespace Ashmere.Client.Tests.Map;

using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Map;

public sealed class MapTimeOfDayViewTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;
    private readonly World _world = new();
    private readonly Material _road = new("Road");

    public MapTimeOfDayViewTests() => _world.Use<Folders>().Persistent = _folder;

    public void Dispose() => Leftovers.Clear(_folder);

    [Theory]
    [InlineData(-3, "DuskOrDawn")]
    [InlineData(-10, "Night")]
    [InlineData(2, "DuskOrDawn")]
    [InlineData(40, "Day")]
    public void The_height_of_the_sun_decides(float altitude, string name)
    {
        var view = Open(holiday: false);
        view.UpdateMapTimeOfDay(Angles.ToRotation(altitude, 120));
        Assert.Equal(name, DeviceHelpers.CombatTimeOfDay());
        Wait();
        Assert.Equal(view.GetSettingsByTimeOfDay(name)!.Light, _world.Use<WorldLight>().Palette);
        Assert.Equal(view.GetSettingsByTimeOfDay(name)!.Inks[_road].Packed, _road.Color.Packed);
    }

    [Fact]
    public void A_holiday_looks_like_one_while_fights_keep_their_hour()
    {
        var view = Open(holiday: true);
        view.UpdateMapTimeOfDay(Angles.ToRotation(40, 120));
        Wait();
        Assert.Equal("Day", DeviceHelpers.CombatTimeOfDay());
        Assert.Same(view.HolidayEventSettings!.Light, _world.Use<WorldLight>().Palette);
        Assert.Equal(1, _world.Use<WorldLight>().Snow);

        view.ForceTimeOfDay(2);
        Wait();
        Assert.Equal(view.DaySettings!.Inks[_road].Packed, _road.Color.Packed);
        view.ForceTimeOfDay("Christmas");
        Assert.Equal("Christmas", DeviceHelpers.CombatTimeOfDay());

        _road.Color = Color.Black;
        view.UpdateSettingsFromScene("Night");
        _road.Color = Color.White;
        view.RevertSettings("Night");
        Wait();
        Assert.Equal(Color.Black.Packed, _road.Color.Packed);
    }

    [Fact]
    public void The_sun_of_another_place_stays_where_it_is()
    {
        Open(holiday: false).UpdateMapTimeOfDay(Angles.ToRotation(40, 120));
        Wait();
        var light = _world.Use<WorldLight>();
        light.DiscPlace = new(1, 2);
        Wait();
        Assert.Equal(new Vector2(1, 2), light.DiscPlace);
    }

    [Fact]
    public void Fireworks_wait_for_the_evening_on_a_holiday_too()
    {
        var view = Open(holiday: true);
        SceneObject fireworks = _world.ActiveScene.Add("Fireworks"), shells = fireworks.AddChild(new SceneObject("Shells") { Active = false });
        fireworks.Add<FireworksController>();
        foreach (var (altitude, isLate) in new[] { (40, false), (-10, true) })
        {
            view.UpdateMapTimeOfDay(Angles.ToRotation(altitude, 120));
            Wait();
            Assert.Equal(isLate, shells.Active);
        }
    }

    [Fact]
    public void Who_comes_back_from_elsewhere_finds_the_map_in_its_own_light()
    {
        var view = Open(holiday: false);
        view.UpdateMapTimeOfDay(Angles.ToRotation(40, 120));
        Wait();
        var light = _world.Use<WorldLight>();
        light.Turn(new WorldLight().Palette, 0);
        view.ReApplyLastTimeOfDay();
        Assert.Equal(view.DaySettings!.Light, light.Palette);
    }

    /// <summary>The light changes softly.</summary>
    private void Wait()
    {
        for (var i = 0; i < 30; i++)
            _world.Frame(0.1f);
    }

    private MapTimeOfDayView Open(bool holiday)
    {
        Tunables.Set(
            ("Map.Environment.SunriseThreshold", -6f), ("Map.Environment.DayStartThreshold", 8f), ("Map.Environment.DayEndThreshold", 90f),
            ("Map.Environment.SunsetThreshold", 180f), ("Map.IsHolidayEventOn", holiday), ("Map.IsSnowfallOn", holiday),
            ("Map.IsEventFireworksOn", holiday));
        MapTimeOfDayEnvironmentSettings Look(float grey) => new()
        {
            Light = new WorldLight().Palette with { Sun = new Color(grey, grey, grey) },
            Inks = new() { [_road] = new Color(grey, 0, 0) },
        };
        return _world.ActiveScene.Add("Light").Add(new MapTimeOfDayView
        {
            DaySettings = Look(0.9f), DuskOrDawnSettings = Look(0.6f), NightSettings = Look(0.2f), HolidayEventSettings = Look(0.3f),
        });
    }
}
