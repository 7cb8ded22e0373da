using System.Numerics;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Shapes;
using Korvane.Engine;

namespace Ashmere.Content.Figures;

/// <summary>
/// The player's own forearms before the camera. The origin is the eye. Weapons hang on the object "RightWeapon", bows on
/// "LeftWeapon".
/// </summary>
public static class Hands
{
    /// <summary>From the eye to where the feet would be, if the shoulders came along with the weapon.</summary>
    private static readonly Vector3 s_feet = new(0.06f, -1.62f, 0.42f);

    public static SceneObject Template { get; } = Create(Heroes.All[Heroes.Avatar].Look);

    private static SceneObject Create(PersonLook look)
    {
        var hands = new SceneObject("Hands");
        SceneObject body = hands.AddChild(new SceneObject("HandsBody") { Transform = { LocalPosition = s_feet } });
        Skeleton skeleton = PersonMesh.SkeletonOf(look);
        Transform[] bones = skeleton.AddTo(body);
        var mesh = new MeshBuilder();
        AddForearm(mesh, skeleton, 0, Color.Hex("#C8553A"), look);
        AddForearm(mesh, skeleton, 3, Color.Hex("#B79C72"), look);
        hands.Add(new FigureView { Mesh = new Mesh("Hands", mesh.ToVertices()) { BindPoses = skeleton.BindPoses() }, Bones = bones, CastsShadow = false, Fog = false });
        hands.Add(new Animator { Controller = HandsMotion.Controller });
        bones[(int)Bone.RightHand].Owner.AddChild(new SceneObject("RightWeapon"));
        bones[(int)Bone.LeftHand].Owner.AddChild(new SceneObject("LeftWeapon"));
        return hands;
    }

    private static void AddForearm(MeshBuilder mesh, Skeleton skeleton, byte side, Color sleeve, PersonLook look)
    {
        (Vector3 elbow, Vector3 wrist) = (skeleton[Bone.RightForearm + side], skeleton[Bone.RightHand + side]);
        mesh.Joint = PersonMesh.On(Bone.RightForearm + side);
        // The sleeve runs on past the elbow, so that its end never comes into view.
        mesh.Limb(elbow + (elbow - wrist) * 0.6f, wrist, 0.066f, 0.046f, sleeve, 7);
        mesh.Joint = PersonMesh.On(Bone.RightHand + side);
        mesh.Ball(skeleton[Bone.RightHand + side], new Vector3(0.055f, 0.05f, 0.06f), look.Gloves ?? look.Skin);
    }
}
