/*
 * Draws one square of the quest board from a QuestTaskLook. Create builds the nodes and hands the
 * parts that change to the component. Show applies a look at once or, when the face changes on a
 * square at work, keeps it in _next and starts a turn; OnFrame then applies it half way, when the
 * square is at its narrowest. Apply is the one place that turns a look into colours, pictures and
 * texts. Dim only touches opacity, so it can be called at any time between looks.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>A square of the guild's board. It turns round when it has something else to tell, and breathes while a reward waits.</summary>
public sealed class BoardStone : SceneComponent
{
    /// <summary>
    /// A step is a square and its gap: 206 across, 208 down. The beams, the ring and the list of
    /// contributors are placed by the same steps, so a change here moves them too.
    /// </summary>
    public const float Width = 194, Height = 196, Gap = 12, StepX = Width + Gap, StepY = Height + Gap;

    private const float Breath = 2, BreathDepth = 0.025f, BarInset = 14;

    private static readonly Corners s_corners = new(74, 18);
    private static readonly Shadow s_glow = new(0, 44, Colors.Lantern.WithAlpha(0.5f));
    private static readonly Color s_done = Color.Hex("#3E9C95"), s_dark = Color.Hex("#1E302D"), s_edge = Color.Hex("#49635B"), s_inShade = new(0.5f, 0.5f, 0.5f);

    private readonly Move _turn = new(1);
    /// <summary>
    /// The look on the square, and the one that waits for the middle of a turn. The second is null
    /// when nothing waits.
    /// </summary>
    private QuestTaskLook? _shown, _next;

    public UiShape Ground { get; set; } = null!;
    public UiShape Frame { get; set; } = null!;
    public SceneObject Sun { get; set; } = null!;
    public UiImage Picture { get; set; } = null!;
    public UiImage Sign { get; set; } = null!;
    public UiText Number { get; set; } = null!;
    public SceneObject Count { get; set; } = null!;
    public UiText Done { get; set; } = null!;
    public UiText Asked { get; set; } = null!;
    public SceneObject Progress { get; set; } = null!;
    public UiRect Share { get; set; } = null!;
    public UiRect OwnShare { get; set; } = null!;
    public SceneObject Reward { get; set; } = null!;
    public UiImage RewardIcon { get; set; } = null!;
    public UiText RewardAmount { get; set; } = null!;
    public SceneObject Tick { get; set; } = null!;

    /// <summary>Beside the tick, where the face is the player's own.</summary>
    public UiText Who { get; set; } = null!;

    /// <summary>Beside the number, where everybody works alone.</summary>
    public SceneObject Person { get; set; } = null!;

    public static UiNode Create()
    {
        // Made first so that it can stand among the node's children. Its parts are handed over
        // only after the tree is complete, and Show must not run before that.
        var stone = new BoardStone();
        var node = new UiNode("Square")
        {
            new UiGroup(),
            new UiShape { Color = Colors.Slate, Corners = s_corners, FootingColor = Colors.LanternFoot }.Out(out var ground),
            Shape(Color.Hex("#FFE8AE"), 75).Size(150, 150).Anchor(At.UpperLeft, 22, -22).With(new UiGroup()).Out(out var sun),
            Kit.Picture(null, new Corners(0, 12)).Size(178, 178).Anchor(At.Bottom, 0, 8).Out(out UiImage picture),
            new UiNode("Frame") { new UiShape { Color = Color.Clear, Corners = s_corners, BorderColor = s_done, TakesInput = false }.Out(out var frame) }.Fill(),
            Text("", Lettering.Number with { Size = 28 }, Color.Hex("#A9BDB1"), At.Middle).Top(28, 12).Out(out UiText number),
            Icon(Icons.Person, 30, Colors.Lantern).Anchor(At.Top, 34, -11).Out(out var person),
            Icon(Icons.Check).Anchor(At.Top).Out(out UiImage sign),
            Row(0,
                Text("", Lettering.Number with { Font = Fonts.Title(800), Size = 40 }, Colors.Bone).Out(out UiText done),
                Text("", Lettering.Number with { Size = 32 }, Colors.Mist).Out(out UiText asked)).Fit().Anchor(At.Top, 0, -120).Out(out var count),
            new UiNode("Progress")
            {
                new UiShape { Color = Colors.Bone.WithAlpha(0.16f), Corners = 8, TakesInput = false },
                Shape(Colors.Shallows, 5).Fill(0, 3, 0, 3).Out(out var share),
                // Thicker, as not everybody sees the colours.
                Shape(Colors.Lantern, 8).Fill().Out(out var own),
            }.Bottom(16, 12, BarInset).Out(out var progress),
            Row(8, Icon(Icons.Coin, 40).Out(out UiImage rewardIcon), Text("", Lettering.Title with { Size = 48 }).Out(out UiText amount)).Fit()
                .Anchor(At.Top, 0, -122).Out(out var reward),
            new UiNode("Tick")
            {
                new UiShape { Color = s_done, Corners = new Corners(20, 0, 18, 0), TakesInput = false },
                new UiRow { Padding = new Padding(11, 9, 11, 9), Spacing = 6 },
                Text("", Lettering.Number with { Size = 28 }).Out(out UiText who),
                Icon(Icons.Check, 34),
            }.Fit().Anchor(At.LowerRight).Out(out var tick),
            stone,
        }.Size(Width, Height);
        (stone.Ground, stone.Frame, stone.Sun, stone.Picture, stone.Sign, stone.Number) = (ground, frame, sun, picture, sign, number);
        (stone.Count, stone.Done, stone.Asked, stone.Progress, stone.Share, stone.OwnShare) = (count, done, asked, progress, share.Rect(), own.Rect());
        (stone.Reward, stone.RewardIcon, stone.RewardAmount, stone.Tick, stone.Who, stone.Person) = (reward, rewardIcon, amount, tick, who, person);
        return node;
    }

    /// <param name="look">Turns the square if it tells of something else than before.</param>
    public void Show(QuestTaskLook? look)
    {
        // Null leaves the square as it is.
        if (look == null)
            return;
        // A change within one face, such as from 3/10 to 4/10, needs no turn. The first look has
        // nothing to turn from. Apply also drops a look that was still waiting, so an older one
        // can't replace this one later.
        if (_shown == null || _shown.Face == look.Face || !AtWork)
        {
            Apply(look);
            return;
        }

        // A look that arrives during a turn replaces the waiting one and starts the turn afresh.
        _next = look;
        _turn.Jump(0);
        _turn.To(1, Motion.CardTurn, Motion.InOutSine);
    }

    /// <summary>Steps back while the player looks at another square.</summary>
    public void Dim(bool dimmed)
    {
        Owner.Get<UiGroup>()!.Alpha = dimmed ? 0.22f : 1;
        // It would shine through the chest.
        Sun.Get<UiGroup>()!.Alpha = dimmed ? 0 : 1;
    }

    protected override void OnFrame()
    {
        float width = 1, size = 1;
        // The second condition holds this branch open while a look waits, even if Advance returns
        // false, so a turn that ends within one long frame still shows its look.
        if (_turn.Advance(World.Clock.UnscaledDelta) || _next != null)
        {
            // The width goes from 1 at the start over 0 at the middle back to 1, as |1 - 2 * 0.5|
            // is 0. Changing the look before the middle would let the player see the swap.
            if (_turn.Value >= 0.5f && _next is { } next)
                Apply(next);
            width = float.Abs(1 - 2 * _turn.Value);
        }
        else if (_shown is { Face: QuestTaskFace.Claimable or QuestTaskFace.Ready })
        {
            // The cosine gives size 1 at the start of a breath, 1.025 after one second and 1 again
            // after two. The phase comes from the clock and not from the square, so waiting
            // squares breathe in step.
            size = 1 + BreathDepth * (0.5f - MathF.Cos((float)(World.Clock.RealTime % Breath / Breath) * MathF.Tau) / 2);
        }

        // A turn narrows only the width, while a breath swells both directions. The scale is
        // written only when it differs.
        var scale = new Vector3(width * size, size, 1);
        if (Transform.LocalScale != scale)
            Transform.LocalScale = scale;
    }

    /// <summary>
    /// Sets or switches off each part for any face, so nothing of the previous look remains. It has
    /// to clear _next, or OnFrame would apply the same look again in every frame and never leave
    /// the turning branch.
    /// </summary>
    private void Apply(QuestTaskLook look)
    {
        var face = look.Face;
        (_shown, _next) = (look, null);
        bool isOpen = face == QuestTaskFace.Open, isClaimable = face == QuestTaskFace.Claimable, isReady = face == QuestTaskFace.Ready;
        bool isFace = face is QuestTaskFace.Done or QuestTaskFace.Withheld, isLocked = face == QuestTaskFace.Locked;

        // A done or withheld square takes the ground of its look, unless that is fully
        // transparent, which counts as none and gives the dark ground. Locked and opened squares
        // get the dark one too.
        Ground.Color = isOpen ? Colors.Slate : isClaimable ? Colors.Lantern : isReady ? Color.Hex("#B23E34") : isFace && look.Ground.A > 0 ? look.Ground : s_dark;
        Ground.LowerColor = isReady ? Color.Hex("#FFB95A") : null;
        Ground.Footing = isClaimable ? 8 : 0;
        Ground.Shadow = isClaimable || isReady ? s_glow : default;
        // Open and claimable squares have no border, locked ones a thin one, and the rest the full
        // 8.
        Frame.Border = isOpen || isClaimable ? 0 : isLocked ? 4 : 8;
        Frame.BorderColor = isReady ? Colors.Lantern : isLocked ? s_edge : s_done;
        Sun.Active = isReady;

        // One picture of the look serves three places: the large picture here, the sign on an open
        // square, and the reward icon on a claimable one.
        Picture.Owner.Active = !isOpen && !isClaimable;
        Picture.Sprite = look.Picture;
        Picture.Color = isLocked || face == QuestTaskFace.Withheld ? s_inShade : Color.White;
        Sign.Owner.Active = isOpen || isClaimable || isLocked;
        Sign.Sprite = isOpen ? look.Picture : isClaimable ? Icons.Check : Icons.Lock;
        Sign.Color = isClaimable ? Colors.Ink : isLocked ? Colors.Mist : look.IsSolo ? Colors.Lantern : Colors.Bone;
        (float size, float top) = isOpen && look.Picture?.Picture != null ? (102, 16) : isOpen ? (70, 44) : isClaimable ? (92, 24) : (38, 22);
        (Sign.Rect.SizeDelta, Sign.Rect.AnchoredPosition) = (new(size), new(0, -top));

        Number.Owner.Active = Count.Active = Progress.Active = isOpen;
        Number.Text = look.Number;
        Person.Active = isOpen && look.IsSolo;
        // "3/10" becomes "3" and "/10", so the slash goes with the smaller second text. Without a
        // slash both are empty, as Text then holds something else, such as a reward amount or a
        // name.
        var slash = look.Text.IndexOf('/');
        (Done.Text, Asked.Text) = slash < 0 ? ("", "") : (look.Text[..slash], look.Text[slash..]);
        Fill(Share, look.Share);
        Fill(OwnShare, look.OwnShare);
        Reward.Active = isClaimable;
        (RewardIcon.Sprite, RewardAmount.Text) = (isClaimable ? look.Picture : null, look.Text);
        // An open square can be collected already: it then shows its tick while its progress stays
        // visible.
        Tick.Active = face is QuestTaskFace.Done or QuestTaskFace.Opened || look.IsCollected;
        // Beside the bar, which still has to fill.
        Tick.Transform.LocalScale = Vector3.One * (look.IsCollected ? 0.7f : 1);
        // The offset counts from the right edge, negative inwards: -48 makes room for the small
        // tick, and -14 gives back the margin from Create.
        Progress.Rect().OffsetMax = Progress.Rect().OffsetMax with { X = look.IsCollected ? -48 : -BarInset };
        Who.Text = isFace ? look.Text : "";
        Who.Owner.Active = Who.Text.Length > 0;
    }

    /// <summary>
    /// Moves only the right anchor, so a share of 0.25 ends the bar at a quarter of its parent.
    /// Shares run from 0 to 1 and are not clamped here; at 0 the bar is switched off.
    /// </summary>
    private static void Fill(UiRect bar, float share)
    {
        bar.AnchorMax = bar.AnchorMax with { X = share };
        bar.Owner.Active = share > 0;
    }
}
