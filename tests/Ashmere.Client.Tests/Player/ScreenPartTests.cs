namespace Ashmere.Client.Tests.Player;

using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;

public sealed class ScreenPartTests
{
    private readonly World _world = new();

    public ScreenPartTests()
    {
        Ged.Instance = new Ged
        {
            Configuration = [new() { Id = "Shown", StringValue = "Coins,Gems" }],
            FeatureUnlocks = [new() { Id = nameof(GameFeature.UnlockShop), MasterEnabled = false }],
        };
        Ged.Instance.Initialize();
        GameFeatureManager.Instance.Init(new PlayerModel());
    }

    [Theory]
    [InlineData(GameFeature.UnlockShop, false, false)]
    [InlineData(GameFeature.UnlockShop, true, true)]
    [InlineData(GameFeature.Quests, false, true)]
    [InlineData(GameFeature.Quests, true, false)]
    public void A_part_depends_on_a_feature(GameFeature feature, bool negate, bool shows)
    {
        SceneObject other = _world.ActiveScene.Add("Other"), root = _world.ActiveScene.Add("Root");
        var child = root.AddChild(new SceneObject("Child"));
        root.Add(new FeatureEnable { Feature = feature, Negate = negate, SetChildrenEnabled = true, Remove = other });
        _world.Frame(0.02f);
        Assert.Equal((shows, shows), (child.Active, other.Alive() == null));
    }

    [Theory]
    [InlineData("Shown", true, "Coins")]
    [InlineData("Missing", true, "Coins Food")]
    [InlineData("Missing", false, "")]
    public void A_tunable_names_what_shows(string key, bool byDefault, string shown)
    {
        var root = new SceneObject("Root");
        foreach (var name in (string[])["Coins", "Food"])
            root.AddChild(new SceneObject(name));
        root.Add(new ConfigEnable { ConfigKey = key, EnableByDefault = byDefault });
        _world.ActiveScene.Add(root);
        Assert.Equal(shown, string.Join(' ', root.Transform.Children.Where(child => child.Owner.Active).Select(child => child.Owner.Name)));
    }
}
