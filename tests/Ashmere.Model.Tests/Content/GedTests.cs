namespace Ashmere.Model.Tests.Content;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class GedTests
{
    private readonly Ged _ged = new()
    {
        Id = "test",
        Item = [new Item { Id = "Coin" }, new Item { Id = "Gem" }, new Item { Id = "Coin", HardCap = 7 }],
        Configuration =
        [
            new Configuration
            {
                Id = "Some.Key",
                IntValue = 3,
                LongValue = 1L << 40,
                BoolValue = true,
                FixedPointValue = FixedPoint.CreateWithInternalValue(98304),
                StringValue = "text",
            },
            new Configuration { Id = "Bare.Key" },
        ],
        FTUEConfiguration = [new FTUEConfiguration { Id = "FTUE.Key", IntValue = 5 }],
    };

    public GedTests() => _ged.Initialize();

    [Fact]
    public void Rows_are_found_by_id_and_the_last_of_equal_ids_counts()
    {
        Assert.Equal(7, _ged.Get<Item>("Coin").HardCap);
        Assert.Equal(3, _ged.All<Item>().Count);
        Assert.Same(_ged.Item, _ged.Where<Item>(null));
        Assert.Equal([0, 7], _ged.Where<Item>(item => item.Id == "Coin").Select(item => item.HardCap));
        Assert.Null(_ged.Find<Item>("coin"));
        Assert.Null(_ged.Find<Weapon>("Coin"));
    }

    [Fact]
    public void What_is_missing_is_named()
    {
        Assert.Equal(
            "Item with id Nope of type Item could not be found from the test data",
            Assert.Throws<KeyNotFoundException>(() => _ged.Get<Item>("Nope")).Message);
        foreach (var lookUp in new Action[]
        {
            () => _ged.Get<Weapon>("Coin"), () => _ged.Where<Weapon>(null), () => _ged.All<Weapon>(),
        })
        {
            var error = Assert.Throws<TypeArgumentException>(lookUp);
            Assert.Equal((typeof(Weapon), "Not supported by test"), (error.ArgumentType, error.Message));
            Assert.StartsWith("Type: Ashmere.Model.Content.Weapon: ", error.ToString());
        }
        Assert.Throws<TypeArgumentException>(() => _ged.Where<ShopSection>(null));
        Assert.Throws<ArgumentNullException>(() => _ged.Find<Item>(null!));
    }

    [Fact]
    public void A_tunable_is_read_in_the_type_that_code_asks_for()
    {
        Assert.Equal(
            ("text", 3, 1L << 40, true, 1.5f, new FixedPoint(1.5)),
            (_ged.GetConfig<string>("Some.Key"), _ged.GetConfig<int>("Some.Key"), _ged.GetConfig<long>("Some.Key"),
                _ged.GetConfig<bool>("Some.Key"), _ged.GetConfig<float>("Some.Key"), _ged.GetConfig<FixedPoint>("Some.Key")));
        Assert.Null(_ged.GetConfig<string?>("Bare.Key"));
        Assert.Equal(5, _ged.GetFTUEConfig<int>("FTUE.Key"));
    }

    [Fact]
    public void Unknown_tunables_and_types_are_errors()
    {
        (Action Read, string Message)[] cases =
        [
            (() => _ged.GetConfig<int>("some.key"), "Unknown config entry some.key"),
            (() => _ged.GetConfig<short>("Some.Key"), "Unsupported config type Int16"),
            (() => _ged.GetFTUEConfig<int>("Some.Key"), "Unknown FTUE config entry Some.Key"),
            (() => _ged.GetFTUEConfig<double>("FTUE.Key"), "Unsupported FTUE config type Double"),
        ];
        Assert.All(cases, item => Assert.Equal(item.Message, Assert.Throws<ArgumentException>(item.Read).Message));
    }

    [Fact]
    public void Lookups_allocate_nothing()
    {
        LookUp();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            LookUp();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void LookUp()
        {
            _ged.Get<Item>("Gem");
            _ged.Find<Item>("Nope");
            _ged.GetConfig<int>("Some.Key");
            _ged.GetConfig<float>("Some.Key");
            _ged.GetConfig<string>("Some.Key");
            _ged.GetConfig<FixedPoint>("Some.Key");
        }
    }

    [Fact]
    public void A_fair_changes_its_first_days_each_year_and_some_things_until_its_stalls_close()
    {
        var ged = TestData.Create(ged =>
        {
            ged.EventCalendar =
            [
                new() { Id = "Fair", Active = true, StartTime = 10 * TestData.DayMs, HookDuration = 7 * 86400, ShopDuration = 16 * 86400 },
                new() { Id = "Fair28", Active = true, StartTime = 400 * TestData.DayMs, HookDuration = 7 * 86400, ShopDuration = 16 * 86400 },
            ];
            ged.Configuration!.AddRange(
            [
                new() { Id = "Hats", StringValue = "no" }, new() { Id = "Fair/Hats", StringValue = "yes" },
                new() { Id = "Snow", StringValue = "no" }, new() { Id = "Fair/Stalls/Snow", StringValue = "yes" },
            ]);
        });
        foreach (var (day, hats, snow) in new[]
            { (9.9, "no", "no"), (10, "yes", "yes"), (12.9, "yes", "yes"), (13, "no", "yes"), (25.9, "no", "yes"), (26, "no", "no"), (401, "yes", "yes"), (404, "no", "yes") })
        {
            ged.ApplySeason((long)(day * TestData.DayMs));
            Assert.Equal((hats, snow), (ged.Get<Configuration>("Hats").StringValue, ged.Get<Configuration>("Snow").StringValue));
        }
    }
}
