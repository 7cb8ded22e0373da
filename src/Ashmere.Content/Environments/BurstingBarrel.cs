namespace Ashmere.Content.Environments;

using Ashmere.Combat;
using static Ashmere.Combat.CombatAssetHolder;

/// <summary>Sheet metal that flies about when the barrel goes off, and lies there afterwards.</summary>
internal static class BurstingBarrel
{
    private const int Sides = 6, Rows = 2;
    private const float Height = 1.02f, Radius = 0.29f;

    private static readonly Color s_paint = Color.Hex("#C8553A");

    public static MeshBuilder Whole() => new MeshBuilder().Loft(
        9, s_paint, new(0, Radius), new(0.34f, Radius) { Ink = s_paint.Dark(0.8f) }, new(0.4f, 0.305f), new(0.68f, Radius) { Ink = s_paint.Dark(0.8f) },
        new(0.74f, 0.305f), new(Height, Radius));

    public static PropAsset Create(PropAsset barrel)
    {
        barrel.Template.Add(new CombatDestructiblePropView { DestroyEffect = CreatePieces() });
        return barrel;
    }

    private static SceneObject CreatePieces()
    {
        var pieces = new SceneObject("BarrelPieces");
        for (var i = 0; i < Sides * Rows; i++)
        {
            var turn = (i + i / Sides * 0.5f) * 360 / Sides;
            // Torn at different heights, so that they don't fly as one.
            Vector3 sheet = new(0.2f, 0.2f + i % 3 * 0.06f, 0.03f);
            var at = Vector3.Transform(new Vector3(0, Height * (i / Sides + 0.5f) / Rows, Radius), Angles.ToRotation(0, turn));
            AddPiece(Scrap(sheet, s_paint.Dark(i % 2 == 0 ? 0.72f : 0.5f)), sheet, at + new Vector3(0, i % 3 * 0.1f, 0), turn);
        }

        AddPiece(
            new MeshBuilder().Loft(9, s_paint.Dark(0.8f), new(-0.015f, Radius), new(0.015f, Radius)), new(Radius * 1.6f, 0.03f, Radius * 1.6f),
            new(0.02f, Height + 0.3f, 0), 0);
        pieces.Add(new ExplosionEffect
        {
            ExplodingParts = [.. pieces.Transform.Children.Select(piece => piece.Owner)], CenterPointOfExplosion = new(0, 0.1f, 0),
            ExplosionForceMultiplier = 15
        });
        return pieces;

        // Bent and torn, or it would pass for a board.
        static MeshBuilder Scrap(Vector3 size, Color ink)
        {
            (var x, var y) = (size.X / 2, size.Y / 2);
            return new MeshBuilder()
                .Sheet(ink, new(-x, -y * 0.6f, 0), new(0, -y, 0.05f), new(0, y * 0.7f, 0.05f), new(-x * 0.7f, y, 0))
                .Sheet(ink.Dark(0.75f), new(0, -y, 0.05f), new(x, -y * 0.3f, -0.02f), new(x * 0.6f, y, -0.02f), new(0, y * 0.7f, 0.05f));
        }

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
