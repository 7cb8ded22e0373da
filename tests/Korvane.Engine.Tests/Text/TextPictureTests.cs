namespace Korvane.Engine.Tests.Text;

public sealed class TextPictureTests
{
    [Fact]
    public void Letters_are_solid_stand_where_they_should_and_have_soft_edges()
    {
        var picture = TextPicture.Write("I\nII", Fonts.Title(700), 48);
        int[] upper = Row(24), lower = Row(picture.Height - 24);
        Assert.Equal([1, 2], new[] { Strokes(upper), Strokes(lower) });
        Assert.Equal(255, upper[picture.Width / 2]); // in the middle, above the two
        Assert.InRange(lower[picture.Width / 2], 0, 60);
        Assert.Contains(upper, ink => ink is > 0 and < 255);
        Assert.All(Row(0), ink => Assert.Equal(0, ink));

        int[] Row(int y) => [.. Enumerable.Range(0, picture.Width).Select(x => (int)picture.Pixels[(y * picture.Width + x) * 4 + 3])];

        static int Strokes(int[] row) => row.Where((ink, x) => ink > 127 && (x == 0 || row[x - 1] <= 127)).Count();
    }

    [Fact]
    public void An_icon_that_no_screen_has_shown_yet_is_there_at_once()
    {
        var picture = TextPicture.Write(new VectorIcon("square").Fill("M4 4h16v16h-16Z"), 24);
        Assert.Equal([0, 255], new[] { Ink(1, 12), Ink(12, 12) });

        int Ink(int x, int y) => picture.Pixels[(y * picture.Width + x) * 4 + 3];
    }
}
