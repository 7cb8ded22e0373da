namespace Ashmere.Content.Environments;

using Ashmere.Combat;
using Ashmere.Content.Effects;
using static Ashmere.Combat.CombatAssetHolder;

/// <summary>What a cover is put together from: parts that stand until it falls, and others that break off before, stage by stage.</summary>
/// <param name="dust">What flies about when something breaks.</param>
public sealed class CoverLook(params Emitter[] dust)
{
    /// <summary>How much health is left when the first, second and third stage breaks off.</summary>
    public static readonly float[] Stages = [0.75f, 0.5f, 0.25f];

    private readonly List<(int Stage, MeshBuilder Mesh, Vector3 At, float Yaw)> _parts = [];

    /// <summary>For where nobody shoots at it.</summary>
    public MeshBuilder Whole => Build(_ => true);

    /// <param name="stage">With which it breaks off, from 1; 0 for never.</param>
    public CoverLook Add(MeshBuilder part, Vector3 at = default, float yaw = 0, int stage = 0)
    {
        _parts.Add((stage, part, at, yaw));
        return this;
    }

    public CoverLook Add(CoverLook other, Vector3 at)
    {
        _parts.AddRange(other._parts.Select(part => part with { At = part.At + at }));
        return this;
    }

    public MeshBuilder Build(int stage) => Build(part => part == stage);

    public List<CoverDestructionEffect> CreateEffects()
    {
        var whole = Whole.ToMesh("Cover");
        return [.. Stages.Select((health, i) => new CoverDestructionEffect(health, CreatePieces(i + 1, (whole.Min.Z, whole.Max.Z))))];
    }

    private MeshBuilder Build(Predicate<int> isSeen)
    {
        var mesh = new MeshBuilder();
        foreach (var part in _parts.Where(part => isSeen(part.Stage)))
            mesh.Add(part.Mesh, part.At, part.Yaw);
        return mesh;
    }

    private SceneObject CreatePieces(int stage, (float Back, float Front) ends)
    {
        var pieces = new SceneObject("CoverPieces");
        pieces.Add(new BreakingPieces { Ends = ends });
        foreach (var part in _parts.Where(part => part.Stage == stage))
        {
            var piece = part.Mesh.ToObject("Piece");
            var mesh = piece.Get<MeshView>()!.Mesh!;
            (piece.Transform.LocalPosition, piece.Transform.LocalRotation) = (part.At, Angles.ToRotation(0, part.Yaw));
            // Shots pass through, as through everything that lies about.
            piece.Layer = Layers.Number("Ragdoll");
            piece.Add(new BoxCollider { Center = (mesh.Min + mesh.Max) / 2, Size = mesh.Max - mesh.Min });
            piece.Add(new Body { Kinematic = true, Pushes = false, Loose = true });
            pieces.AddChild(piece);
            var cloud = Emitter.Combine("Dust", dust);
            cloud.Transform.LocalPosition = part.At + Vector3.Transform((mesh.Min + mesh.Max) / 2, Angles.ToRotation(0, part.Yaw));
            // It would burst before the whole is in its place.
            cloud.Active = false;
            pieces.AddChild(cloud);
        }

        return pieces;
    }
}
