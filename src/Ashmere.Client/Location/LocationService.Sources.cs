namespace Ashmere.Map;

/// <summary>Going to the places of the game, and back to where the player really is.</summary>
public sealed partial class LocationService
{
    public void MoveToRallyFlagLocation(PlayerModel player, RallyFlagModel? rallyFlag)
    {
        if (rallyFlag == null || !player.IsVisitingRallyFlag())
        {
            s_log.Error(() => "The player can't teleport to a rally flag before CurrentlyVisitedRallyFlagId is set and guilds are loaded!");
            return;
        }

        s_log.Info(() => $"Teleporting to RallyFlag position at {rallyFlag.Latitude}, {rallyFlag.Longitude}");
        _rallyFlagLocation = PositionOf(rallyFlag);
        if (player.IsFreeRoaming)
            _freeRoamLocation = _rallyFlagLocation;

        SetSource(LocationSource.RallyFlag);
        _prevLocation = GeoCoordinates.Null;
    }

    public void LeaveRallyFlagLocation()
    {
        if (_source != LocationSource.RallyFlag)
            return;

        s_log.Info(() => "Leaving RallyFlag location and returning to device location.");
        _rallyFlagLocation = GeoCoordinates.Null;
        ReturnToPreviousLocation();
    }

    public void MoveToFakeLocation(string fakeLocationId)
    {
        if (Ged.Instance.Find<FakeLocation>(fakeLocationId) is not { } place)
            return;

        var position = new GeoCoordinates((double)place.Longitude, (double)place.Latitude);
        s_log.Info(() => $"Teleporting to fake position at {position.Latitude}, {position.Longitude}");
        SetSource(LocationSource.FakeLocation);
        _prevLocation = GeoCoordinates.Null;
        _fakeLocation = position;
        UpdateFakeLocation(fakeLocationId);
    }

    public bool TryLeaveFakeLocation()
    {
        if (!CanReturnToPreviousLocation())
        {
            s_log.Warn(() => "Unable to Return to Previous Location.");
            return false;
        }

        UpdateFakeLocation(null);
        ReturnToPreviousLocation();
        return true;
    }

    public void UpdateFakeLocation(string? fakeLocationId) => OnFakeLocationStateChanged?.Invoke(fakeLocationId);

    /// <summary>Free roam begins where the player stands.</summary>
    public void StartFreeRoamMode()
    {
        if (_source != LocationSource.FreeRoam)
        {
            TryToGetLastLocation(out _, out _freeRoamLocation);
            _freeRoamOriginLocation = _freeRoamLocation;
            s_log.Info(() => $"Starting Free Roam mode from position {_freeRoamLocation.Latitude}, {_freeRoamLocation.Longitude}");
        }

        SetSource(LocationSource.FreeRoam);
    }

    public void ContinueFreeRoamMode()
    {
        if (_source != LocationSource.FreeRoam)
        {
            _freeRoamLocation = _freeRoamOriginLocation;
            s_log.Info(() => $"Continuing Free Roam mode from position {_freeRoamLocation.Latitude}, {_freeRoamLocation.Longitude}");
        }

        SetSource(LocationSource.FreeRoam);
    }

    public void StopFreeRoamMode(PlayerModel? playerModel, RallyFlagModel? currentRallyFlag)
    {
        if (_source != LocationSource.FreeRoam)
            return;

        if (playerModel != null && currentRallyFlag != null)
            MoveToRallyFlagLocation(playerModel, currentRallyFlag);
        else if (CanReturnToPreviousLocation())
            ReturnToPreviousLocation();
        else
            s_log.Warn(() => "Player couldn't return to Previous location from FreeRoam mode.");
    }

    public void ReturnToFreeRoamLastLocation(GeoCoordinates lastFreeRoamLocation)
    {
        SetSource(LocationSource.FreeRoam);
        _prevLocation = GeoCoordinates.Null;
        _freeRoamLocation = _freeRoamOriginLocation = lastFreeRoamLocation.OnMap();
        Report(_freeRoamLocation);
        s_log.Info(() => $"Returning to FreeRoam location lon: {lastFreeRoamLocation.Longitude}, lat: {lastFreeRoamLocation.Latitude}");
    }

    public void FreeRoamTeleportToRallyFlag(RallyFlagModel rallyFlag)
    {
        _prevLocation = GeoCoordinates.Null;
        _freeRoamOriginLocation = _freeRoamLocation;
        _freeRoamLocation = _rallyFlagLocation = PositionOf(rallyFlag);
        Report(_freeRoamLocation);
        s_log.Info(() => $"Teleporting on FreeRoam to rally flag location lon: {rallyFlag.Longitude}, lat: {rallyFlag.Latitude}");
    }

