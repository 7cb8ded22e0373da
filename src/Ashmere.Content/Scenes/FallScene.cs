namespace Ashmere.Content;

using Ashmere.Content.Figures;

/// <summary>Every kind of rotling is shot after a second and falls as it may: backwards, or with "Ahead" on the belly.</summary>
public sealed class FallScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Day);
        world.ActiveScene.Add(Street.Build(Daylight.Day));
        var camera = Stage.Camera(world, new(0, 3.4f, -8), new(0, 0.7f, 2), 46);
        foreach (var type in Rotlings.All.Keys)
        {
            var place = (int)type - 1;
            var rotling = Stage.Place(world, Cast.Rotling(type), new((place % 4 - 1.5f) * 1.5f, 0, place / 4 * 3), yaw: 180);
            rotling.Get<Animator>()!.SetFloat("speedY", 0.3f);
            camera.StartRoutine(Shoot(rotling, 1 + place * 0.15f, Words.Contains("Ahead") ? -1 : 1));
        }
    }

    private static System.Collections.IEnumerator Shoot(SceneObject rotling, float after, float way)
    {
        yield return Wait.Seconds(after);
        rotling.Get<Animator>()!.Enabled = false;
        foreach (var body in rotling.GetAllBelow<Body>())
            body.Kinematic = false;
        rotling.Find("Chest")!.Get<Body>()!.AddImpulse(new Vector3(0.2f, 0.4f, way) * 110);
    }
}
