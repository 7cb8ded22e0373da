namespace Ashmere.Content.Environments;

using Ashmere.Combat;
using Ashmere.Content.Effects;
using Ashmere.Content.Figures;
using Ashmere.Content.Weapons;
using Ashmere.Map;
using Ashmere.Map.Decorators;
using Ashmere.Map.Features;

/// <summary>What the map is made from.</summary>
public static class MapTemplates
{
    /// <summary>The map view with its styles, names and trees.</summary>
    public static SceneObject View(MapLook look)
    {
        var view = new SceneObject(nameof(MapView));
        view.Add<MapFeatureService>();
        view.Add(new MapView { MapStyle = look.Styles() });
        view.Add(new RoadLabelDecorator { Ink = look.Names });
        view.Add<ForestDecorator>();
        view.Add(new ExtrudedStructureDecorator
        {
            WallGroundDecay = new() { Elements = [Bush("#5E8A4E", 0.35f).ToObject("Moss"), Bush("#A8894C", 0.35f).ToObject("Bracken")] },
            GroundCorner90Deg = new()
            {
                Elements = [Rubble().ToObject("Rubble"), Bush("#5E8A4E", -0.35f).ToObject("Corner moss"), Bush("#A8894C", -0.35f).ToObject("Corner bracken")]
            },
        });
        return view;
    }

    /// <summary>A hero with empty hands, and with what he lights flares with and finds his way.</summary>
    public static SceneObject Avatar(string hero)
    {
        var avatar = Cast.Walker(hero).Copy();
        var gun = avatar.Find(Skeleton.NameOf(Bone.RightHand))!.AddChild(WeaponModel.Create(Keepsakes.FlareGun));
        var shot = gun.Get<CombatWeaponPoints>()!.Muzzle.Owner.AddChild(MapEffects.FlareShot.Copy());
        gun.Active = shot.Active = false;
        avatar.Add(new AvatarFlareGun { Gun = gun, Effect = shot });
        var paper = avatar.Find(Skeleton.NameOf(Bone.Chest))!.AddChild(Keepsakes.PaperMap().ToObject("PaperMap"));
        (paper.Transform.LocalPosition, paper.Transform.LocalRotation, paper.Transform.LocalScale) =
            (new Vector3(0, -0.06f, 0.44f), Angles.ToRotation(35, 180), new Vector3(1.5f));
        paper.Active = false;
        avatar.Add(new AvatarPaperMap { Paper = paper });
        return avatar;
    }

    // What the water left at the feet of houses: small enough to become one mesh. The outside is on the right of a wall's
    // decals, and on the left and behind at a corner.
    private static MeshBuilder Bush(string ink, float away) => new MeshBuilder()
        .Ball(new(away, 0, MathF.Min(away, 0)), new Vector3(0.6f, 0.9f, 0.8f), Color.Hex(ink), 5, 3);

    private static MeshBuilder Rubble()
    {
        var mesh = new MeshBuilder();
        mesh.Add(mesh.Part().Box(new(0, 0.25f, 0), new(1.1f, 0.5f, 0.8f), Color.Hex("#B9A58C")), new(-0.4f, 0, -0.4f), yaw: 20);
        return mesh.Add(mesh.Part().Box(new(0, 0.2f, 0), new(0.7f, 0.4f, 0.6f), Color.Hex("#9C8B76")), new(-0.5f, 0, 0.4f), yaw: 50);
    }

    /// <summary>Small groves, as parks have few places for trees and want to look green all the same.</summary>
    public static SceneObject[] Trees(MapLook look) =>
    [
        Grove(look.Trees, "Oaks", new(0, 0), new(7, 3), new(-4, 7), new(2, -8)),
        Grove(look.Trees, "Firs", new(0, 0), new(5, -4), new(-6, -2), new(1, 6), new(-2, -9)),
        Grove(look.Trees, "Mixed", new(0, 0), new(8, 1), new(-5, 5)),
    ];

    // Seen from above and by the hundred, trees need few faces.
    private static MeshBuilder Oak(Color crown, int turn) => Trunk()
        .Ball(new(0, 2.1f, 0), new Vector3(1.15f, 1, 1.1f), crown, 5, 4, turn)
        .Ball(new(-0.5f, 1.7f, 0.3f), new Vector3(0.7f, 0.6f, 0.65f), Color.Lerp(crown, new Color(1, 0.9f, 0.5f), 0.12f), 4, 3);

    private static MeshBuilder Fir(Color crown)
    {
        var tree = Trunk();
        for (var i = 0; i < 3; i++)
            tree.Loft(5, Color.Lerp(crown, new Color(0, 0.1f, 0.1f), 0.1f * (2 - i)), new(0.9f + 0.85f * i, 1.05f - 0.26f * i), new(2.2f + 0.9f * i, 0.04f));
        return tree;
    }

    private static MeshBuilder Trunk() => new MeshBuilder().Limb(Vector3.Zero, new(0, 1.3f, 0), 0.14f, 0.09f, Color.Hex("#6B4B38"), 3);

    private static SceneObject Grove(Material ink, string name, params ReadOnlySpan<Vector2> places)
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < places.Length; i++)
        {
            var crown = Color.Hex(i % 2 == 0 ? "#5F8A55" : "#4F7A50");
            var tree = name == "Firs" || (name == "Mixed" && i == 1) ? Fir(crown) : Oak(crown, i);
            mesh.Add(tree, new(places[i].X, 0, places[i].Y), yaw: i * 70, scale: 1.7f + 0.25f * (i % 3));
        }

        var grove = new SceneObject(name);
        grove.Add(new MeshView { Mesh = mesh.ToMesh(name), Material = ink, Still = true });
        return grove;
    }
}
