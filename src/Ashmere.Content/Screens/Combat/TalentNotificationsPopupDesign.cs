namespace Ashmere.Content.Screens;

using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

public sealed class TalentNotificationsPopupDesign : PopupDesign<TalentNotificationsPopup>
{
    private const string Exit = "PerkScreenEffectExit";

    private static readonly AnimatorController s_perk = new()
    {
        Rig = Rig.Self,
        Parameters = [new("beginExit", AnimatorParameterKind.Trigger)],
        Layers =
        [
            new AnimatorLayer("Base",
                new AnimatorState("Enter", new Clip("Enter", 0.4f, (pose, time, _) => pose[0].Alpha = Motion.OutCubic(time)))
                {
                    Transitions = [new(Exit, "beginExit") { Seconds = 0 }]
                },
                new AnimatorState(Exit, new Clip(Exit, 0.5f, (pose, time, _) => pose[0].Alpha = 1 - time))),
        ],
    };

    protected override TalentNotificationsPopup Design(UiNode canvas)
    {
        var own = canvas.Get<Canvas>()!;
        own.Camera!.Enabled = false;
        // Stays below the display of the fight, whose buttons stay in reach: the popup doesn't list it.
        canvas.Parent!.AddChild(new UiNode("PerksCanvas")
        {
            new Canvas { Mode = CanvasMode.Camera, SortingOrder = 1, TakesInput = false }, new FindPopupCamera { CameraMask = Layer },
            new UiNode("Perks").Fill().Beyond().Out(out var perks),
        });
        canvas.Add(new UiNode("Rows") { new UiGroup().Out(out var look) }.Fill().Out(out var rows));
        canvas.Add(new UiNode("Edges") { Edge("Left", At.UpperLeft).Out(out var left), Edge("Right", At.UpperRight).Out(out var right) }.Fill().Beyond());
        return new TalentNotificationsPopup
        {
            CanvasDefs = [new() { Canvas = own, CameraHint = Layer }],
            ScreenEffectRoot = perks, TalentListRoot = rows, TalentListLook = look, LeftEdgeRoot = left, RightEdgeRoot = right, TalentNotificationPrefab = Notification(),
            TalentNotificationRowPrefab = Row(12).Anchor(At.Middle, At.Bottom).Fit().With(new TargetFollower()), PerkScreenEffectPrefab = Perk(),
        };
    }

    protected override void Preview(TalentNotificationsPopup popup)
    {
        popup.Initialize(PreviewGame.Current.Player.Player);
        if (popup.LeftEdgeRoot.Transform.ChildCount > 0)
            return;
        foreach ((var edge, var talent, var isEnemy) in ((SceneObject, string, bool)[])
            [(popup.LeftEdgeRoot, "HeadShot", false), (popup.RightEdgeRoot, "CriticalShot", false), (popup.RightEdgeRoot, "StunResist", true)])
        {
            var note = World.Current.Copy(popup.TalentNotificationPrefab, edge.Transform).Get<TalentNotification>()!;
            note.SetIcon(talent, 132, isEnemy);
            note.Show(Model.TalentViewAnim.Left);
        }

        World.Current.Copy(popup.PerkScreenEffectPrefab, popup.ScreenEffectRoot.Transform).Get<PerkScreenEffect>()!.Init("SoleSurvivor");
    }

    private static UiNode Edge(string name, System.Numerics.Vector2 side) =>
        new UiNode(name) { new UiColumn { Spacing = 16, Align = side } }.Size(140, 900).Anchor(side, side.X == 0 ? HudMargin : -HudMargin, -404);

    private static SceneObject Notification()
    {
        var stone = new UiNode("Stone")
        {
            new UiGroup(),
            new UiShape { Color = Colors.Lantern, Corners = new Corners(46, 18), Border = 6, BorderColor = Colors.Ink, TakesInput = false }.Out(out var ground),
            new UiNode("Sign") { new UiImage { Color = Colors.Ink, TakesInput = false }.Out(out var sign) }.Fill(18),
        }.Fill();
        var clips = new ClipPlayer
        {
            Clips =
            [
                In("AppearFadeIn", 1, 0), In("AppearPop", 0.3f, 0), In("AppearLeft", 1, -160), In("AppearRight", 1, 160),
                Out("DisappearFade", 1, 0), Out("DisappearPop", 0.3f, 0), Out("DisappearLeft", 1, -160), Out("DisappearRight", 1, 160),
            ],
        };
        stone.Add(clips);
        return new UiNode("TalentNotification") { stone }.Size(92, 104).With(new TalentNotification
        {
            IconImage = sign, Animation = clips, Ground = ground, OwnColor = Colors.Lantern, EnemyColor = Colors.Rot,
        });

        static Clip In(string name, float size, float aside) => new("Talent" + name, 0.25f, (pose, time, _) => Place(pose, Motion.OutBack(time), size, aside));
        static Clip Out(string name, float size, float aside) => new("Talent" + name, 0.25f, (pose, time, _) => Place(pose, 1 - time * time, size, aside));
    }

    private static void Place(Pose pose, float share, float size, float aside)
    {
        pose[0].Alpha = Math.Clamp(share, 0, 1);
        pose[0].Scale = new(float.Lerp(size, 1, share));
        pose[0].Position = new(aside * (1 - share), 0, 0);
    }

    private static SceneObject Perk()
    {
        var perk = new UiNode("Perk")
        {
            ViewModel(out PerkScreenEffectViewModel vm).Out(out var controller),
            new UiGroup(),
            new UiNode("Borders")
            {
                // Reaches so far beyond the screen that its own round corners stay out of sight, and only the arch inside shows.
                new UiNode("Smoulder") { new PerkFrame { Border = 257, Corners = new Corners(760, 297), TakesInput = false } }.Fill(-223),
                new UiNode("Line") { new UiShape { Color = Color.Clear, Border = 6, BorderColor = Colors.Lantern, Corners = new Corners(507, 44), TakesInput = false } }.Fill(30),
            }.Fill().Out(out var borders),
            new UiNode("Badge")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(0, 104), Border = 8, BorderColor = Colors.Lantern, TakesInput = false },
                Icon(Icons.Info, 220, Colors.Lantern).Anchor(At.Middle, 0, -10).BindImage(() => vm.Icon),
            }.Size(208, 272).Anchor(At.UpperRight, -28, 40),
        }.Fill();
        var animator = new Animator { Controller = s_perk };
        perk.Add(animator);
        return perk.With(new PerkScreenEffect { Controller = controller, Animator = animator, Borders = borders.Rect() });
    }
}
