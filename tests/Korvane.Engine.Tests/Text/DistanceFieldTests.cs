namespace Korvane.Engine.Tests.Text;

public sealed class DistanceFieldTests
{
    [Fact]
    public void Strokes_that_share_a_side_fill_nothing_beside_them()
    {
        // The corner of many Korean letters: both strokes begin at the same left side.
        var corner = new Outline();
        Stroke(corner, 10, 20, 20, 50);
        Stroke(corner, 10, 10, 50, 25);
        var field = new byte[64 * 64];
        DistanceField.Draw([corner], Matrix3x2.Identity, 64, 64, field);
        Assert.True(At(15, 22) > 128 && At(40, 22) > 128);
        Assert.True(At(60, 22) < 128 && At(60, 40) < 128);

        Assert.True(At(22, 40) < 128);
        DistanceField.Draw([corner], Matrix3x2.Identity, 64, 64, field, bolder: 4);
        Assert.True(At(22, 40) > 128 && At(26, 40) < 128);

        int At(int x, int y) => field[(63 - y) * 64 + x];

        static void Stroke(Outline outline, float left, float low, float right, float high)
        {
            outline.MoveTo(new Vector2(left, low));
            outline.LineTo(new Vector2(right, low));
            outline.LineTo(new Vector2(right, high));
            outline.LineTo(new Vector2(left, high));
            outline.Close();
        }
    }
}
