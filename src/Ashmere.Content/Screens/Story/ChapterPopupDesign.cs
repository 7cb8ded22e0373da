namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>A poster: a picture in a waystone, the chapter's name, and a stone for each chapter.</summary>
public sealed class ChapterPopupDesign : PopupDesign<ChapterPopup>
{
    /// <summary>How far it comes from below.</summary>
    internal const float Rise = 60;

    private static readonly Rig s_rig = new("Poster", "Picture");

    /// <summary>Of a page "Poster" with a "Picture": it comes, waits for the fight, and goes.</summary>
    /// <param name="seconds">How long it stands at least.</param>
    internal static AnimatorController Course(float seconds) => new()
    {
        Rig = s_rig,
        Parameters = [new("combatLoaded", AnimatorParameterKind.Bool)],
        Layers =
        [
            new AnimatorLayer("Base",
                new AnimatorState("Welcome", new Clip("Welcome", seconds, (pose, time, _) => Come(pose, time, seconds)))
                {
                    Transitions = [new("WelcomeDone", new AnimatorCondition("combatLoaded")) { ExitTime = 1, Seconds = 0 }]
                },
                new AnimatorState("WelcomeDone", new Clip("WelcomeDone", 0.5f, Go))),
        ],
    };

    protected override ChapterPopup Design(UiNode canvas)
    {
        var page = new UiNode("Poster")
        {
            new UiHitArea(),
            Shape(Colors.Bone).Fill(-Rise).Beyond(),
            ViewModel(out ChapterViewModel vm).Out(out var controller),
        }.Fill();
        canvas.Add(page);
        // The picture moves behind a passe-partout.
        const float rim = 212;
        var frame = new UiNode("Frame") { new UiMask() }.Size(992, 1290).Anchor(At.Top, 0, -44);
        List<SceneObject> posters = [];
        var picture = new UiNode("Picture").Fill(-30);
        foreach (var poster in (ReadOnlySpan<UiNode>)[ChapterStages.Feet(), ChapterStages.Harbour(), ChapterStages.Shore()])
        {
            picture.Add(poster.Fill().Hidden());
            posters.Add(poster);
        }

        frame.Add(picture);
        frame.Add(new UiNode("Rim")
        {
            new UiShape { Color = Color.Clear, Corners = new Corners(496 + rim, 36 + rim), Border = rim, BorderColor = Colors.Bone, TakesInput = false }
        }.Fill(-rim));
        page.Add(frame);
        var name = Text("", Lettering.Result with { Size = 252, LineHeight = 0.88f }, Colors.Ink, At.Middle, wrap: true).BindValue(() => vm.Subtitle);
        name.Get<UiText>()!.MinFontSize = 110;
        page.Add(new UiNode("Words")
        {
            Text("", Lettering.Heading with { Size = 56 }, Color.Hex("#B8401C"), At.Middle).Top(60, 56, 44).BindValue(() => vm.Chapter),
            name.Top(250, 130, 44),
            Dots(out var dots).Anchor(At.Top, 0, -416),
        }.Bottom(586, 0));
        var owner = canvas.Parent!;
        return new ChapterPopup
        {
            SortOnTopDepth = true, Controller = controller, Animator = owner.Add(new Animator { Controller = Course(2.6f), Unscaled = true }), Dots = dots, Posters = posters,
        };
    }

    protected override void Preview(ChapterPopup popup)
    {
        popup.SetChapter("Chapter 1", "The way to the harbour", 1, showLogo: false, endAnimation: false);
    }

    private static UiNode Dots(out PopupTierRoot dots)
    {
        Corners stone = new(20, 8);
        var template = new UiNode("Dot")
        {
            Shape(Color.Hex("#D0BF9C"), stone).Fill().Out(out var done), Shape(Colors.Ember, stone).Fill().Out(out var current),
            Shape(Color.Hex("#D0BF9C"), stone).Fill().Out(out var open),
        }.Size(40, 52);
        var node = new UiNode("Dots")
        {
            new UiSlider { Interactable = false }.Out(out var progress),
            new UiNode("Stones") { new UiRow { Spacing = 18, Align = At.Middle } }.Fill().Out(out var stones),
            new UiNode("Template") { template }.Hidden(),
        }.Size(300, 52);
        dots = node.Add(new PopupTierRoot
        {
            Progress = progress, PointContainer = stones.Transform, PointTemplate = template.Add(new PopupTierPoint { Done = done, Current = current, NotDone = open }),
        });
        return node;
    }

    /// <summary>The poster slides up, its picture drifts the other way.</summary>
    private static void Come(Pose pose, float time, float length)
    {
        float seconds = time * length, here = 1 - MathF.Pow(1 - Math.Clamp(seconds / 0.28f, 0, 1), 3);
        pose[s_rig["Poster"]].Position += new Vector3(0, -Rise * (1 - here), 0);
        pose[s_rig["Picture"]].Position += new Vector3(0, 12 - 24 * time, 0);
    }

    /// <summary>On upwards: if it faded, the corners of its picture would show through the passe-partout.</summary>
    private static void Go(Pose pose, float time, IAnimationValues values)
    {
        const float away = 4000;
        pose[s_rig["Poster"]].Position += new Vector3(0, away * time * time, 0);
        pose[s_rig["Picture"]].Position += new Vector3(0, -12, 0);
    }
}
