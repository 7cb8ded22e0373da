namespace Ashmere.Map;

using Ashmere.Model.Map;
using Korvane.Sdk.Math;

// Missions that are done rest a while. The paper map ends that for those around the player: a wave goes over the land.
public sealed partial class MapMarkerManager
{
    private readonly HashSet<string> _markersInCooldown = [];
    private AnimatedFloat? _wave;
    private float _farhavenScanDuration, _farhavenScanDistance;

    /// <summary>While set, the map is being searched anew, and the camera circles the player once.</summary>
    public static bool FarhavenScanActive { get; set; }

    public int GetResetableMissionsInCooldownCount() =>
        PlayerModelHelpers.GetResetableMissionsInCooldown(Player, Ged.Instance, Controller.GetPlayerLocation(), Now, null);

    public bool HasResetableMissionsInCooldown() => GetResetableMissionsInCooldownCount() > 0;

    /// <summary>Uses a paper map.</summary>
    public void FarhavenMapReset()
    {
        if (PlayerController.InventoryLookup.FarhavenMapAmount == 0)
        {
            s_log.Warn(() => "Tried to use farhaven map when you had none");
            return;
        }

        if (!HasResetableMissionsInCooldown())
        {
            s_log.Warn(() => "No missions in cooldown");
            return;
        }

        Controller.Pipeline.ExecuteCommand(new ResetMissionsCommand(Player, Controller.GetPlayerLocation()));
        foreach (var id in _markersInCooldown)
            MapMarkers[id].WaitFarhavenScan = true;
        StartWave();
    }

    /// <summary>The very first look at the map.</summary>
    public void PlayFirstRevealAnimation()
    {
        InitFarhavenMapMarkersForFirstReveal(true);
        StartWave();
    }

    public void InitFarhavenMapMarkersForFirstReveal(bool isHidden)
    {
        foreach (var marker in MapMarkers.Values)
        {
            marker.WaitForFirstReveal = isHidden;
            marker.ManualFeatureVisibilityRefresh();
        }
    }

    /// <summary>An opened stash rests at once; other missions have to be won first.</summary>
    private void OnMissionStarted(MissionPoint mission)
    {
        ReportPlace(mission, isPresented: false);
        var id = MapMissionMarker.GetMarkerId(mission.Id);
        if (mission.Type == MissionType.Stash && MapMarkers.ContainsKey(id))
            _markersInCooldown.Add(id);
    }

    private void StartWave()
    {
        FarhavenScanActive = true;
        _wave = new AnimatedFloat(0, _farhavenScanDistance, _farhavenScanDuration);
    }

    private IEnumerator RespawnMissions()
    {
        while (true)
        {
            if (!FarhavenScanActive && Controller != null)
            {
                RespawnMissionUpdate();
                UpdateDynamicMissions();
            }

            yield return Wait.Seconds(2);
        }
    }

    private void RespawnMissionUpdate()
    {
        foreach (var id in _markersInCooldown.ToList())
        {
            var marker = (MapMissionMarker)MapMarkers[id];
            if (marker.WaitFarhavenScan || (marker.IsCompleted() && GetMissionProperties(marker.MissionPoint.DerivedType).RespawnMinutes > 0))
                continue;
            _markersInCooldown.Remove(id);
            marker.RefreshContent();
        }
    }

    private void UpdateScan()
    {
        if (_wave == null)
            return;
        var radius = _wave.GetValue();
        var isOver = _wave.IsFinished;
        var middle = CoordinatesToWorldSpace!(Controller.GetPlayerLocation());
        var light = Controller.GetViewRoot().FarhavenMapShockwave;
        (light.Owner.Active, light.LocalScale) = (!isOver, new Vector3(radius, 1, radius));
        // At its end it lets go of those, too, that lie beyond its reach.
        foreach (var marker in MapMarkers.Values)
        {
            if ((marker.WaitFarhavenScan || marker.WaitForFirstReveal) && (isOver || Vector3.Distance(marker.Transform.Position, middle) < radius))
                marker.Reveal();
        }

        if (!isOver)
            return;
        _wave = null;
        FarhavenScanActive = false;
        RespawnMissionUpdate();
        StoryManager.Instance.Event(GameEvent.FarhavenMapAnimationComplete, null);
    }
}
