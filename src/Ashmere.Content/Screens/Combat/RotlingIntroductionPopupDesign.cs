namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;
using Ashmere.Test;
using static Ashmere.Content.Kit;

public sealed class RotlingIntroductionPopupDesign : PopupDesign<RotlingIntroductionPopup>
{
    private const string Start = "RotlingIntroductionStart", End = "RotlingIntroductionEnd";

    private static readonly Rig s_rig = new("Rays", "Sun", "Rotling", "Name", "Facts", "Weak", "Next", "HeadTurn");

    private static readonly AnimatorController s_course = new()
    {
        Rig = s_rig,
        Parameters =
        [
            new("isFirst", AnimatorParameterKind.Bool), new("isSpiked", AnimatorParameterKind.Bool), new("close", AnimatorParameterKind.Bool),
            new("refresh", AnimatorParameterKind.Trigger),
        ],
        Layers =
        [
            new AnimatorLayer("Base",
                new AnimatorState(Start, new Clip(Start, 0.9f, Come)
                {
                    Events =
                    [
                        new(0.02f, nameof(RotlingIntroductionPopup.OnRotlingPop)), new(0.22f, "set_OutlineWidth", 1f), new(0.3f, nameof(RotlingIntroductionPopup.OnTitlePop)),
                        new(0.5f, nameof(RotlingIntroductionPopup.OnTextSlide)), new(0.95f, nameof(RotlingIntroductionPopup.OnStartAnimationDone)),
                    ],
                }) { Transitions = [new(End, "close") { Seconds = 0 }] },
                new AnimatorState(End, new Clip(End, 0.3f, Go)) { Transitions = [new(Start, new AnimatorCondition("close", Comparison.IsOff)) { Seconds = 0 }] })
            {
                FromAny = [new(Start, "refresh") { Seconds = 0, Restarts = true }],
            },
        ],
    };

    private static readonly Color s_night = Color.Hex("#1C3B3E"), s_sun = Color.Hex("#FFC96B");

    protected override RotlingIntroductionPopup Design(UiNode canvas)
    {
        var stage = new SceneObject("Introduction") { Transform = { LocalPosition = new(4000, 0, -4000) } };
        var place = stage.AddChild(new SceneObject("Place"));
        var rotling = Filmed.Create(stage, new Shot(new(0.2f, 1.3f, 3.3f), new(0, 1.12f, 0), 27), Studio.Light);
        var content = new UiNode("Content") { ViewModel(out RotlingIntroductionView vm).Out(out var controller), new UiGroup().Out(out var group) }.Fill();
        canvas.Add(content);
        content.Add(new UiNode("Ground") { new FadeEntrance(), new Colourless(), Shape(s_night.WithAlpha(0.86f)).Fill() }.Fill().Beyond());
        content.Add(Grouped(new UiNode { new UiImage { Sprite = ChestLight.DrawRays(), Color = Colors.Lantern.WithAlpha(0.1f), TakesInput = false } }, "Rays")
            .Size(6400, 6400).Anchor(At.Top, At.Middle, 0, -640));
        content.Add(Grouped(new UiNode
        {
            Shape(Colors.Lantern.WithAlpha(0.14f), 520).Size(1040, 1040).Anchor(At.Middle),
            Slice(210, 806), Slice(838, 900), Slice(936, 1070),
        }, "Sun").Size(1080, 1280).Anchor(At.Top));
        content.Add(Grouped(rotling, "Rotling").Size(1080, 1240).Anchor(At.Top, 0, -120));
        content.Add(Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink).Span(new(0, 0.34f), new(1, 0.52f)).Beyond());
        // They overlap, or a line would show between them.
        content.Add(Shape(Colors.Ink).Span(At.LowerLeft, new(1, 0.342f)).Beyond());

        var name = Text("", Lettering.Result, Colors.Bone, At.Middle).BindValue(() => vm.RotlingName);
        name.Get<UiText>()!.MinFontSize = 70;
        content.Add(Grouped(name, "Name").Top(140, 1232, 44));
        List<UiText> facts = [], weaknesses = [];
        List<UiImage> signs = [];
        // Facts may take a line more.
        content.Add(new UiNode("Words")
        {
            new UiColumn { Spacing = 46 },
            new UiNode("Facts") { new UiGroup(), new UiColumn { Spacing = 18 }, Fact(facts), Fact(facts), Fact(facts) },
            new UiNode("Weak") { new UiGroup(), new UiRow { Spacing = 40 }, Weakness(signs, weaknesses), Weakness(signs, weaknesses) }.Size(0, 146),
        }.Top(460, 1414, 74).Fit(width: false));
        content.Add(new UiNode("Next") { new UiGroup(), Icon(Icons.Down, 72, Colors.Lantern).Fill().BindActive(() => vm.CanGoOn) }.Size(72, 72).Anchor(At.LowerRight, -60, 64));
        // Over all of it: any tap goes on.
        content.Add(new UiNode("Touch") { new UiHitArea(), new UiButton(), new PressedBy { Keys = [Key.Enter, Key.Space, Key.Escape] } }.Fill().Beyond()
            .BindClick("Close").TestId(UIElements.RotlingIntroductionPopup.Action.Dismiss));

