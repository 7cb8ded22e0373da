namespace Ashmere.Model.Tests.Content;

using Ashmere.Model.Content;

public sealed class LocalizationDataTests
{
    [Fact]
    public void An_empty_root_answers_every_call_alike()
    {
        var texts = LocalizationData.CreateEmpty();
        for (var call = 0; call < 2; call++)
        {
            Assert.Null(texts.Find<Localization>("Some.Text"));
            Assert.Throws<KeyNotFoundException>(() => texts.Get<Localization>("Some.Text"));
        }
        Assert.Empty(texts.All<Localization>());
        Assert.Throws<TypeArgumentException>(() => texts.Find<Item>("Some.Text"));
        Assert.Throws<TypeArgumentException>(() => texts.Where<Item>(null));
        Assert.Throws<TypeArgumentException>(() => new LocalizationData().Where<Localization>(null));
    }

    [Fact]
    public void The_first_lookup_fixes_what_later_ones_find()
    {
        var texts = new LocalizationData
        {
            Localization = [new Localization { Id = "a", EnEn = "old" }, new Localization { Id = "a", EnEn = "new" }],
        };
        Assert.Equal("new", texts.Get<Localization>("a").EnEn);
        texts.Localization.Add(new Localization { Id = "b" });
        Assert.Null(texts.Find<Localization>("b"));
        Assert.Equal(3, texts.All<Localization>().Count);
    }
}
