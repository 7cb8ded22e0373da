namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>The sky over the lake at dusk, with the sun and hills before it, as the ground of banners and windows.</summary>
internal static class DuskHills
{
    private static readonly Color s_top = Color.Hex("#27485A"), s_middle = Color.Hex("#A6606A"), s_low = Color.Hex("#F08A55"), s_sun = Color.Hex("#FFE7A8");

    public static readonly Color Far = Color.Hex("#8E5260"), Near = Color.Hex("#5F4756");

    /// <summary>Three fades, one below the other.</summary>
    public static UiNode Sky(float height, float radius)
    {
        var middle = height * 0.5f;
        return new UiNode("Sky")
        {
            new UiNode("Upper") { new UiShape { Color = s_top, LowerColor = s_middle, Corners = new Corners(radius, 0), TakesInput = false } }.Top(middle + 1),
            new UiNode("Lower") { new UiShape { Color = s_middle, LowerColor = s_low, TakesInput = false } }.Top(height - middle, middle),
        }.Top(height);
    }

    /// <summary>With two halos.</summary>
    public static UiNode[] Sun(float radius, float x, float y) =>
        [Disc(radius * 1.77f, 0.1f, x, y), Disc(radius * 1.4f, 0.14f, x, y), Disc(radius, 1, x, y)];

    /// <summary>Its top stands that high over the lower edge.</summary>
    public static UiNode Hill(Color ink, float x, float width, float height)
    {
        var hill = new UiNode("Hill") { Shape(ink).Size(width / MathF.Sqrt(2), width / MathF.Sqrt(2)).Anchor(At.Middle).Out(out var slope) }.Size(0, 0).Anchor(At.LowerLeft, x, 0);
        slope.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 4);
        hill.Transform.LocalScale = new Vector3(1, height / (width / 2), 1);
        return hill;
    }

    /// <summary>The last stands in front.</summary>
    public static UiNode Range(params ReadOnlySpan<(string Ink, float X, float Width, float Height)> hills)
    {
        var range = new UiNode("Range").Fill();
        foreach ((var ink, var x, var width, var height) in hills)
            range.Add(Hill(Color.Hex(ink), x, width, height));
        return range;
    }

    private static UiNode Disc(float radius, float alpha, float x, float y) =>
        new UiNode("Sun") { new UiShape { Color = s_sun.WithAlpha(alpha), Corners = radius, TakesInput = false } }.Size(radius * 2, radius * 2)
            .Anchor(At.UpperLeft, At.Middle, x, -y);
}
