/*
 * Sets up a location service on a mock provider and moves it by hand. The constructor supplies and
 * loads a build configuration before it creates and starts the service. Find queues a fix and Play
 * advances the world, in which the service runs as a routine. The queue and the update interval
 * are static and thus shared by mock devices.
 */
namespace Ashmere.Client.Tests.Map.Location;

using Ashmere.Map;
using Ashmere.Model;
using Ashmere.States;
using Korvane.Sdk.Core;

/// <summary>A device that finds itself where a test says, in a world of its own.</summary>
internal sealed class MockDevice
{
    /// <summary>
    /// Longitude first, then latitude; LocationInfo takes them the other way round.
    /// </summary>
    public static readonly GeoCoordinates Start = new(24.9, 60.1);

    private readonly World _world = new();

    public MockDevice()
    {
        AssetHolder.Resources = name => name == nameof(BuildConfigurationData)
            ? new BuildConfigurationData { BuildConfigurations = [new() { Branch = "Test" }], ActiveBranch = "Test" }
            : null;
        BuildConfigurationManager.Instance.Load();
        MockLocationProvider.PseudoUpdateIntervalMs = 0;
        Service = new LocationService(new MockLocationProvider());
        Service.Start(LocationSource.Device, FrameRoutineRunner.Instance, false);
    }

    public LocationService Service { get; }

    /// <summary>So far north of the start.</summary>
    public void Find(double meters, double second, float speed = 0) => Find(Start.AddMeters(0, meters), second, speed);

    public void Find(GeoCoordinates place, double second, float speed = 0)
    {
        // Seconds become the milliseconds of the fix's timestamp, from which gaps between fixes
        // are measured.
        MockLocationProvider.LocationQueue.Enqueue(new LocationInfo(0, 5, place.Latitude, place.Longitude, (long)(second * 1000), 0, speed, 0, 0));
        Play(0.1f);
    }

    public void Play(float seconds)
    {
        for (; seconds > 0; seconds -= 0.1f)
            _world.Frame(0.1f);
    }
}