        SceneObject owner = canvas.Parent!, turn = owner.AddChild(new SceneObject("HeadTurn"));
        return new RotlingIntroductionPopup
        {
            // What hangs in the air of the halted fight would shine through.
            HideLayers = Layer, SortOnTopDepth = true, Controller = controller, Content = group,
            Animator = owner.Add(new Animator { Controller = s_course, Unscaled = true }), RotlingParent = place,
            AnimationRotationTarget = turn, BulletPointInfos = facts, WeakAgainstInfoTexts = weaknesses, WeakAgainstIcons = signs,
        };
    }

    protected override void Preview(RotlingIntroductionPopup popup)
    {
        popup.Init([RotlingType.Armored, RotlingType.Tank, RotlingType.Spiked], null);
    }

    private static void Come(Pose pose, float time, IAnimationValues values)
    {
        // The sun stays where several are introduced.
        var sun = values.GetBool("isFirst") ? Share(0, 0.25f) : 1;
        Show(pose, "Rays", sun, 0.8f);
        Show(pose, "Sun", sun, 0.7f);
        Show(pose, "Rotling", Share(0.05f, 0.25f), 0.82f);
        Show(pose, "Name", Share(0.28f, 0.4f), 1.4f);
        Show(pose, "Facts", Share(0.48f, 0.65f), 0.96f);
        Show(pose, "Weak", Share(0.62f, 0.78f), 0.9f);
        Show(pose, "Next", Share(0.88f, 1), 1);
        // Looks up, and then straight at whoever is there.
        var awake = Share(0.1f, 0.55f);
        pose[s_rig["HeadTurn"]].Rotation = Angles.ToRotation(24 * (1 - awake), -30 * (1 - awake), values.GetBool("isSpiked") ? 8 : -6);

        float Share(float from, float to) => Motion.OutCubic(Math.Clamp((time - from) / (to - from), 0, 1));
    }

    private static void Go(Pose pose, float time, IAnimationValues values)
    {
        foreach (var part in (ReadOnlySpan<string>)["Rays", "Sun", "Rotling", "Name", "Facts", "Weak", "Next"])
            Show(pose, part, 1 - time, 1.06f);
    }

    private static void Show(Pose pose, string part, float share, float sizeAtFirst)
    {
        ref var slot = ref pose[s_rig[part]];
        slot.Alpha = share;
        slot.Scale = new(float.Lerp(sizeAtFirst, 1, share));
    }

    private static UiNode Grouped(UiNode node, string name)
    {
        node.Add(new UiGroup());
        return node.Named(name);
    }

    /// <summary>A part of the half sun, between two heights from the top of the screen.</summary>
    private static UiNode Slice(float from, float to) =>
        new UiNode("Slice") { new UiMask(), Shape(s_sun, 430).Size(860, 860).Anchor(At.Top, 0, from - 210) }.Size(860, to - from).Anchor(At.Top, 0, -from);

    private static UiNode Fact(List<UiText> texts)
    {
        const float line = 55;
        // Beside the first line, however many there are.
        var sign = new UiNode("Sign") { Shape(Colors.Ember, new Corners(12, 4)).Size(24, 32).Anchor(At.Middle) }.Size(24, line);
        var row = Row(22, sign, Text("", Lettering.Body with { Size = 42, LineHeight = 1.3f }, Colors.Bone, wrap: true).Grow().Out(out UiText text));
        row.Get<UiRow>()!.Align = At.UpperLeft;
        texts.Add(text);
        return row;
    }

    private static UiNode Weakness(List<UiImage> signs, List<UiText> texts)
    {
        var row = new UiNode("Weakness")
        {
            new UiNode("Sign")
            {
                new UiShape { Color = Colors.Lantern, Corners = new Corners(64, 20), TakesInput = false },
                Icon(Icons.Grenade, 84, Colors.Ink).Anchor(At.Middle).Out(out UiImage sign)
            }
                .Size(128, 146).Anchor(At.Left),
            Localized(Text("", Lettering.Number, Colors.Mist), "Introduction.WeakAgainst").Span(new(0, 1), At.UpperRight, 154, 6, 0, -46),
            // Two lines, so that both of them are as large as each other, however long their words.
            Text("", Lettering.Title with { Size = 46, LineHeight = 1 }, Colors.Lantern, At.UpperLeft, wrap: true)
                .Span(new(0, 1), At.UpperRight, 154, 50, 0, -146).Out(out UiText text),
        }.Size(0, 146).Grow();
        signs.Add(sign);
        texts.Add(text);
        return row;
    }
}
