/*
 * Fills the sign of a player-built structure from its marker. UpdateTexts reads the marker as an
 * IPlayerStructure, so any other kind of marker fails at the cast, and passes plain values to
 * Show, which can also be called without a marker's data.
 */
namespace Ashmere.Map;

/// <summary>The sign over something that players built: how large it is, or how many are there.</summary>
public sealed class MapStructureMarkerHUD : MapMarkerHUD
{
    // Parts of the template.
    public UiText Label { get; set; } = null!;
    public UiText Level { get; set; } = null!;
    public SceneObject Threat { get; set; } = null!;
    public SceneObject Bike { get; set; } = null!;
    public SceneObject Lock { get; set; } = null!;

    public override void UpdateTexts()
    {
        base.UpdateTexts();
        var structure = (IPlayerStructure)Marker;
        Show(structure.Label, structure.Level, structure.IsInDanger, !structure.IsInDanger && Marker.IsInBikeDistance(), Marker.IsLocked());
    }

    public void Show(string label, string level, bool isInDanger = false, bool isInBikeDistance = false, bool isLocked = false)
    {
        Label.Text = label;
        Level.Text = level;
        // Switches the parent of the text, so whatever else sits under that parent disappears
        // along with an empty level.
        Level.Owner.Parent!.Active = level.Length > 0;
        (Label.Owner.Active, Lock.Active) = (label.Length > 0, isLocked);
        (Threat.Active, Bike.Active) = (isInDanger && !isLocked, isInBikeDistance && !isLocked);
    }
}
