namespace Ashmere.Client.Tests.Map;

using Ashmere.Map;

public sealed class RallyFlagFlareTests
{
    private readonly World _world = new();

    [Fact]
    public void Its_star_comes_down_once_however_often_the_player_looks_away()
    {
        var star = _world.ActiveScene.Add("Star");
        star.Add<RallyFlagFlareView>();
        Run(0.1f);
        Assert.InRange(star.Transform.LocalPosition.Y, 180, 205);
        Run(20);
        star.Active = false;
        Run(0.1f);
        star.Active = true;
        Run(0.1f);
        Assert.Equal(40, star.Transform.LocalPosition.Y, 0.5f);
    }

    private void Run(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.1f)
            _world.Frame(0.1f);
    }
}
