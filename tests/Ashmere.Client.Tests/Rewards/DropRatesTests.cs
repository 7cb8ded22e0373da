namespace Ashmere.Client.Tests.Rewards;

using Ashmere.Client.Tests.Ui;
using Ashmere.Model.Content;
using Ashmere.UX;

public sealed class DropRatesTests
{
    [Theory]
    [InlineData(0, "0")]
    [InlineData(0.0004, "0.0")]
    [InlineData(0.005, "0.5")]
    [InlineData(0.1234, "12")]
    [InlineData(0.996, "100")]
    [InlineData(1, "100")]
    public void Small_chances_are_not_rounded_away(double chance, string text)
    {
        Korvane.Sdk.UX.Globalization.Localization.Instance = new EchoTexts();
        Assert.Equal($"GenericPercent|{text}", DropRatesViewModel.GetDropRateText(new() { [ItemRarity.Epic] = chance }, ItemRarity.Epic));
    }
}
