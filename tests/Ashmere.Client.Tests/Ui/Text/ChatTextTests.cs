/*
 * Checks the text helpers behind chat and data cells: turning addresses into links, removing tags,
 * and writing values as text and reading them back. The methods under test are static and take
 * their whole input as arguments, so no world or localization is set up and the tests do not
 * depend on each other.
 */
namespace Ashmere.Client.Tests.Ui.Text;

using System.Diagnostics;
using System.Numerics;
using Ashmere.UX;
using Korvane.Sdk.Math;

public sealed class ChatTextTests
{
    /// <summary>
    /// The address fills both places, as target and as visible text. FF0000FF is the opaque red
    /// passed to Linkify.
    /// </summary>
    private const string Link = "<color=#FF0000FF><u><link=\"{0}\">{0}</link></u></color>";

    [Theory]
    [InlineData("see https://a.example/x_(y) now", "https://a.example/x_(y)", true)]
    [InlineData("see www.a.example now", "www.a.example", false)]
    [InlineData("see a.com/bc now", "a.com/bc", false)]
    public void Words_that_are_addresses_become_links(string text, string address, bool needProtocol) =>
        Assert.Equal(text.Replace(address, string.Format(null, Link, address)), TextHelpers.Linkify(text, new Color(1, 0, 0), needProtocol));

    /// <summary>
    /// A full stop and a space after the address prevent the link, mailto does not count as a
    /// protocol, and double spaces survive.
    /// </summary>
    [Theory]
    [InlineData("go to https://a.example/x. Then", true)]
    [InlineData("mailto:a@b.example", true)]
    [InlineData("no address  at all", false)]
    public void Other_words_stay(string text, bool needProtocol) => Assert.Equal(text, TextHelpers.Linkify(text, Color.White, needProtocol));

    [Fact]
    public void Nobody_can_stop_the_game_with_an_odd_text()
    {
        var clock = Stopwatch.StartNew();
        // Thousands of unclosed brackets would take a badly backtracking pattern extremely long.
        // Only the time is checked, not the result.
        TextHelpers.Linkify("http://" + string.Concat(Enumerable.Repeat("a(", 5000)), Color.White, true);
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 5);
    }

    [Fact]
    public void Tags_can_be_taken_out() => Assert.Equal("Bold move", TextHelpers.RemoveTags("<b>Bold</b> move"));

    [Fact]
    public void Values_survive_the_way_into_a_cell_and_back()
    {
        Assert.Equal(("1.5", "0.1235"), (1.5f.ToMaxFourDecimalsString(), 0.123456f.ToMaxFourDecimalsString()));
        Assert.Equal("1,-2.5,0", new Vector3(1, -2.5f, 0).ToCSV());
        Assert.Equal("0,90,0", Angles.ToRotation(0, 90).ToCSV());
        Assert.True(CSVExtensions.FromCSV("1", "-2.5", "0", out Vector3 vector));
        Assert.Equal(new Vector3(1, -2.5f, 0), vector);
        // A part that cannot be read makes the whole vector fail, and the out value becomes the
        // given default, not a half-read vector.
        Assert.False(CSVExtensions.FromCSV("1", "x", "0", out vector, Vector3.One));
        Assert.Equal(Vector3.One, vector);
        Assert.True(CSVExtensions.TryParseRgbaHexString(new Color(1, 0.5f, 0, 1).ToRgbaHexString(), out var color));
        // 0.5 of 255 is 127.5 and is rounded up to 128, hex 80. The alpha is dropped in this form.
        Assert.Equal("FF8000", color.ToRgbHexString());
        // A readable "0" wins over the second argument, which is true here.
        Assert.Equal((true, false, true), (CSVExtensions.TryParseBoolFromIntString("1"), CSVExtensions.TryParseBoolFromIntString("0", true),
            CSVExtensions.TryParseBoolFromIntString("true", true)));
    }
}
