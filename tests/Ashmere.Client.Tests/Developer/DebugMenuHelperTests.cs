/*
 * Checks that a session token is written as groups of hex digits joined by dashes, and that
 * escaping turns a space into %20, not a plus.
 */
namespace Ashmere.Client.Tests.Services;

using Ashmere.Client.Services;

public sealed class DebugMenuHelperTests
{
    [Fact]
    public void A_session_is_shown_as_the_backend_shows_it()
    {
        byte[] token = [0x12, 0x34, 1, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF];
        Assert.Equal("1234-0000000000000001-00000001ffffffff", DebugMenuHelper.FormatSessionToken(token));
        Assert.Equal("a%20b%2Bc", DebugMenuHelper.EscapeURL("a b+c"));
    }
}
