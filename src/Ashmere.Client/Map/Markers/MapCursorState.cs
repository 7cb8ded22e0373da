namespace Ashmere.Map;

/// <summary>The marker that the player chose last. It outlives the map, so that he comes back from a fight to the same one.</summary>
public sealed class MapCursorState
{
    private MapMarkerType _selectionTarget;
    private CursorSelectionType _selectionType;
    private GeoCoordinates _geoPos;
    private string _markerId = "";

    /// <summary>As a whole it is shown with all that the player wants to know; made smaller, it only stays marked.</summary>
    public void Select(MapMarker marker) => (_selectionTarget, _geoPos, _markerId) = (marker.MarkerType, marker.GeoPosition, marker.MarkerId);

    public bool HasSelection() => _selectionTarget != MapMarkerType.None;

    public bool IsSelected(MapMarker marker) => HasSelection() && marker.MarkerId == _markerId;

    public string GetTargetId() => _markerId;

    public CursorSelectionType GetCursorState() => _selectionType;

    public MapMarkerType GetTargetType() => _selectionTarget;

    public GeoCoordinates GetGeoPos() => _geoPos;

    public bool IsMinimized() => _selectionType == CursorSelectionType.LastSelected;

    public bool IsMaximized() => _selectionType == CursorSelectionType.Selected;

    public void Maximize() => _selectionType = HasSelection() ? CursorSelectionType.Selected : CursorSelectionType.None;

    public void Minimize() => _selectionType = HasSelection() ? CursorSelectionType.LastSelected : CursorSelectionType.None;

    public void ClearSelection() => (_selectionTarget, _selectionType, _markerId) = (MapMarkerType.None, CursorSelectionType.None, "");

    public override string ToString() => HasSelection()
        ? $"Cursor: pointing at {_selectionTarget}, markerId: {_markerId} at location {_geoPos}" : "Cursor: no target";
}
