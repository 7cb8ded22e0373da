/*
 * Plays the arrival and the opening of a chest around the picture that ChestStage makes. Create
 * builds shadow, flash, chest, dust and sparks around a common ground height, foot, and returns
 * the ChestBehaviour to the caller. The component only watches it: each frame OnFrame reads
 * Arrival, IsThere and IsOpen, keeps two clocks since landing and opening, and derives each pose
 * from them. When those values go back, the show starts over.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>A chest drops out of the sky, lands in a cloud of dust, and throws light and sparks when it opens.</summary>
public sealed class ChestShow : UiComponent
{
    /// <summary>
    /// FootHeight is where the chest's foot lies in its picture, as a share of Size. Create anchors
    /// the picture there and OnFrame reckons its pivot from there, so both need the same value.
    /// </summary>
    private const float Height = 1500, Size = 720, FootHeight = 0.13f;

    /// <summary>When the chest touches the ground, and how it hops once more, as shares of the time that it has.</summary>
    private const float Landing = 0.55f, Hop = 0.06f;

    private const float Squash = 0.16f, SecondsOfSquash = 0.09f, SecondsOfFlash = 0.5f;

    private static readonly Color s_spark = Color.Hex("#FFF3C4"), s_dust = Color.Hex("#F3C9A2").WithAlpha(0.5f);

    /// <summary>
    /// In seconds. Each is held at 0 until its event has happened, and 0 means "not yet" to Fading
    /// and to the dust.
    /// </summary>
    private float _sinceLanding, _sinceOpening;

    public ChestBehaviour Chest { get; set; } = null!;
    public UiRect Picture { get; set; } = null!;
    public UiRect Shadow { get; set; } = null!;
    public UiShape Flash { get; set; } = null!;
    public SceneObject Dust { get; set; } = null!;

    /// <summary>What flies out of the open chest, and what goes on rising from it.</summary>
    public List<SceneObject> Sparks { get; set; } = [];

    public static UiNode Create(float foot, out ChestBehaviour chest)
    {
        var show = new UiNode("Chest")
        {
            Shape(Colors.Ink.WithAlpha(0.35f), 330).Size(660, 660).Anchor(At.Middle, 0, foot - 2).Out(out var shadow),
            new UiNode("Flash") { new UiShape { Corners = 400, TakesInput = false }.Out(out var flash) }.Size(800, 800).Anchor(At.Middle, 0, foot + 300),
            ChestStage.Create(out chest).Size(Size, Size).Anchor(At.Middle, new Vector2(0.5f, FootHeight), 0, foot - 6).Out(out var picture),
            new UiNode("Dust")
            {
                Puffs(-84).Anchor(At.Middle, -230, 0),
                Puffs(84).Anchor(At.Middle, 230, 0),
            }.Anchor(At.Middle, 0, foot).Hidden().Out(out var dust),
            new UiNode("Sparks")
            {
                new Flurry
                {
                    Colors = [Colors.Lantern, s_spark, Colors.Ember, s_spark], Count = 42, Spread = 42, MinSpeed = 900, MaxSpeed = 2600, Drag = 1.8f, Gravity = 1500,
                    MinSize = 16, MaxSize = 46, Seconds = 1.5f, Room = new(150, 20),
                },
            }.Anchor(At.Middle, 0, foot + 270).Hidden().Out(out var sparks),
            new UiNode("Lights")
            {
                new Flurry
                {
                    Colors = [s_spark, Colors.Lantern], Count = 16, Spread = 14, MinSpeed = 110, MaxSpeed = 260, Drag = 0.2f, MinSize = 9, MaxSize = 21, Seconds = 3.4f,
                    Loops = true, Room = new(190, 30),
                },
            }.Anchor(At.Middle, 0, foot + 260).Hidden().Out(out var lights),
        }.Fill();
        // Added once all nodes exist, as it needs each of them. Dust, sparks and lights begin
        // hidden, and OnFrame switches them on.
        show.Add(new ChestShow { Chest = chest, Picture = picture.Rect(), Shadow = shadow.Rect(), Flash = flash, Dust = dust, Sparks = [sparks, lights] });
        return show;
    }

    protected override void OnFrame()
    {
        float delta = World.Clock.UnscaledDelta, arrival = Chest.Arrival;
        // Falls back to 0 as soon as Arrival is below Landing again, so a second chest gets its
        // own dust and squash.
        _sinceLanding = arrival < Landing ? 0 : _sinceLanding + delta;
        _sinceOpening = Chest.IsOpen ? _sinceOpening + delta : 0;
        Shadow.Owner.Active = Chest.IsThere;
        Dust.Active = Chest.IsThere && _sinceLanding > 0;
        Sparks.ForEach(spark => spark.Active = Chest.IsOpen);

        // 1 at the start of the fall, 0 on the ground.
        var height = HeightAt(arrival);
        // Heavy things give way when they land, and when their lid flies up.
        var pressed = Squash * (Fading(_sinceLanding) + 0.7f * Fading(_sinceOpening));
        // Wider while lower, as if the volume stayed. Right after landing pressed is near 0.16,
        // which gives about 1.1 in width and 0.84 in height.
        Picture.LocalScale = new Vector3(1 + 0.6f * pressed, 1 - pressed, 1);
        // Lifts the chest by moving its pivot below it: at height 1 the pivot is 0.13 - 1500 /
        // 720, about -1.95, and the picture hangs 1500 above the ground. At height 0 the pivot is
        // the foot, so the squash leaves the foot where it stands.
        Picture.Pivot = new Vector2(0.5f, FootHeight - height * Height / Size);
        // The shadow is 0.4 of its size while the chest is highest and full when it stands; 0.28
        // flattens it onto the ground.
        var shadow = 1 - 0.6f * MathF.Min(height, 1);
        Shadow.LocalScale = new Vector3(shadow, 0.28f * shadow, 1);
        // A share of 1 is the end of the flash, with alpha 0, so a shut chest shows none.
        ShowFlash(Chest.IsOpen ? MathF.Min(_sinceOpening / SecondsOfFlash, 1) : 1);
    }

    /// <summary>As a share of the height that it falls from.</summary>
    private static float HeightAt(float arrival)
    {
        // Falls faster and faster: halfway to the landing, at 0.275, the chest is still at 0.75 of
        // its height.
        if (arrival < Landing)
            return 1 - arrival * arrival / (Landing * Landing);
        // Runs from -1 at the landing to 1 at the end, so the hop is a parabola that is 0 at both
        // ends and joins the fall without a jump. Its top, at 0.775, is 0.06 * 1500 = 90 high.
        var hop = 2 * (arrival - Landing) / (1 - Landing) - 1;
        return Hop * (1 - hop * hop);
    }

    /// <summary>
    /// Without the test for 0, the chest would be fully squashed before it lands, since Exp(0) is
    /// 1. After 0.09 seconds about 37 percent is left.
    /// </summary>
    private static float Fading(float time) => time > 0 ? MathF.Exp(-time / SecondsOfSquash) : 0;

    private static UiNode Puffs(float heading) => new("Puffs")
    {
        new Flurry
        {
            Colors = [s_dust], Count = 9, Heading = heading, Spread = 16, MinSpeed = 300, MaxSpeed = 900, Drag = 4, MinSize = 36, MaxSize = 90, Growth = 0.9f,
            Seconds = 0.6f
        },
    };

    private void ShowFlash(float share)
    {
        // Grows from 0.4 to 2.3, quickly at first, while the light fades with the square of what
        // remains.
        var size = 0.4f + 1.9f * Motion.OutQuad(share);
        Flash.Transform.LocalScale = new Vector3(size, size, 1);
        Flash.Color = s_spark.WithAlpha(0.85f * (1 - share) * (1 - share));
    }
}
