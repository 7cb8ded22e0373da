namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using static Ashmere.Content.Figures.Motion.Words;

/// <summary>Those who lost a fight together. One holds out a hand, and the player lifts his head and takes it.</summary>
public sealed class BeatenCrew : SceneComponent
{
    private const float SecondsDown = 1.5f, SecondsToReach = 0.9f;

    private static readonly (Vector3 Place, float Yaw, Movement Down, Movement Up)[] s_comrades =
    [
        (new(0.5f, 0, 0.04f), 270, Stand, Help), (new(-2.05f, 0, 1.65f), 158, Rest, Rest),
    ];

    private readonly List<SceneObject> _figures = [];

    /// <param name="comrades">The ids of the heroes who fought beside the player.</param>
    public void Show(IReadOnlyList<string> comrades)
    {
        _figures.ForEach(figure => figure.Alive()?.Destroy());
        _figures.Clear();
        Add(Heroes.Player, new(-0.62f, 0, 0), 90, Slump, comrades.Count > 0 ? Reach : LookUp);
        foreach ((var comrade, var place) in comrades.Zip(s_comrades))
            Add(Heroes.NameOf(comrade), place.Place, place.Yaw, place.Down, place.Up);
    }

    private void Add(string hero, Vector3 place, float yaw, Movement down, Movement up)
    {
        var figure = ResultStages.Posed(hero, place, yaw, Once("Down", SecondsDown, down, After(1, "Up", SecondsToReach)), Loop("Up", 4.6f, up));
        figure.MoveToLayer(Owner.Layer);
        _figures.Add(Owner.AddChild(figure));
    }

    private static void Slump(Stance body, float time, IAnimationValues values)
    {
        var breath = Wave(time);
        Sit(body, 20 + 2 * breath, 24);
        body.Hand(0, new(0.1f, 0.66f, 0.3f), Angles.ToRotation(30, -8));
    }

    /// <summary>One hand up to whoever helps.</summary>
    private static void Reach(Stance body, float time, IAnimationValues values)
    {
        var breath = Wave(time);
        Sit(body, 8 + breath, -14 - breath);
        body.Hand(0, new(0.1f, 1 + 0.03f * breath, 0.46f), Angles.ToRotation(-52, -8));
    }

    private static void LookUp(Stance body, float time, IAnimationValues values)
    {
        var breath = Wave(time);
        Sit(body, 10 + breath, -10 - breath);
        body.Hand(0, new(0.1f, 0.68f, 0.34f), Angles.ToRotation(24, -8));
    }

    private static void Sit(Stance body, float chest, float head)
    {
        body.Hips(new(0, -0.8f, -0.08f), -14);
        body.Turn(Bone.Spine, 6);
        body.Turn(Bone.Chest, chest, -4, 3);
        body.Turn(Bone.Head, head, 0, -4);
        body.Foot(0, new(0.03f, 0.02f, 0.5f), -6, 6);
        body.Foot(3, new(-0.04f, 0.02f, 0.66f), -14, -10);
        body.Hand(3, new(-0.34f, 0.1f, -0.36f), Angles.ToRotation(70, 200));
    }

    private static void Stand(Stance body, float time, IAnimationValues values)
    {
        var breath = Wave(time + 0.2f);
        body.Hips(new(0, -0.02f, -0.16f), breath);
        body.Turn(Bone.Chest, 2 + breath, 8);
        body.Turn(Bone.Head, 14, -4, 3);
        body.Foot(0, new(0.06f, 0, -0.16f), yaw: 14);
        body.Foot(3, new(-0.05f, 0, 0.2f), yaw: -8);
        body.Hand(3, new(-0.24f, 0.86f, 0.08f), Angles.ToRotation(70, 8));
        body.Hand(0, new(0.24f, 0.9f, 0), Angles.ToRotation(60, 0));
    }

    private static void Help(Stance body, float time, IAnimationValues values)
    {
        var breath = Wave(time + 0.2f);
        body.Hips(new(0, -0.07f, -0.1f), 16 + breath);
        body.Turn(Bone.Spine, 10, 4);
        body.Turn(Bone.Chest, 12 + breath, 8);
        body.Turn(Bone.Head, -14 - breath, -4, 3);
        body.Foot(0, new(0.06f, 0, -0.16f), yaw: 14);
        body.Foot(3, new(-0.05f, 0, 0.2f), yaw: -8);
        body.Hand(3, new(-0.08f, 1.02f + 0.02f * breath, 0.66f), Angles.ToRotation(34, 8));
        body.Hand(0, new(0.24f, 0.98f, -0.02f), Angles.ToRotation(30, 0));
    }

    private static void Rest(Stance body, float time, IAnimationValues values)
    {
        var breath = Wave(time + 0.5f);
        body.Hips(new(0, -0.4f, 0), 8, 0, 2);
        body.Turn(Bone.Spine, 10 + breath);
        body.Turn(Bone.Chest, 10 + breath, 3);
        body.Turn(Bone.Head, 8, -12 + 6 * breath, -6);
        body.Foot(0, new(0.08f, 0, 0.4f), yaw: 16);
        body.Foot(3, new(-0.1f, 0, 0.46f), yaw: -16);
        body.Hand(0, new(0.12f, 0.78f, 0.42f), Angles.ToRotation(10, -20));
        body.Hand(3, new(-0.1f, 0.8f, 0.42f), Angles.ToRotation(10, 20));
    }
}
