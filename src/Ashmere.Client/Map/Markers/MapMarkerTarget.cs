namespace Ashmere.Map;

using Ashmere.UX;

/// <summary>The sign of a marker, for lessons to point at. The menu around the player lies over it.</summary>
public sealed class MapMarkerTarget : TrackableUIElement
{
    public override bool IsInSight => base.IsInSight && PopupManager.Instance?.GetFromCache<MapHUD>()?.ContextMenu is not { MenuState: ContextMenuState.Maximized };
}
