namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using static Ashmere.Content.Kit;

/// <summary>A street sign over the player's own town.</summary>
public sealed class WelcomeToRealWorldPopupDesign : PopupDesign<WelcomeToRealWorldPopup>
{
    private static readonly Color s_plate = Color.Hex("#1D5F5B");

    protected override WelcomeToRealWorldPopup Design(UiNode canvas)
    {
        var page = new UiNode("Page")
        {
            new UiGroup().Out(out var group),
            new FadeController { CanvasGroup = group }.Out(out var fade),
            ViewModel(out WelcomeRealWorldViewModel vm).Out(out var controller),
            new UiHitArea(),
            Town(),
            Localized(Text("", Lettering.Result, Colors.Bone, At.Middle), "FTUE.RealLocationPopUp.Title").Top(160, 140, 44),
        }.Fill();
        // In capitals, as on the map.
        var name = Text("", Lettering.Result with { Font = Fonts.Title(700), Size = 118, Spacing = 0.05f, LineHeight = 0.9f }, Colors.Bone, At.Middle, wrap: true)
            .Bind(() => vm.NearestLocation, (UiText sign, string street) => sign.Text = street.ToUpperInvariant()).BindActive(() => vm.IsKnown);
        name.Get<UiText>()!.MinFontSize = 60;
        var plate = new UiNode("Plate")
        {
            new UiShape { Color = s_plate, Corners = new Corners(36, 24), Shadow = new Shadow(14, 0, Color.Hex("#14211F")), TakesInput = false },
            new UiNode("Line") { new UiShape { Color = Color.Clear, Corners = new Corners(26, 16), Border = 8, BorderColor = Colors.Bone, TakesInput = false } }.Fill(12),
            name.Fill(50, 26, 50, 26),
            Waiting().Anchor(At.Middle).BindActive(() => vm.IsKnown, negate: true),
        }.Size(840, 260).Anchor(At.Top, 0, -530);
        foreach (var corner in (ReadOnlySpan<Vector2>)[At.UpperLeft, At.UpperRight, At.LowerLeft, At.LowerRight])
            plate.Add(Shape(Color.Hex("#E6DAC0"), 9).Size(18, 18).Anchor(corner, (corner.X < 0.5f ? 1 : -1) * 26, (corner.Y < 0.5f ? 1 : -1) * 26));
        page.Add(plate);
        canvas.Add(page);
        return new WelcomeToRealWorldPopup { SortOnTopDepth = true, Controller = controller, FadeController = fade };
    }

    protected override void Preview(WelcomeToRealWorldPopup popup)
    {
        var game = PreviewGame.Current;
        popup.Initialize(null!);
        popup.FetchLocationName();
    }

    /// <summary>The player on a hill, and the town below.</summary>
    private static UiNode Town()
    {
        var time = Daylight.Dusk;
        var stage = ChapterStages.Stage("OwnTown", 3);
        var city = stage.AddChild(City.Build(time, Vector2.Zero));
        city.Transform.LocalPosition = new(2, -34, 34);
        // The town goes on up to the hills.
        ChapterStages.Show(stage, ChapterStages.Hills("#E08F68", "#D3856A", "#C77A66"), "Hills");
        stage.Find("Hills")!.Transform.LocalScale = new Vector3(6, 3.2f, 5);
        var hill = ChapterStages.Hill(Color.Lerp(time.Ground, time.Park, 0.6f));
        // The post stands a little askew, the plate doesn't.
        hill.Limb(new(0.03f, -0.3f, 0.1f), new(0, 3.5f, 0.1f), 0.07f, 0.06f, Inks.Gun, 8).Ball(new(0, 3.53f, 0.1f), 0.09f, Inks.Gun, 7, 5);
        ChapterStages.Show(stage, hill, "Hill");
        ChapterStages.AddPerson(stage, Cast.Walker(Heroes.Player), new(-0.75f, -0.06f, -0.5f), 14, static (body, _, _) =>
        {
            body.Hips(new(0.02f, -0.015f, 0), yaw: 4, roll: -2);
            body.Turn(Bone.Spine, -3, 2, 1);
            body.Turn(Bone.Chest, -5, 4, 1);
            body.Turn(Bone.Head, -24, 12, -4);
            body.Foot(0, new(0.07f, 0, 0.04f), yaw: 16);
            body.Foot(3, new(-0.06f, 0, -0.02f), yaw: -18);
            body.Hand(0, new(0.25f, 1.02f, 0.08f), Angles.ToRotation(0, -70));
            body.Hand(3, new(-0.24f, 0.92f, 0.06f), Angles.ToRotation(-8, 0));
        });
        // The evening has come further up in the sky than down in the streets.
        var light = time.Light with { ToSun = new(-0.55f, 0.45f, -0.5f), SkyUpper = time.Light.SkyTop, SkyLower = Color.Hex("#B4706A"), SkyStops = new(0.42f, 0.7f) };
        var film = Filmed.Outdoors(stage, light, new(0, 1.62f, -6.9f), -3.3f, 44, new(0.0536f, 0.569f), 0.161f, 0.428f, far: 1600);
        // The air is that of the map, on which this opens.
        stage.Find("Camera")!.Get<Camera>()!.Fog = true;
        return film;
    }
}
