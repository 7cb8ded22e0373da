namespace Ashmere.Content.Environments;

using Ashmere.Combat;
using static Ashmere.Combat.CombatAssetHolder;

/// <summary>Sheet metal that flies about when the barrel goes off, and lies there afterwards.</summary>
internal static class BurstingBarrel
{
    private const int Sides = 6;
    private const float Height = 1.02f, Radius = 0.29f;

    private static readonly Color s_paint = Color.Hex("#C8553A");

    public static MeshBuilder Whole() => new MeshBuilder().Loft(
        9, s_paint, new(0, Radius), new(0.34f, Radius) { Ink = s_paint.Dark(0.8f) }, new(0.4f, 0.305f), new(0.68f, Radius) { Ink = s_paint.Dark(0.8f) }, new(0.74f, 0.305f), new(Height, Radius));

    public static PropAsset Create(PropAsset barrel)
    {
        barrel.Template.Add(new CombatDestructiblePropView { DestroyEffect = CreatePieces() });
        return barrel;
    }

    private static SceneObject CreatePieces()
    {
        var pieces = new SceneObject("BarrelPieces");
        Vector3 sheet = new(0.3f, Height * 0.9f, 0.03f);
        for (var i = 0; i < Sides; i++)
        {
            var turn = i * 360f / Sides;
            var at = Vector3.Transform(new Vector3(0, Height / 2, Radius), Angles.ToRotation(0, turn));
            // Torn at different heights, so that they don't fly as one.
            AddPiece(new MeshBuilder().Box(Vector3.Zero, sheet, s_paint.Shade(i % 2 == 0 ? 1 : 0.82f)), sheet, at + new Vector3(0, i % 3 * 0.14f, 0), turn);
        }

        AddPiece(new MeshBuilder().Loft(9, s_paint.Dark(0.8f), new(-0.015f, Radius), new(0.015f, Radius)), new(Radius * 1.6f, 0.03f, Radius * 1.6f), new(0.02f, Height + 0.3f, 0), 0);
        pieces.Add(new ExplosionEffect { ExplodingParts = [.. pieces.Transform.Children.Select(piece => piece.Owner)], CenterPointOfExplosion = new(0, 0.1f, 0), ExplosionForceMultiplier = 15 });
        return pieces;

        void AddPiece(MeshBuilder mesh, Vector3 size, Vector3 at, float turn)
        {
            // Shots pass through, as through everything that lies about.
            var piece = mesh.ToObject("Piece");
            piece.Layer = Layers.Number("Ragdoll");
            (piece.Transform.LocalPosition, piece.Transform.LocalRotation) = (at, Angles.ToRotation(0, turn));
            piece.Add(new BoxCollider { Size = size });
            piece.Add(new Body { Kinematic = true, Pushes = false, Loose = true });
            pieces.AddChild(piece);
        }
    }
}
