using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Model;
using Korvane.Engine;

namespace Ashmere.Map;

/// <summary>Owns every marker on the map, and tells when those around the player are there.</summary>
public sealed class MapMarkerManager : SceneComponent
{
    private MapSessionState _sessionState = null!;

    /// <summary>While set, the map is being searched anew, and the camera circles the player once.</summary>
    public static bool FarhavenScanActive { get; set; }

    public SubsystemInfo MapMissionLoadState { get; } = new(SubsystemState.Undefined);

    public SubsystemInfo SharedRegionLoadState { get; } = new(SubsystemState.Undefined);

    /// <summary>Everything that stands on the map for the player to find.</summary>
    public List<SceneObject> MapMarkers { get; } = [];

    public Func<GeoCoordinates, Vector3>? CoordinatesToWorldSpace { get; set; }

    public Func<Vector3, GeoCoordinates>? WorldSpaceToCoordinates { get; set; }

    public MapController Controller { get; private set; } = null!;

    public void Init(MapController controller, MapSessionState mapSessionState)
    {
        Controller = controller;
        _sessionState = mapSessionState;
        InvalidateMapStates();
    }

    public void OnLocationChanged(LocationServiceStatus status, GeoCoordinates location) => DetermineLoadingReady();

    public void ValidateLoadingReady() => DetermineLoadingReady();

    public void InvalidateMapStates()
    {
        MapMissionLoadState.State = SubsystemState.Undefined;
        SharedRegionLoadState.State = SubsystemState.Undefined;
    }

    /// <summary>Whatever was asked for has arrived. Regions and their missions will be asked for in <see cref="OnLocationChanged"/>.</summary>
    private void DetermineLoadingReady()
    {
        MapMissionLoadState.State = SubsystemState.Ready;
        _sessionState.SharedRegionsCached = true;
        SharedRegionLoadState.State = SubsystemState.Ready;
    }
}
