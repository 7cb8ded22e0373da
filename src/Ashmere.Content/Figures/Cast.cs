using System.Collections.Concurrent;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Shapes;
using Ashmere.Content.Weapons;
using Ashmere.Model.Content;
using Korvane.Engine;

namespace Ashmere.Content.Figures;

/// <summary>
/// Templates of everybody who walks: bones as scene objects, the skin over them, and an animator on top. Copy them into a
/// scene; copies share mesh and controller.
/// </summary>
public static class Cast
{
    private static readonly ConcurrentDictionary<string, SceneObject> s_templates = [];

    /// <summary>With the weapon in hand: for fights and cards.</summary>
    /// <param name="name">One of <see cref="Heroes.All"/>.</param>
    public static SceneObject Hero(string name) => s_templates.GetOrAdd("Hero" + name, id => Armed(id, Heroes.All[name]));

    /// <summary>A hero with empty hands, who walks the map. Set "map" and "MoveSpeed".</summary>
    public static SceneObject Walker(string name) => s_templates.GetOrAdd("Walker" + name, id => Person(
        id, Heroes.All[name].Look, HeroMotion.Of(Heroes.All[name].Weapon)));

    public static SceneObject Raider(int index) => s_templates.GetOrAdd("Raider" + index, id => Armed(id, Strangers.Raiders[index]));
    public static SceneObject Survivor(int index) => s_templates.GetOrAdd("Survivor" + index, id => Person(id, Strangers.Survivors[index], SurvivorMotion.Controller));

    public static SceneObject Rotling(RotlingType type) => s_templates.GetOrAdd("Rotling" + type, id =>
    {
        RotlingLook look = Rotlings.All[type];
        Skeleton skeleton = RotlingMesh.SkeletonOf(look);
        SceneObject rotling = Assemble(id, skeleton, coarse => RotlingMesh.Build(look, skeleton, coarse), RotlingMotion.Controller, look.Width);
        rotling.Find(Skeleton.NameOf(Bone.Head))!.AddChild(new SceneObject("HatHolder") { Transform = { LocalPosition = RotlingMesh.Crown(look, skeleton) } });
        return rotling;
    });

    private static SceneObject Armed(string id, HeroLook hero)
    {
        SceneObject figure = Person(id, hero.Look, HeroMotion.Of(hero.Weapon));
        WeaponLook weapon = WeaponLooks.Of(hero.Weapon);
        figure.Find(Skeleton.NameOf(Hold.Of(hero.Weapon).LeftHanded ? Bone.LeftHand : Bone.RightHand))!.AddChild(WeaponModel.Create(weapon));
        return figure;
    }

    private static SceneObject Person(string id, PersonLook look, AnimatorController motion)
    {
        Skeleton skeleton = PersonMesh.SkeletonOf(look);
        return Assemble(id, skeleton, coarse => PersonMesh.Build(look, skeleton, coarse), motion, look.Bulk);
    }

    private static SceneObject Assemble(string id, Skeleton skeleton, Func<bool, MeshBuilder> build, AnimatorController motion, float girth)
    {
        var figure = new SceneObject(id);
        Transform[] bones = skeleton.AddTo(figure);
        Ragdoll.AddTo(bones, skeleton, girth);
        figure.Add(new Animator { Controller = motion });
        figure.Add(new FigureView { Mesh = Skin(coarse: false), FarMesh = Skin(coarse: true), Bones = bones });
        return figure;

        Mesh Skin(bool coarse) => new(id, build(coarse).ToVertices()) { BindPoses = skeleton.BindPoses() };
    }
}
