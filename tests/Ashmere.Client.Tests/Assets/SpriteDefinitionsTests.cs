namespace Ashmere.Client.Tests.Services.Art;

using Ashmere.Client.Services;
using Ashmere.Model.Content;

public sealed class SpriteDefinitionsTests
{
    private readonly World _world = new();
    private readonly SpriteDefinitions _catalogue = new();

    [Fact]
    public void Items_come_first_and_beginnings_match()
    {
        _catalogue.ItemSprites.Add(new SpriteData { Name = "Card", NameMatchType = SpriteNameMatchType.Prefix });
        _catalogue.UserDefinedSprites.AddRange([new SpriteData { Name = "CardBack" }, new SpriteData { Name = "Chest", Icon = Icon() }]);
        Assert.Same(_catalogue.ItemSprites[0], _catalogue.GetData("CardBack", SpriteCategory.All));
        Assert.Same(_catalogue.UserDefinedSprites[0], _catalogue.GetData("CardBack", SpriteCategory.UserDefined));
        Assert.Same(_catalogue.UserDefinedSprites[1], _catalogue.GetData("Chest", SpriteCategory.NonDownloaded));
        Assert.Null(_catalogue.GetData("Chest", SpriteCategory.Items));
        Assert.Null(_catalogue.GetData("", SpriteCategory.All));

        _catalogue.DefaultSprite = Icon();
        Assert.Same(_catalogue.DefaultSprite, _catalogue.Get("Nothing"));
        Assert.Same(_catalogue.DefaultSprite, _catalogue.Get("CardBack"));
        Assert.False(_catalogue.TryToGetSprite("CardBack", SpriteCategory.All, out _));
        Assert.Equal("Item with id \"Nothing\" does not exist in SpriteDefinitions.", Assert.Throws<ArgumentException>(() => _catalogue.GetObject3D("Nothing")).Message);
        Assert.Equal("Item with id \"Chest\" does not have a 3D object template available.", Assert.Throws<ArgumentException>(() => _catalogue.GetObject3D("Chest")).Message);
        Assert.False(_catalogue.AssetsAvailableFor("Chest"));
    }

    [Fact]
    public void Art_that_is_made_by_code_waits_until_it_is_asked_for()
    {
        var made = 0;
        var data = new SpriteData { Name = "Lantern", DrawIcon = () => { made++; return Icon(); } };
        Assert.Equal(0, made);
        Assert.Same(data.Icon, data.Icon);
        Assert.Equal(1, made);
    }

    [Fact]
    public void The_entries_follow_the_game_data()
    {
        _catalogue.ItemSprites.AddRange([new SpriteData { Name = "Old" }, new SpriteData { Name = "Ammo" }]);
        SpriteDefinitions.AutoCreateAndRemove(new Ged { Item = [new Item { Id = "Ammo" }, new Item { Id = "New" }] });
        Assert.Equal(["Ammo", "New"], _catalogue.ItemSprites.Select(data => data.Name));
    }

    private static Sprite Icon() => new(new Picture(1, 1));
}
