namespace Ashmere.Model.Tests.Content;

using Ashmere.Model.Content;

public sealed class ShopSectionTests
{
    [Fact]
    public void The_names_given_one_by_one_become_the_list()
    {
        var section = new ShopSection { ShopItemNames = ["old"], ShopItemName2 = "b", ShopItemName4 = "", ShopItemName5 = "e" };
        section.PrepareShopItemNames();
        Assert.Equal(["b", "e"], section.ShopItemNames);
    }
}
