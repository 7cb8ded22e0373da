namespace Ashmere.Map;

/// <summary>The ring round the marker that the player chose: it turns while he reads about it, and shrinks when he has.</summary>
public sealed class MapCursor : SceneComponent
{
    private const float SelectedScale = 3.5f, LastSelectedScale = 2.5f, KeptAFrame = 0.7f, TurnAFrame = 0.2f, FramesPerSecond = 30;

    private CursorSelectionType _cursorState;
    private float _markerScale, _targetScale, _rotation;
    private Func<GeoCoordinates, Vector3>? _coordinatesToWorldSpace;
    private GeoCoordinates _place;

    /// <summary>The ring. Part of the scene.</summary>
    public SceneObject SelectionVisualization { get; set; } = null!;

    public void UseCoordinateTranslation(Func<GeoCoordinates, Vector3> coordinatesToWorldSpace) => _coordinatesToWorldSpace = coordinatesToWorldSpace;

    public void Refresh(MapCursorState cursor, bool instant)
    {
        _cursorState = cursor.GetCursorState();
        if (_cursorState == CursorSelectionType.None)
        {
            _targetScale = 0;
            if (instant)
            {
                _markerScale = 0;
                SelectionVisualization.Active = false;
            }

            return;
        }

        SelectionVisualization.Active = true;
        _place = cursor.GetGeoPos();
        _targetScale = _cursorState == CursorSelectionType.Selected ? SelectedScale : LastSelectedScale;
        if (instant)
            _markerScale = _targetScale;
        RefreshVisuals();
    }

    public void RefreshVisuals()
    {
        // The world's origin moves with the player.
        if (_coordinatesToWorldSpace != null)
            SelectionVisualization.Transform.Position = _coordinatesToWorldSpace(_place) with { Y = SelectionVisualization.Transform.Position.Y };
        SelectionVisualization.Transform.LocalRotation = Angles.ToRotation(0, _rotation);
        SelectionVisualization.Transform.LocalScale = new Vector3(_markerScale, 1, _markerScale);
    }

    protected override void OnFrame()
    {
        if (!SelectionVisualization.Active)
            return;
        var frames = World.Clock.Delta * FramesPerSecond;
        _markerScale = float.Lerp(_targetScale, _markerScale, MathF.Pow(KeptAFrame, frames));
        if (_cursorState == CursorSelectionType.Selected)
            _rotation += TurnAFrame * frames;
        RefreshVisuals();
    }

    protected override void OnDestroy() => _coordinatesToWorldSpace = null;
}
