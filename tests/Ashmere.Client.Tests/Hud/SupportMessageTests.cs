namespace Ashmere.Client.Tests.Hud;

using Ashmere.Model;
using Ashmere.UX;

public sealed class SupportMessageTests
{
    [Theory]
    [InlineData(@"Sorry.\nIt's \u0041 gift.", "Sorry.\nIt's A gift.")]
    [InlineData(@"Thanks for playing \o/", @"Thanks for playing \o/")]
    [InlineData(@"C:\Games \x4 \", @"C:\Games \x4 \")]
    public void Support_may_write_any_backslash(string written, string read) =>
        Assert.Equal(read, new SupportCampaignViewModel(new SupportCampaign(Guid.Empty, "Hi", written, []), null, null).Message);
}
