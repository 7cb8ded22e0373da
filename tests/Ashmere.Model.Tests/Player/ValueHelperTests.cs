namespace Ashmere.Model.Tests;

using System.Text;
using Ashmere.Model.Content;
using Korvane.Sdk.Serializers;

public sealed class ValueHelperTests
{
    [Fact]
    public void Ranges_end_before_their_end()
    {
        Assert.False(new TimeRange(0, 10).Overlaps(new TimeRange(10, 20)));
        Assert.True(new TimeRange(0, 11).Overlaps(new TimeRange(10, 20)));
        Assert.True(new TimeRange(20, 10).IsEmpty);
        Assert.Throws<ArgumentOutOfRangeException>(() => IntRange.FromTo(5, 3));
        Assert.False(IntRange.FromTo(3, 5).Contains(5));

        var day = new TimeRange(5, 5 + 600000);
        Assert.Equal(day, new TimeRange(new RandomModel(1), day, 600000));
        Assert.Throws<ArgumentException>(() => new TimeRange(new RandomModel(1), day, 660000));
        for (var seed = 0; seed < 20; seed++)
        {
            var part = new TimeRange(new RandomModel(seed), day, 120000);
            Assert.True(part.Start >= day.Start && part.End <= day.End && (part.Start - day.Start) % 60000 == 0);
        }
    }

    [Fact]
    public void The_list_keeps_the_first_fifty_also_when_loaded()
    {
        var list = new OrderedFixedSizeList<int>();
        foreach (var number in Enumerable.Range(0, 60).Reverse())
            list.Add(number);
        list.Add(50);
        Assert.Equal(Enumerable.Range(0, 50), list);
        Assert.Throws<NotSupportedException>(() => list[0] = 1);
        Assert.Throws<NotSupportedException>(() => list.Insert(0, 1));

        var serializer = new JsonSerializer();
        Assert.Equal([1, 2, 3], serializer.Deserialize<OrderedFixedSizeList<int>>(Encoding.UTF8.GetBytes("[3,1,2]"))!);
        Assert.Equal(list, serializer.Deserialize<OrderedFixedSizeList<int>>(serializer.Serialize(list))!);
    }

    [Theory]
    [InlineData("a b", "c b", true, false)]
    [InlineData("a b", "b a c", true, true)]
    [InlineData("a b", "ab", false, false)]
    [InlineData("", "a", false, true)]
    [InlineData("a", null, false, false)]
    public void Tags_are_whole_words(string? tags, string? others, bool fitsOne, bool fitsAll) =>
        Assert.Equal((fitsOne, fitsAll), (TagHelpers.FitsTag(tags, others), TagHelpers.FitsAllTags(tags, others)));

    [Theory]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(4, "IV")]
    [InlineData(0, "")]
    public void Numbers_have_roman_forms(int number, string text) => Assert.Equal(text, MathHelper.ToRomanNotation(number));

    [Fact]
    public void Safehouses_round_what_they_pay_for_each_survivor()
    {
        var upgrade = new SafehouseUpgrade { SCMultiplier = 1, FounderBonus = 1 };
        var ged = TestData.Create();
        Assert.Equal(7.5, CurrencyHelpers.GetSafehouseSoftCurrencyDropAmountPrecise(ged, upgrade, 3, false, true, 1));
        Assert.Equal(6, CurrencyHelpers.GetSafehouseSoftCurrencyDropAmountReal(ged, upgrade, 3, false, true, 1));
        Assert.Equal(15, CurrencyHelpers.GetSafehouseSoftCurrencyDropAmountReal(ged, upgrade, 3, true, false, 1));
    }
}
