namespace Ashmere.Content;

using Ashmere.Content.Portraits;
using Ashmere.Content.Screens;
using Ashmere.StoryEngine;
using Ashmere.UX.MVI;
using Ashmere.UX.Mvi;
using Ashmere.UX.Popup;
using global::Assets.Ashmere.UX.Mvi;
using Korvane.Sdk.Core;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

/// <summary>The bindings that have no short form in <see cref="Bindings"/>, each beside its name, on values that change all the time.</summary>
public sealed class BindingsScene : DeveloperScene
{
    private static readonly Clip s_nod = new("Nod", 1, (pose, time, _) => pose[0].Rotation = Angles.ToRotation(0, 0, 25 * MathF.Sin(time * MathF.Tau)), loops: true);
    private static readonly Clip s_jump = new("Jump", 0.6f, (pose, time, _) => pose[0].Position = new Vector3(0, 30 * MathF.Sin(time * MathF.PI), 0));

    private static readonly AnimatorController s_course = new()
    {
        Rig = Rig.Self,
        Parameters = [new("jump", AnimatorParameterKind.Trigger), new(nameof(Sample.IsOn), AnimatorParameterKind.Bool)],
        Layers =
        [
            new AnimatorLayer("Base",
                new AnimatorState("Still") { Transitions = [new("Jump", "jump"), new("Nod", nameof(Sample.IsOn))] },
                new AnimatorState("Nod", s_nod) { Transitions = [new("Jump", "jump"), new("Still", new AnimatorCondition(nameof(Sample.IsOn), Comparison.IsOff))] },
                new AnimatorState("Jump", s_jump) { Transitions = [new("Still") { ExitTime = 1 }], Exited = AnimatorEventNotifier.Send("Landed") }),
        ],
    };

    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        Localization.Instance = new PackagedTexts();
        Sample vm = null!, sample = new();
        var page = new UiNode("Page")
        {
            new UiColumn { Padding = new Padding(SheetMargin, 60), Spacing = 16 },
            Example(new MviSlider { FieldName = nameof(Sample.Share) }, Slider(0).Size(420, 60)),
            Example(new MviScaler { FieldName = nameof(Sample.Size) }, Icon(Icons.Safehouse, 72)),
            Example(new MviNullableImage { FieldName = nameof(Sample.Sign) }, Icon(Icons.Check, 72)),
            Example(new MviRawImage { FieldName = nameof(Sample.Face) }, Picture(null).Size(110, 110), new MviRawImageUV { FieldName = nameof(Sample.Part) }),
            Rarity(),
            Uses(),
            Example(new MviInteractable { FieldName = nameof(Sample.IsOn) }, SmallButton("Now and then")),
            Example(new MviScroll { FieldName = nameof(Sample.Goal), ScrollOrientation = MviScroll.Orientation.Horizontal }, Faces()),
            Example(
                new MviScrollNormalized { FieldName = nameof(Sample.Share), Direction = MviScrollNormalized.ScrollDirection.Horizontal }, Faces(),
                new MviScrollEnabled { FieldName = nameof(Sample.IsOn), Direction = MviScrollEnabled.ScrollDirection.Horizontal }),
            Example(new MviLegacyAnimation { FieldName = nameof(Sample.Movement) }, Icon(Icons.Bait, 72).With(new ClipPlayer { Clips = [s_nod] })),
            Moved(),
            Example(
                new InstantiateMviBoundTemplate { FieldName = nameof(Sample.Sign), Template = Text("", Lettering.Number).Size(60, 60).BindValue(() => vm.Rarity) },
                new UiNode("Made").Size(60, 60)),
            Typed(),
            OnStage(sample),
        }.Fill();
        // A canvas of no popup is drawn by the popups' camera, too.
        world.Keep(PopupDesign.SharedCamera());
        world.ActiveScene.Add(new UiNode("Canvas")
        {
            new Canvas { Mode = CanvasMode.Camera }, new FindPopupCamera { CameraMask = Layers.Mask("UI") }, Shape(Colors.Bone).Fill().Beyond(), page
        });
        page.Add(new MviController()).Bind(sample);
    }

    private static UiNode Example(MviBindingBase binding, UiNode shown, params MviBindingBase[] others)
    {
        MviBindingBase[] all = [binding, .. others];
        foreach (var each in all)
            shown.Bind(each);
        return Line(string.Join(", ", all.Select(each => each.GetType().Name)), shown);
    }

    private static UiNode Line(string names, params ReadOnlySpan<SceneObject> shown) => Row(24, [Text(names, Lettering.Label, Colors.Ash, wrap: true).Size(420, 0), .. shown]);

    private static UiNode Rarity()
    {
        UiNode[] stars = [.. Enumerable.Range(0, 4).Select(_ => Icon(Icons.Gem, 44))];
        var row = Row(8, stars).Size(240, 72);
        return Example(new MviItemRarity { FieldName = nameof(Sample.Rarity), Stars = stars, Background = row.Add(new UiShape { Corners = 16 }) }, row);
    }

    private static UiNode Uses()
    {
        UsageIndicatorPoint[] points = [.. Enumerable.Range(0, Sample.MostUses).Select(_ => new UsageIndicatorPoint { DeactivateElement = Shape(Colors.Line, 14).Fill() })];
        var row = Row(12);
        foreach (var point in points)
            row.Add(new UiNode("Use") { new UiShape { Color = Colors.Mere, Corners = 14 }, point, point.DeactivateElement }.Size(28, 28));
        var config = row.Add(new UsageIndicatorConfig { Configs = [.. points] });
        // Nothing here is used once or twice alone.
        return Example(
            new MviUsageIndicator { FieldName = nameof(Sample.Uses), Configs = [.. Enumerable.Repeat(config, Sample.MostUses)] },
            new UiNode("Uses") { row.Fill() }.Size(200, 40));
    }

    private static UiNode Faces()
    {
        var row = Row(10);
        foreach (var hero in (string[])["Imre", "Tolvar", "Sereth", "Vossel", "Wrenna"])
            row.Add(Avatar(CardArt.Face(hero), 1, 96));
        return ScrollAcross(row).Size(420, 110);
    }

    /// <summary>It nods by the value, jumps when the game tells of a new chapter, and says when it has landed.</summary>
    private static UiNode Moved()
    {
        var said = Text("", Lettering.Body);
        var ear = new AnimatorEventReceiverProxy();
        ear.OnEventReceived.Listen(happening => said.Get<UiText>()!.Text = happening);
        var jumper = Icon(Icons.Rally, 72).With(new Animator { Controller = s_course }).With(ear)
            .With(new AnimationTriggerByEvent { Triggers = [new() { TriggerId = "jump", Delay = 0.2f, RelatedEvent = GameEvent.StoryChapterChanged }] });
        jumper.Bind(new MviAnimator { FieldName = nameof(Sample.IsOn) });
        var tap = SmallButton("Jump");
        tap.GetBelow<UiButton>(includeInactive: true)!.Clicked.Listen(StoryManager.Instance.NotifyListeners);
        return Line($"{nameof(MviAnimator)}, {nameof(AnimationTriggerByEvent)}, {nameof(AnimatorEventReceiverProxy)}", jumper, tap, said);
    }

    private static UiNode Typed()
    {
        Sample vm = null!;
        var input = Input("Write, and end with Enter").Grow();
        var field = input.Get<TextInput>()!;
        input.Bind(new MviInputFieldEdit { Action = nameof(Sample.Typed) }).Bind(new MviInputField { Action = nameof(Sample.Written) });
        input.Add(new InputFieldHTMLRemover { InputField = field });
        return Column(10, Line($"{nameof(MviInputFieldEdit)}, {nameof(MviInputField)}, {nameof(InputFieldHTMLRemover)}", input),
            Row(24, Text("", Lettering.Body).BindValue(() => vm.Typed), Text("", Lettering.Body, Colors.Mere).BindValue(() => vm.Written)));
    }

    /// <summary>Things in the world are bound as well.</summary>
    private static UiNode OnStage(Sample sample)
    {
        var stage = new SceneObject("Signpost") { Transform = { LocalPosition = new Vector3(0, -4200, 0) } };
        var post = new MeshBuilder();
        post.Limb(Vector3.Zero, new(0, 0.5f, 0), 0.06f, 0.05f, Inks.Wood, 7);
        stage.AddChild(post.ToObject("Post")).Bind(new MviGraphicMaterial { FieldName = nameof(Sample.Surface) });
        var board = stage.AddChild(SceneDesign.Node("Board", new PictureView())).Bind(new MviDownloadableMaterial { FieldName = nameof(Sample.Entry) });
        board.Transform.LocalPosition = new Vector3(0, 1, 0);
        stage.Add(new MviController()).Bind(sample);
        return Line(
            $"{nameof(MviGraphicMaterial)}, {nameof(MviDownloadableMaterial)}",
            Filmed.Create(stage, new Shot(new(0, 0.9f, -3), new(0, 0.8f, 0), 36), Studio.Light).Size(240, 300));
    }

    private sealed class Sample : ViewModelBase
    {
        public const int MostUses = 3;

        private static readonly Sprite s_sign = new(Icons.Check);

        private static readonly Material s_wet = new("Wet") { Cover = Inks.Mere.WithAlpha(0.6f) }, s_dry = new("Dry");

        private static float Time => (float)World.Current.Clock.Time;

        public float Share => 0.5f - 0.5f * MathF.Cos(Time);
        public float Goal => IsOn ? 1 : 0;
        public Vector3 Size => new(0.5f + 0.5f * Share);
        public bool IsOn => Time % 4 < 2;
        public int Rarity => (int)Time % 4;
        public UsageIndicatorData Uses => new((int)Time % (MostUses + 1), MostUses);
        public Sprite? Sign => IsOn ? s_sign : null;
        public Picture? Face { get; } = CardArt.Face("Wrenna");
        public Vector4 Part => new(0.25f * Share, 0.25f * Share, 1 - 0.5f * Share, 1 - 0.5f * Share);
        public string? Movement => IsOn ? s_nod.Name : null;
        public Material Surface => IsOn ? s_wet : s_dry;
        public SpriteData Entry { get; } = new() { Name = "Wrenna", IconTexture = CardArt.Face("Wrenna") };
        public string Typed { get; private set; } = "";
        public string Written { get; private set; } = "";

        public override void Event(string action, object? item, MviBindingBase? sender) =>
            (Typed, Written) = action == nameof(Typed) ? ((string)item!, Written) : (Typed, (string)item!);
    }
}
