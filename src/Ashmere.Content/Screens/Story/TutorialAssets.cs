namespace Ashmere.Content.Screens;

using System.Globalization;
using System.Runtime.CompilerServices;
using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

/// <summary>What lessons point with.</summary>
public static class TutorialAssets
{
    private const float HandHeight = 290;

    private static readonly Vector2 s_fingertip = new(60 / HandHeight, 1 - 14 / HandHeight);

    /// <summary>A fist with one finger out, in strokes: the path and the width of each.</summary>
    private static readonly (float[] Path, float Width)[] s_fingers =
    [
        ([60, 34, 60, 150], 46), ([106, 118, 106, 168], 42), ([146, 128, 146, 172], 40), ([184, 142, 184, 176], 36), ([24, 128, 60, 176], 42), ([84, 176, 166, 176], 84),
    ];

    private static readonly (float[] Path, float Width)[] s_cuff = [([78, 232, 176, 232], 44)];
    private static readonly (float[] Path, float Width)[] s_creases = [([85, 112, 85, 152], 7), ([127, 122, 127, 158], 7), ([166, 136, 166, 162], 7)];

    public static TutorialAssetHolder Create() => new()
    {
        TutorialHighlight = CreateHighlight(),
        TutorialGesturePan = Gesture("Pan", Leading(new(260, -200), new(-260, -200))),
        TutorialGesturePinch = Pinch(),
        TutotialFreeRoamGesture = Gesture("Hold", Leading(new(60, -120), new(60, -120), 2.4f)),
    };

    /// <summary>Fingers go nowhere else meanwhile than to what lies below.</summary>
    public static SceneObject Gesture(string name, params ReadOnlySpan<UiNode> hands)
    {
        var canvas = new UiNode($"Gesture{name}") { new Canvas { Mode = CanvasMode.Overlay, SortingOrder = 990, TakesInput = false } };
        foreach (var hand in hands)
            canvas.Add(hand);
        return canvas;
    }

    private static SceneObject Pinch()
    {
        var hands = Gesture("Pinch", Leading(new(280, -60), new(90, -190)), Leading(new(-160, -420), new(-10, -280)));
        hands.Add(new TutorialGesturePinchController());
        return hands;
    }

    /// <summary>A hand whose finger goes from one place to another, counted from the middle of the screen, or the first from a corner.</summary>
    public static UiNode Leading(Vector2 from, Vector2 to, float seconds = 1.6f, Vector2? corner = null)
    {
        var hand = new UiNode("Leading")
        {
            new UiGroup { TakesInput = false }.Out(out var look),
            Hand().Anchor(At.Middle, s_fingertip, 0, 0).Out(out var picture)
        }.Size(10, 10).Anchor(At.Middle);
        return hand.With(new GestureHand { Look = look, Hand = picture.Rect(), From = from, FromAnchor = corner ?? At.Middle, To = to, Seconds = seconds });
    }

    private static UiNode Hand() => new UiNode("Hand")
    {
        Layer("hand-edge", [.. s_fingers, .. s_cuff], Colors.Ink, 20), Layer("hand-cuff", s_cuff, Colors.Ember), Layer("hand", s_fingers, Colors.Bone),
        Layer("hand-creases", s_creases, Colors.Line),
    }.Size(HandHeight, HandHeight);

    /// <summary>Lets lessons find a part of a screen and point at it.</summary>
    public static T LessonTarget<T>(this T node, HighlightTarget target) where T : SceneObject => node.With(new TutorialHighlightUIElement { HighlightTarget = target });

    /// <summary>For words, which need some room within a frame.</summary>
    public static T LessonWords<T>(this T node, HighlightTarget target) where T : SceneObject =>
        node.With(new TutorialHighlightZeroedAnchorsUIElement { HighlightTarget = target, ScaleMultiplier = new(1.06f, 1.25f) });

    /// <summary>Lets lessons point at it when its item is the only one that they allow.</summary>
    public static T LessonItem<T>(this T node, Func<string?> id, [CallerArgumentExpression(nameof(id))] string path = "") where T : SceneObject =>
        node.With(new CardLessonTarget()).Bind(id, (CardLessonTarget target, string? item) => target.ItemId = item ?? "", path);

    /// <summary>Looks closed while a lesson wants something else first.</summary>
    public static T HeldBackBy<T>(this T node, RiggedFeature lesson) where T : SceneObject => node.With(new HeldBack { By = lesson, Look = node.GetOrAdd<UiGroup>() });

    /// <summary>Shows a part of a screen only while lessons allow its feature.</summary>
    public static UiNode DrivenBy(this UiNode node, GameFeature feature)
    {
        node.GetOrAdd<UiGroup>();
        node.Add(new StoryAwareUIElement { DriveCanvasGroupVisibility = feature });
        return node;
    }

    private static UiNode Layer(string name, (float[] Path, float Width)[] strokes, Color color, float edge = 0)
    {
        const float scale = 24 / HandHeight;
        var icon = new VectorIcon(name);
        foreach ((var p, var width) in strokes)
            icon.Stroke(
                string.Create(CultureInfo.InvariantCulture, $"M{p[0] * scale:0.###} {p[1] * scale:0.###}L{p[2] * scale:0.###} {p[3] * scale:0.###}"),
                (width + edge) * scale);
        return Icon(icon, HandHeight, color).Fill();
    }

    private static SceneObject CreateHighlight()
    {
        var rings = new UiNode("Rings") { Ring(0), Ring(0.6f), Ring(1.2f), Hand().Anchor(At.Middle, s_fingertip, 44, -76) }.Fill();
        var frame = new UiNode("Rectangle")
        {
            new UiShape { Color = Colors.Lantern.WithAlpha(0.16f), Corners = 28, Border = 10, BorderColor = Colors.Lantern, TakesInput = false },
        }.Fill(-12);
        var highlight = new UiNode("TutorialHighlight")
        {
            new UiGroup().Out(out var look), new UiHitArea { Enabled = false }.Out(out var area), rings, frame,
        }.Size(260, 260).Anchor(At.Middle);
        highlight.Add(new TutorialHighlight
        {
            Look = look,
            HitArea = area,
            Hand = rings.Find("Hand")!.Rect(),
            Rings = [.. rings.GetAllBelow<CircularHighlightAnimator>()],
            Highlights =
            [
                rings.Add(new TutorialHighlightDefinition { Type = TutorialHighlightType.Rings }),
                frame.Add(new TutorialHighlightDefinition { Type = TutorialHighlightType.Rectangle, ScaleToTarget = true }),
            ],
        });
        return new UiNode("Highlight") { new Canvas { Mode = CanvasMode.Overlay, SortingOrder = 1000, IsComment = true }, highlight };
    }

    private static UiNode Ring(float offset)
    {
        var ring = new UiNode("Ring")
        {
            new UiGroup().Out(out var look),
            new UiNode("Edge") { new UiShape { Color = Color.Clear, Border = 20, BorderColor = Colors.Ink.WithAlpha(0.5f), TakesInput = false }.Out(out var edge) }.Fill(-4),
            new UiNode("Line") { new UiShape { Color = Color.Clear, Border = 12, BorderColor = Colors.Lantern, TakesInput = false }.Out(out var line) }.Fill(),
        }.Fill();
        return ring.With(new CircularHighlightAnimator { Look = look, Lines = [edge, line], CycleOffsetSeconds = offset });
    }
}