    public void TryLeaveRallyFlagDuringFreeRoam(bool isInGraceTime, bool isCancelingRallyFlagTravel)
    {
        if (!CanReturnToPreviousLocation())
            return;

        s_log.Info(() => "Leaving RallyFlag location and returning to device location during Free Roam.");
        _rallyFlagLocation = GeoCoordinates.Null;
        ReturnToPreviousLocation();
        if (isCancelingRallyFlagTravel)
            ContinueFreeRoamMode();
        else if (!isInGraceTime)
            StartFreeRoamMode();
        else
            return;

        StoryManager.Instance.Event(GameEvent.OnFreeRoamReturnFromRallyFlag, null);
    }

    /// <summary>Moves east and north by that many metres.</summary>
    public void ApplyFreeRoamMovement(double longitudeDeltaMeters, double latitudeDeltaMeters, float speedMetersPerSecond)
    {
        if (_source != LocationSource.FreeRoam)
            throw new NotSupportedException("Movement outside of Free Roam not supported.");

        _freeRoamLocation = _freeRoamLocation.AddMeters(longitudeDeltaMeters, latitudeDeltaMeters).OnMap();
        _freeRoamSpeed = speedMetersPerSecond;
    }

    public void UpdateFreeRoamSpeed(float speedMetersPerSecond) => _freeRoamSpeed = speedMetersPerSecond;

    public void UpdateFreeRoamOrigin() => _freeRoamOriginLocation = _freeRoamLocation;

    public GeoCoordinates GetLastFreeRoamLocation() => _freeRoamLocation;

    public bool CanReturnToPreviousLocation() => UsesCustomLocation ? CanFetchValidCustomLocation() : CanFetchValidDeviceLocation();

    public void ReturnToPreviousLocation()
    {
        if (UsesCustomLocation)
            ReturnToCustomLocation();
        else
            ReturnToDeviceLocation();
    }

    public bool CanFetchValidCustomLocation()
    {
        _prevLocation = GeoCoordinates.Null;
        var place = CustomLocationHelper.LastCustomLocation;
        s_log.Info(() => $"Fetched custom location lon: {place.Longitude}, lat: {place.Latitude}");
        return true;
    }

    public void ReturnToCustomLocation()
    {
        SetSource(LocationSource.Custom);
        _prevLocation = GeoCoordinates.Null;
        var place = _customLocation = CustomLocationHelper.LastCustomLocation;
        Report(place);
        s_log.Info(() => $"Returning to custom location lon: {place.Longitude}, lat: {place.Latitude}");
    }

    public bool CanFetchValidDeviceLocation()
    {
        _prevLocation = GeoCoordinates.Null;
        if (_lastDeviceLocation == null)
        {
            _locationProvider.Update();
            _lastDeviceLocation = _locationProvider.GetLocation();
            if (_lastDeviceLocation is { } fix)
                _lastStatus = GetStatus(_locationProvider.GetStatus(), fix);
        }

        if (_lastDeviceLocation is not { } location)
            return ReportMissingLocation();

        s_log.Info(() => $"Fetched location lon: {location.longitude}, lat: {location.latitude}");
        return true;
    }

    public bool ReturnToDeviceLocation()
    {
        SetSource(LocationSource.Device);
        _prevLocation = GeoCoordinates.Null;
        if (_locationProvider.GetStatus() == LocationStatus.Stopped)
            _locationProvider.Start(UpdateIntervalMs, true, _debug);

        _locationProvider.Update();
        _lastDeviceLocation = _locationProvider.GetLocation();
        if (_lastDeviceLocation is not { } fix)
            return ReportMissingLocation();

        _lastStatus = GetStatus(_locationProvider.GetStatus(), fix);
        s_log.Info(() => $"Returning to location lon: {fix.longitude}, lat: {fix.latitude}");
        OnLocationChanged?.Invoke(_lastStatus, fix);
        ResetInterpolatedLocationTarget(fix.longitude, fix.latitude, fix.timestamp);
        OnInterpolatedLocationChanged?.Invoke(_lastStatus, ConvertToGeoCoordinates(fix));
        return true;
    }

    private static GeoCoordinates PositionOf(RallyFlagModel flag) => new GeoCoordinates(flag.Longitude, flag.Latitude).OnMap();

    private static bool ReportMissingLocation()
    {
        s_log.Error(() => "No valid device location was received. Cannot return player to previous location!");
        StoryManager.Instance.Event(GameEvent.OnUnableToFetchLocation, null);
        return false;
    }
}
