namespace Ashmere.Client.Tests.Map;

using Ashmere.Map;

public sealed class SeasonalControllerTests
{
    private readonly World _world = new();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_season_shows_its_decorations_or_goes(bool isOn)
    {
        Tunables.Set(("Map.IsSnowfallOn", isOn), ("Map.IsHolidayEventStashesOn", isOn));
        SceneObject snow = _world.ActiveScene.Add("Snow"), flakes = snow.AddChild(new SceneObject("Flakes") { Active = false });
        snow.Add<SnowfallController>();
        SceneObject usual = _world.ActiveScene.Add("Stash"), wrapped = _world.ActiveScene.Add("Wrapped stash");
        wrapped.Active = false;
        _world.ActiveScene.Add("Stashes").Add(new HolidayStashController { OriginalStash = usual, HolidayStash = wrapped });
        _world.Frame(0.02f);
        Assert.Equal((!isOn, isOn), (snow.Destroyed, flakes.Active));
        Assert.Equal((!isOn, isOn), (usual.Active, wrapped.Active));

        Tunables.Set(("Map.IsSnowfallOn", false));
        _world.Frame(0.02f);
        Assert.True(snow.Destroyed);
    }
}
