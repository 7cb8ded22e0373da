namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;

/// <summary>The team in its boat, which rocks, and the number on the sail with it.</summary>
public sealed class RegattaCrew : SceneComponent
{
    private const float Seconds = 4, Degrees = 2;

    private static readonly (Vector3 Place, float Yaw, Movement Pose)[] s_places =
    [
        (new(-0.42f, 0.5f, -0.6f), 176, Cheer), (new(-1.56f, 0.48f, -0.48f), 118, Steer), (new(2.05f, 0.62f, -0.1f), 80, Point),
    ];

    private readonly List<SceneObject> _figures = [];

    public int Layer { get; set; }

    /// <summary>Turns about the same point.</summary>
    public UiRect? Number { get; set; }

    /// <param name="heroes">Their ids.</param>
    public void Show(IReadOnlyList<string> heroes)
    {
        _figures.ForEach(figure => figure.Alive()?.Destroy());
        _figures.Clear();
        foreach ((var hero, var place) in heroes.Zip(s_places))
        {
            var figure = Owner.AddChild(ResultStages.Posed(Heroes.NameOf(hero), place.Place, place.Yaw, place.Pose));
            figure.MoveToLayer(Layer);
            _figures.Add(figure);
        }
    }

    protected override void OnFrame()
    {
        var roll = Degrees * MathF.Sin((float)World.Clock.UnscaledTime * MathF.Tau / Seconds);
        Transform.LocalRotation = Angles.ToRotation(0, 8, -3 + roll);
        Number?.LocalAngles = new Vector3(0, 0, roll);
    }

    private static void Cheer(Stance body, float time, IAnimationValues values)
    {
        body.Hips(new(0.02f, -0.015f, 0), yaw: 6, roll: -2);
        body.Turn(Bone.Chest, -5, -4, 2);
        body.Turn(Bone.Head, -10, 4, -3);
        body.Foot(0, new(0.06f, 0, 0.04f), yaw: 20);
        body.Foot(3, new(-0.06f, 0, -0.03f), yaw: -22);
        body.Hand(0, new(0.4f, 1.94f, 0.08f), Angles.ToRotation(-86, 10, 8));
        body.Hand(3, new(-0.21f, 1.03f, 0.1f), Angles.ToRotation(0, 70));
    }

    private static void Steer(Stance body, float time, IAnimationValues values)
    {
        body.Hips(new(0, -0.03f, 0), yaw: 10);
        body.Turn(Bone.Chest, 2, 8);
        body.Turn(Bone.Head, -6, -4, 3);
        body.Foot(0, new(0.08f, 0, 0.08f), yaw: 16);
        body.Foot(3, new(-0.08f, 0, -0.08f), yaw: -12);
        body.Hand(0, new(0.3f, 1, -0.12f), Angles.ToRotation(20, 160));
        body.Hand(3, new(-0.2f, 1.03f, 0.1f), Angles.ToRotation(0, 70));
    }

    private static void Point(Stance body, float time, IAnimationValues values)
    {
        body.Hips(new(0, -0.02f, 0.04f), yaw: -4);
        body.Turn(Bone.Spine, 4, 2);
        body.Turn(Bone.Chest, 4, 6);
        body.Turn(Bone.Head, -4, -4);
        body.Foot(0, new(0.06f, 0.1f, 0.22f), yaw: 8);
        body.Foot(3, new(-0.05f, 0, -0.12f), yaw: -10);
        body.Hand(0, new(0.2f, 1.5f, 0.62f), Angles.ToRotation(-8, 0));
        body.Hand(3, new(-0.22f, 1.02f, 0.08f), Angles.ToRotation(0, 70));
    }
}
