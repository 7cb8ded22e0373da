namespace Korvane.Engine.Tests.Text;

public sealed class VectorIconTests
{
    private const string Square = "M4 4h16v16h-16Z";

    /// <summary>Whether a point of the 24-unit grid, y down, belongs to the icon.</summary>
    public static TheoryData<VectorIcon, float, float, bool> Shapes => new()
    {
        { new VectorIcon("square").Fill(Square), 12, 12, true },
        { new VectorIcon("square").Fill(Square), 12, 2, false },
        { new VectorIcon("hole").Fill(Square + "M9 9h6v6h-6Z"), 12, 12, false },
        { new VectorIcon("hole").Fill(Square + "M9 9h6v6h-6Z"), 6, 12, true },
        { new VectorIcon("line").Stroke("M4 20 20 4", 3), 12, 12, true },
        { new VectorIcon("line").Stroke("M4 20 20 4", 3), 8, 8, false },
        { new VectorIcon("ring").Ring(12, 12, 8), 12, 12, false },
        { new VectorIcon("ring").Ring(12, 12, 8), 20, 12, true },
        { new VectorIcon("box").Box(4, 4, 16, 16, 8), 5, 5, false },
        { new VectorIcon("arc up").Fill("M4 12a8 8 0 0 1 16 0Z"), 12, 6, true },
        { new VectorIcon("arc up").Fill("M4 12a8 8 0 0 1 16 0Z"), 12, 16, false },
        { new VectorIcon("curve").Fill("M4 4c0 12 16 12 16 0Z"), 12, 12, true },
        { new VectorIcon("tight numbers").Fill("M4-4.5.5.5-4 4Z").Disc(12, 12, 2), 12, 12, true },
    };

    [Theory]
    [MemberData(nameof(Shapes))]
    public void Shapes_cover_what_they_should(VectorIcon icon, float x, float y, bool inside)
    {
        var field = FontTests.Read(icon.Glyph(64), new Vector2(x / 24, 1 - y / 24));
        Assert.True(inside ? field > 128 : field < 128, $"{icon.Name}: {field} at {x}, {y}");
    }

    [Fact]
    public void Distances_are_exact()
    {
        // At a size of 48 texels, a unit of the grid is two texels.
        var glyph = new VectorIcon("square").Fill(Square).Glyph(48);
        foreach (var units in (float[])[-3, -1, 0, 1, 3])
        {
            var expected = 127.5f + 2 * units / DistanceField.Reach * 127.5f;
            Assert.Equal(expected, FontTests.Read(glyph, new Vector2((4 + units) / 24, 0.5f)), 5f);
        }
    }

    [Fact]
    public void Overlapping_contours_of_a_letter_leave_no_edge_inside()
    {
        var outline = new Outline();
        foreach (var left in (float[])[0, 20])
        {
            outline.MoveTo(new Vector2(left, 0));
            outline.LineTo(new Vector2(left, 40));
            outline.LineTo(new Vector2(left + 40, 40));
            outline.LineTo(new Vector2(left + 40, 0));
            outline.Close();
        }

        var field = new byte[60 * 40];
        DistanceField.Draw([outline], Matrix3x2.Identity, 60, 40, field);
        Assert.Equal(255, field[(20 * 60) + 20]);
        Assert.Equal(255, field[(20 * 60) + 40]);
    }

    [Fact]
    public void A_wrong_path_says_what_is_wrong() =>
        Assert.Contains("'X'", Assert.Throws<FormatException>(() => new VectorIcon("bad").Fill("M0 0X4")).Message);
}
