namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>Faces and colours to choose from, below what they make together.</summary>
internal static class AvatarPanel
{
    private const float SheetTop = 776, Cell = 152;

    private static readonly Color s_light = Color.Hex("#FFF3DC"), s_ground = Color.Hex("#D9D3BE"), s_edge = Color.Hex("#B9A883").WithAlpha(0.5f);

    public static UiNode Create(out PlayerProfileEditAvatarPanel panel)
    {
        panel = new PlayerProfileEditAvatarPanel();
        var node = new UiNode("AvatarPanel")
        {
            new UiHitArea(),
            new UiNode("Ground") { new UiShape { TakesInput = false }.Out(out var ground) }.Fill().Beyond(),
            Shape(s_light.WithAlpha(0.12f), 540).Size(1080, 1080).Anchor(At.Top, At.Middle, 0, -420),
            Shape(s_light.WithAlpha(0.18f), 400).Size(800, 800).Anchor(At.Top, At.Middle, 0, -420),
            Shape(s_light.WithAlpha(0.86f), 290).Size(580, 580).Anchor(At.Top, At.Middle, 0, -420),
            Hills.Create(Hills.Low, Colors.Ink.WithAlpha(0.12f), 1380),
            // Beside the sheet in a wide window, where so much of one colour would glare.
            Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink.WithAlpha(0.7f)).Fill(0, SheetTop, 0, 0).Beyond(),
            new UiNode("Face") { new UiImage { TakesInput = false }.Out(out var face) }.Size(760, 760).Anchor(At.Top, At.Top, 0, -60),
            Shrinking(Text("", Lettering.Display with { Size = 88 }), 40).Size(800, 100).Anchor(At.UpperLeft, 44, -44).Out(out UiText name),
            IconButton(Icons.Close).Named("TakeBackButton").Does(panel.Close).Anchor(At.UpperRight, -44, -40),
            new UiNode("Choices")
            {
                SheetGround(),
                Scroll(new UiNode("Faces")
                {
                    new UiGrid { Columns = 6, CellSize = new(Cell), Spacing = 17, Padding = new Padding(PageMargin, 36, PageMargin, 20) }
                }.Out(out var faces)).Fill(0, 0, 0, 434),
                new UiNode("Colors") { new UiGrid { Columns = 6, CellSize = new(Cell, 84), Spacing = 15, Padding = new Padding(PageMargin, 0, PageMargin, 0) } }
                    .Bottom(190, 228).Out(out var colors),
                PopupDesign.Localized(Button("", large: true), "PlayerSettings.Apply").Named("ApplyButton").Does(panel.OnApplyChangesClicked).Bottom(128, 72, PageMargin),
            }.Fill(0, SheetTop, 0, 0),
        }.Fill();
        (panel.PortraitTemplate, panel.PortraitContainer) = (Choice(new Corners(60, 22), isFace: true), faces);
        (panel.ColorTemplate, panel.ColorContainer) = (Choice(new Corners(34, 14), isFace: false), colors);
        (panel.Preview, panel.NameLabel) = (face.Owner.Add(new PlayerPortrait { Portrait = face, BackgroundToColor = ground }), name);
        (panel.InkOnLight, panel.InkOnDark) = (Colors.Ink, Colors.Bone);
        node.Add(new UiNode("Templates") { panel.PortraitTemplate.Owner, panel.ColorTemplate.Owner }.Hidden());
        node.Add(panel);
        node.Active = false;
        return node;
    }

    private static PortraitSettingsItem Choice(Corners corners, bool isFace)
    {
        var item = new PortraitSettingsItem();
        var cell = new UiNode(isFace ? "FaceChoice" : "ColorChoice")
        {
            new UiNode("Ground") { new UiShape { Corners = corners, Color = s_ground, Border = isFace ? 0 : 3, BorderColor = s_edge }.Out(out var ground) }.Fill(),
            new UiButton { Clicked = { item.OnClick } },
            new UiNode("Portrait") { new UiImage { Corners = corners, TakesInput = false }.Out(out var face) }.Fill().Out(out var portrait),
            new UiNode("Selected")
            {
                new UiShape { Color = Color.Clear, Corners = corners, Ring = 8, RingColor = Colors.Ink, TakesInput = false },
            }.Fill(-6).Out(out var selected),
            new UiNode("Locked")
            {
                new UiShape { Color = Colors.Sand.WithAlpha(0.72f), Corners = corners, TakesInput = false },
                new UiNode("Lock")
                {
                    new UiShape { Color = Colors.Ink, Corners = new Corners(22, 0, 22, 0), TakesInput = false },
                    Icon(Icons.Lock, 34, Colors.Bone).Anchor(At.Middle)
                }.Size(54, 54).Anchor(At.LowerRight),
            }.Fill().Out(out var locked),
        };
        (item.PortraitIconImage, item.Portrait, item.Selected, item.Locked) = (face, portrait, selected, locked);
        if (!isFace)
            selected.Add(Tick());
        // Faces stand on a ground of their own.
        item.Background = isFace ? null : ground;
        cell.Add(item);
        return item;
    }
}
