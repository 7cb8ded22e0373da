/*
 * Supplies the backgrounds, colours and template from which player portraits are put together.
 * Create copies both lists into the holder under their text ids, and Template builds the node
 * whose PlayerPortrait knows the face and the shape to colour.
 */
namespace Ashmere.Content;

/// <summary>The grounds and inks behind players' faces. Players keep the ids: add at the end, and never take anything out.</summary>
public static class PortraitParts
{
    // Ember itself is the cap that every player starts with.
    private static readonly (string Id, Color Ink)[] s_inks =
    [
        ("Mere", Colors.Mere), ("Lantern", Colors.Lantern), ("Ember", Colors.EmberFoot), ("Moss", Colors.Moss), ("Shallows", Colors.Shallows), ("Rot", Colors.Rot),
        ("Heather", RarityColors.Of(2).Frame), ("Token", Colors.Token), ("Slate", Colors.Slate), ("Bone", Colors.Bone), ("Food", Colors.Food), ("Ink", Colors.Ink),
    ];

    /// <summary>
    /// An icon's name is also the id of its ground, so renaming the icon breaks portraits that keep
    /// the old one.
    /// </summary>
    private static readonly VectorIcon[] s_grounds =
    [
        new VectorIcon("Disc").Fill("M12 1a11 11 0 1 0 .01 0Z"),
        new VectorIcon("Sun").Fill("M12 1a11 11 0 1 0 .01 0ZM1 15.5h22v-1.6H1Zm1.5 3.4h19v-1.6h-19Z"),
        new VectorIcon("Tile").Fill("M5 1.5h14a3.5 3.5 0 0 1 3.5 3.5v14a3.5 3.5 0 0 1-3.5 3.5H5A3.5 3.5 0 0 1 1.5 19V5A3.5 3.5 0 0 1 5 1.5Z"),
    ];

    public static PortraitAssetHolder Create() => new()
    {
        PortraitTemplate = Template(),
        PortraitBackgrounds = [.. s_grounds.Select(icon => new PortraitBackground(icon.Name, icon))],
        PortraitColors = [.. s_inks.Select(ink => new PortraitColor(ink.Id, ink.Ink))],
    };

    /// <summary>
    /// The ground comes first, so that the face is drawn over it. Corners of 60 on a side of 120
    /// make both round; a new size needs new corners.
    /// </summary>
    private static SceneObject Template()
    {
        var portrait = new UiNode("Portrait")
        {
            new UiNode("Ground") { new UiShape { Corners = 60 }.Out(out var ground) }.Fill(),
            new UiNode("Face") { new UiImage { Corners = 60, KeepProportions = true }.Out(out var face) }.Fill(),
        }.Size(120, 120);
        return portrait.Add(new PlayerPortrait { Portrait = face, BackgroundToColor = ground }).Owner;
    }
}
