namespace Ashmere.Content.Environments;

using Ashmere.Content.Weapons;
using static Korvane.Engine.Color;

/// <summary>The trader's shelves and his counter, by lantern light.</summary>
internal static class TradersShop
{
    private static readonly Func<MeshBuilder>[] s_goods =
    [
        () => Goods.Bottle(Hex("#C8553A"), Inks.Wood, true), () => Goods.Food(Hex("#C8553A")), () => Goods.Food(Hex("#3E9C95")), () => Goods.Bottle(Hex("#8A63B0"), Inks.Wood),
        Goods.Ammunition, () => Goods.Food(Hex("#F2B84B")), Goods.Fuel, () => Goods.Bottle(Hex("#7DB08A"), Inks.Wood, true), () => Goods.Bottle(Hex("#F2B84B"), Inks.Wood),
    ];

    /// <summary>The place in the middle of a shelf is empty, and a paper says what stood there.</summary>
    /// <param name="empty">The height of that shelf.</param>
    public static MeshBuilder EmptyPlace(out float empty)
    {
        var mesh = new MeshBuilder();
        AddWall(mesh, 0.42f);
        // The last two are hidden, but in tall windows.
        float[] shelves = [-0.2f, 0.9f, 2, 3.1f, -1.45f, -2.6f];
        empty = shelves[1] + 0.04f;
        for (var shelf = 0; shelf < shelves.Length; shelf++)
        {
            mesh.Box(new(0, shelves[shelf], 0.1f), new(8, 0.08f, 0.62f), Hex("#9A6642")).Box(new(0, shelves[shelf] - 0.09f, -0.17f), new(8, 0.12f, 0.05f), Hex("#7C4F36"));
            for (var i = 0; i < 11; i++)
            {
                var x = -2.5f + i * 0.5f;
                if (shelf != 1 || MathF.Abs(x) >= 0.7f)
                    AddGoods(mesh, i * 3 + shelf * 5, i, new(x, shelves[shelf] + 0.04f, 0.06f), 1.42f);
            }
        }

        mesh.Ground(Hex("#C08A5E"), empty + 0.003f, new(-0.5f, -0.14f), new(0.5f, -0.14f), new(0.46f, 0.3f), new(-0.46f, 0.3f));
        return mesh.Box(new(0, empty - 0.28f, -0.215f), new(0.66f, 0.46f, 0.02f), Colors.Bone).Box(new(0, empty - 0.08f, -0.235f), new(0.06f, 0.06f, 0.03f), Colors.Rot);
    }

    /// <summary>With room for somebody between the counter and the shelves.</summary>
    public static MeshBuilder Counter()
    {
        var mesh = new MeshBuilder();
        AddWall(mesh, 1.72f);
        foreach (var y in (ReadOnlySpan<float>)[0.95f, 1.75f, 2.55f, 3.35f])
        {
            mesh.Box(new(0, y, 1.4f), new(8, 0.07f, 0.56f), Hex("#8A5A3C"));
            for (var i = 0; i < 12; i++)
                AddGoods(mesh, i * 3 + (int)(y * 5), i, new(-2.7f + i * 0.5f, y + 0.035f, 1.36f), 1.25f);
        }

        mesh.Box(new(0, 0.97f, -0.62f), new(8, 0.09f, 0.8f), Hex("#B47E52")).Box(new(0, 0.4f, -1), new(8, 1.1f, 0.08f), Hex("#7C4F36"));
        for (var i = 0; i < 13; i++)
            mesh.Box(new(-3.9f + i * 0.65f, 0.4f, -1.05f), new(0.06f, 1.1f, 0.06f), Hex("#5E3A2A"));
        AddFloor(mesh, 0);
        return mesh;
    }

    /// <summary>A lower counter, for large things. Its top is at 0.41 m.</summary>
    public static MeshBuilder LowCounter()
    {
        var mesh = new MeshBuilder();
        AddWall(mesh, 2.4f);
        mesh.Box(new(0, 0.36f, -0.1f), new(7, 0.1f, 1.9f), Hex("#A9764C")).Box(new(0, -0.3f, -0.98f), new(7, 1.24f, 0.1f), Hex("#7C4F36"));
        for (var i = 0; i < 9; i++)
            mesh.Box(new(-2.8f + i * 0.7f, -0.3f, -1.04f), new(0.06f, 1.2f, 0.06f), Hex("#5E3A2A"));
        AddFloor(mesh, -0.9f);
        for (var shelf = 0; shelf < 3; shelf++)
        {
            mesh.Box(new(0, 1.42f + shelf * 0.85f, 2.1f), new(6.4f, 0.07f, 0.52f), Hex("#8A5A3C"));
            for (var i = 0; i < 8; i++)
                AddGoods(mesh, i * 3 + shelf * 5, i, new(-2.05f + i * 0.58f, 1.455f + shelf * 0.85f, 2.05f), 1.35f);
        }

        return mesh.Add(Goods.Coins(), new(-1.06f, 0.41f, -0.5f), yaw: 30, scale: 0.9f);
    }

    private static void AddWall(MeshBuilder mesh, float z)
    {
        mesh.Box(new(0, 2, z + 0.1f), new(12, 12, 0.1f), Hex("#22383A"));
        for (var i = 0; i < 15; i++)
            mesh.Box(new(-4.2f + i * 0.6f, 2, z + i % 2 * 0.02f), new(0.57f, 9, 0.1f), Hex(i % 3 == 1 ? "#3E5A58" : "#365250"));
    }

    /// <summary>Before the counter. Only tall windows show it.</summary>
    private static void AddFloor(MeshBuilder mesh, float height)
    {
        for (var i = 0; i < 16; i++)
        {
            var x = -4.8f + i * 0.6f;
            mesh.Ground(Hex(i % 2 == 0 ? "#4E3628" : "#463024"), height, new(x, -6), new(x + 0.6f, -6), new(x + 0.6f, -1), new(x, -1));
        }

        mesh.Box(new(0, height + 0.06f, -1.08f), new(8, 0.12f, 0.06f), Hex("#3A241B"));
    }

    private static void AddGoods(MeshBuilder mesh, int kind, int turn, Vector3 place, float scale) =>
        mesh.Add(s_goods[kind % s_goods.Length](), place, yaw: 180 + turn * 37 % 50 - 25, scale: scale);
}
