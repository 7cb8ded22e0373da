namespace Ashmere.Client.Tests.Services;

using Ashmere.Client.Services;
using Ashmere.Client.Tests.Map;
using Ashmere.Client.Tests.Map.Location;
using Ashmere.Model.Content;

public sealed class PlayerSpeedControllerTests
{
    [Fact]
    public void The_faster_the_player_travels_the_fewer_missions_show()
    {
        var ged = Tunables.Set(("ThrottlingMovingTooFastSpeedKmh", 30), ("ThrottlingAverageTime", 5000));
        ged.MissionPlacement = [new MissionPlacement { Id = nameof(MissionType.Stash), ThrottleMin = 10, ThrottleMax = 30 }];
        ged.Initialize();
        var device = new MockDevice();
        var speed = new PlayerSpeedController();
        speed.Initialize(device.Service);

        // The second fix comes too soon, and three say nothing yet.
        foreach (var second in new[] { 1, 1.5, 2, 3 })
            device.Find(0, second, speed: 5.6f);
        Assert.Equal((0, 1), (speed.PlayerSpeedKmPerHour, speed.GetShowPercentage(MissionType.Stash)));

        device.Find(0, 4, speed: 5.6f);
        Assert.Equal((20, 0.5f, false), (speed.PlayerSpeedKmPerHour, speed.GetShowPercentage(MissionType.Stash), speed.IsPlayerMovingTooFast));
        Assert.InRange(Enumerable.Range(0, 1000).Count(i => speed.IsVisible($"Stash{i}", MissionType.Stash)), 400, 600);
        Assert.True(speed.IsVisible("Bait", MissionType.Bait));

        foreach (var second in new[] { 20, 21, 22, 23 })
            device.Find(0, second, speed: 9);
        Assert.Equal((32, 0, true), (speed.PlayerSpeedKmPerHour, speed.GetShowPercentage(MissionType.Stash), speed.IsPlayerMovingTooFast));
        Assert.False(speed.IsVisible("Stash0", MissionType.Stash));
    }
}
