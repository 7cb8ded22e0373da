/*
 * Builds the node trees for signs over map markers: Mission, Structure and the world-space Reach.
 * The first two pair a fixed layout with a HUD component, and the parts collected while the tree
 * is built are handed to that HUD. Both share the stone's measures and the Disc helper, so a
 * change to Width, Height or Tip moves both. Reach has no HUD and gets its size by scale instead.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Map;
using static Ashmere.Content.Kit;

/// <summary>The signs over the map's markers. Their tip is where the marker's height ends.</summary>
public static class MarkerSigns
{
    /// <summary>
    /// A sign is Width by Height + Tip, 88 by 120, with the stone raised by Tip so that 16 units
    /// are left under it for the pointer.
    /// </summary>
    private const float Width = 88, Height = 104, Foot = 24, Tip = 16;

    /// <summary>In metres.</summary>
    private const float ReachSize = 9;

    public static SceneObject Mission()
    {
        // Face and frame come straight out of the initializer below, the others are fetched with
        // Get once their nodes exist. All must be set before the HUD's initializer reads them,
        // since null! only quiets the compiler.
        UiImage icon = null!, badgeIcon = null!;
        UiText level = null!, cooldown = null!, distance = null!;
        UiShape face = null!, frame = null!;
        // The spread turns the query into an array at once, so the row shows the same four shapes
        // that the HUD receives. Left as a lazy query, each reading would make new ones.
        SceneObject[] pips = [.. Enumerable.Range(0, 4).Select(_ => Shape(Colors.Bone, new Corners(7, 2)).Size(13, 17))];
        var foot = Row(6, pips);
        foot.Get<UiRow>()!.Align = At.Middle;
        // The face lies 6 inside the stone, and its corners follow: 44 - 6 = 38 and 18 - 6 = 12.
        // Only the 44 comes from Width, so another Width needs the 38 changed by hand. The reward
        // badge and the lock keep the upper right corner that Disc gives them; the warning is
        // anchored anew at the upper left.
        var stone = new UiNode("Stone")
        {
            Pointer(30).Anchor(At.Bottom, At.Middle, 0, 4),
            Shape(Colors.Ink, new Corners(Width / 2, 18), shadow: LargeShadow).Fill(),
            foot.Bottom(Foot, 6),
            new UiNode("Face")
            {
                new UiShape { Corners = new Corners(38, 12) }.Out(out face),
                new UiColumn { Align = At.Middle, Stretch = false },
                new UiNode("Frame") { new UiShape { Color = Color.Clear, Border = 9, Corners = new Corners(38, 12) }.Out(out frame) }.Fill().Free(),
                Icon(Icons.Encounter, 40).Out(out var picture),
                Text("", Lettering.Number with { Font = Fonts.Title(800), Size = 34, LineHeight = 0.9f }, align: At.Middle).Out(out var number),
            }.Fill(6),
            Disc(Colors.Bone, Icon(Icons.Cards, 28).Out(out var reward)).Out(out var badge),
            Locked().Out(out var locked),
            Disc(Colors.Rot, Text("!", Lettering.Number with { Font = Fonts.Title(800), Size = 36 }, Colors.White, At.Middle))
                .Anchor(At.UpperLeft, At.UpperLeft, -30, 20).Out(out var warning),
        }.Size(Width, Height).Anchor(At.Bottom, 0, Tip);
        // Width 0 is only a start: the SizeFitter takes it from the row's contents, so the plate
        // suits whichever of the mark, the words and the time are shown.
        var rest = new UiNode("Rest")
        {
            new UiShape { Color = Colors.Ink.WithAlpha(0.9f), Corners = new Corners(22, 10) },
            new SizeFitter { Width = true },
            new UiRow { Spacing = 8, Padding = new Padding(16, 0, 16, 0), Align = At.Middle },
            Icon(Icons.Check, 30, Colors.Shallows).Out(out var cleared),
            PopupDesign.Localized(Text("", Lettering.Label, Colors.Shallows), "Map.BackIn").Out(out var returns),
            Text("", Lettering.Label, Colors.Bone).Out(out var time),
        }.Size(0, 52).Anchor(At.Bottom);
        (icon, badgeIcon, level, cooldown) = (picture.Get<UiImage>()!, reward.Get<UiImage>()!, number.Get<UiText>()!, time.Get<UiText>()!);
        var sign = new UiNode("Sign") { new MapMarkerTarget(), stone, rest }.Size(Width, Height + Tip).Anchor(At.Bottom);
        var way = TextOverWorld("", Lettering.Label, align: At.Middle).Size(200, 40).Anchor(At.Bottom, At.Top).Out(out var far);
        distance = far.Get<UiText>()!;
        var invitation = new UiNode("Invitation")
        {
            new UiShape { Color = Colors.Lantern, Corners = new Corners(22, 10), Border = 4, BorderColor = Colors.Ink },
            new SizeFitter { Width = true },
            new UiRow { Padding = new Padding(20, 0, 20, 0), Align = At.Middle },
            new Pulse(),
            PopupDesign.Localized(Text("", Lettering.Number with { Font = Fonts.Title(800), Size = 36 }), "Map.TapSign"),
        }.Size(0, 54).Anchor(At.Bottom, At.Top, 0, -4).Hidden();
        var group = new UiGroup { TakesInput = false };
        // Without size of its own, so whichever edge the children are anchored to, it is the same
        // point.
        var missionSign = new UiNode("MissionSign")
        {
            group,
            sign,
            way,
            invitation,
            new MapMissionMarkerHUD
            {
                Group = group,
                Sign = sign,
                Distance = distance,
                Stone = stone,
                Face = face,
                Frame = frame,
                Icon = icon,
                Level = level,
                Pips = pips,
                Foot = foot,
                Lock = locked,
                Warning = warning,
                Badge = badge,
                BadgeIcon = badgeIcon,
                Rest = rest,
                Cooldown = cooldown,
                ClearedMark = cleared,
                ReturnMark = returns,
                Invitation = invitation,
            }.Out(out var hud),
        }.Size(0, 0);
        // Without a debug menu the notes are not built and DebugText is left unset here.
        if (DebugMenuHelper.HasMenu)
            missionSign.Add(Notes(hud));
        return missionSign;
    }

    /// <summary>Over what players built: its colour is that of its kind.</summary>
    public static SceneObject Structure(VectorIcon icon, Color color)
    {
        // Unlike the mission's, the icon and face colour are fixed here and not handed to the HUD.
        // The label starts at size 34 and may shrink to 24 within 88 - 26 = 62 units, which fits
        // the 76 wide face. Threat, bike and lock share Disc's upper right corner, while the level
        // goes to the upper left.
        var sign = new UiNode("Sign")
        {
            new MapMarkerTarget(),
            new UiNode("Stone")
            {
                Pointer(30).Anchor(At.Bottom, At.Middle, 0, 4),
                Shape(Colors.Ink, new Corners(Width / 2, 18), shadow: LargeShadow).Fill(),
                new UiNode("Face")
                {
                    new UiShape { Color = color, Corners = new Corners(38, 12) },
                    new UiColumn { Align = At.Middle, Stretch = false },
                    Icon(icon, 40),
                    Text("", Lettering.Number with { Font = Fonts.Title(800), Size = 34, LineHeight = 0.9f }, align: At.Middle).MinSize(0, 32).Out(out UiText label),
                }.Fill(6),
                Disc(Colors.Bone, Text("", Lettering.Number with { Font = Fonts.Title(800), Size = 28 }, align: At.Middle).Out(out UiText level))
                    .Anchor(At.UpperLeft, At.UpperLeft, -22, 12),
                Disc(Colors.Rot, Icon(Icons.Timer, 28, Colors.White)).Out(out var threat),
                Disc(Colors.Bone, Icon(Icons.Bike, 28)).Out(out var bike),
                Locked().Out(out var locked),
            }.Size(Width, Height).Anchor(At.Bottom, 0, Tip),
        }.Size(Width, Height + Tip).Anchor(At.Bottom);
        (label.MinFontSize, label.Owner.Rect().Width) = (24, Width - 26);
        var group = new UiGroup { TakesInput = false };
        return new UiNode("StructureSign")
        {
            group,
            sign,
            TextOverWorld("", Lettering.Label, align: At.Middle).Size(200, 40).Anchor(At.Bottom, At.Top).Out(out UiText distance),
            new MapStructureMarkerHUD { Group = group, Sign = sign, Distance = distance, Label = label, Level = level, Threat = threat, Bike = bike, Lock = locked },
        }.Size(0, 0);
    }

    /// <summary>Hangs at the corner of whatever opens later.</summary>
    public static UiNode Locked(Color? color = null) => Disc(Colors.Ink, Icon(Icons.Lock, 28, color ?? Colors.Lantern));

    /// <summary>Stands in the world, seen by the map's camera.</summary>
    public static SceneObject Reach(VectorIcon icon)
    {
        var sign = new UiNode("Reach")
        {
            new Canvas { Mode = CanvasMode.World, TakesInput = false },
            new UiNode("Disc") { new UiShape { Color = Colors.Lantern, Corners = 40, Border = 5, BorderColor = Colors.Ink }, Icon(icon, 50).Anchor(At.Middle) }
                .Size(80, 80).Anchor(At.Bottom),
        }.Size(0, 0);
        // The disc is drawn 80 units wide, and 9 / 80 = 0.1125 metres to a unit makes it 9 metres
        // across.
        sign.Rect().LocalScale = new Vector3(ReachSize / 80);
        return sign;
    }

    /// <summary>What developers want to know of a mission.</summary>
    private static UiNode Notes(MapMissionMarkerHUD hud)
    {
        var notes = new UiNode("DebugText")
        {
            new UiShape { Color = Colors.Plate, Corners = 10 },
            new UiColumn { Padding = 10 },
            Text("", Lettering.Small with { Size = 20 }, Colors.Bone).Out(out UiText text),
        }.Fit().Anchor(At.Bottom, At.Top, 0, 0).Hidden();
        // Set after construction, since the HUD exists before its notes do.
        hud.DebugText = text;
        return notes;
    }

    /// <summary>
    /// A corner of 25 on a side of 50 makes the square a circle. Callers may anchor the result
    /// again to move it from the upper right corner.
    /// </summary>
    private static UiNode Disc(Color color, SceneObject icon) => new UiNode("Disc")
    {
        new UiShape { Color = color, Corners = 25, Border = 4, BorderColor = Colors.Ink },
        icon.Anchor(At.Middle),
    }.Size(50, 50).Anchor(At.UpperRight, At.UpperRight, 22, 12);
}
