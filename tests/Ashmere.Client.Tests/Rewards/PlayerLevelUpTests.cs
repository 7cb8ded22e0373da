using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.Popup;

namespace Ashmere.Client.Tests.Rewards;

public sealed class PlayerLevelUpTests : IDisposable
{
    public void Dispose() => Ged.Instance = null;

    [Fact]
    public void What_a_level_opens_comes_page_by_page_and_begins_anew()
    {
        Bring(cards: 5, GameFeature.Storyline, GameFeature.Quests, GameFeature.Safehouse, GameFeature.RallyFlag);
        var viewModel = new PlayerLevelUpPopup.PlayerLevelUpViewModel(new PlayerModel { Level = 3 }, null!);
        Assert.Equal((false, false), (viewModel.ShowsItems, viewModel.ShowsFeatures));
        foreach ((int cards, int features) in ((int, int)[])[(4, 0), (1, 0), (0, 3), (0, 1), (4, 0)])
        {
            Assert.True(viewModel.TurnPage());
            Assert.Equal((cards, features), (viewModel.ShownItems.Length, viewModel.ShownFeatures.Length));
        }
    }

    [Fact]
    public void A_single_page_stays()
    {
        Bring(cards: 2);
        var viewModel = new PlayerLevelUpPopup.PlayerLevelUpViewModel(new PlayerModel { Level = 3 }, null!);
        Assert.Equal((true, false), (viewModel.TurnPage(), viewModel.TurnPage()));
        Assert.True(viewModel.ShowsItems);
    }

    private static void Bring(int cards, params GameFeature[] features)
    {
        Ged.Instance = new Ged
        {
            Item = [.. Enumerable.Range(0, 8).Select(i => new Item { Id = $"Card{i}", Type = ItemType.Food, UnlockLevel = i < cards ? 3 : 4 })],
            FeatureUnlocks =
            [
                .. features.Select(feature => new FeatureUnlocks
                {
                    Id = feature.ToString(), MasterEnabled = true, IsAccomplishment = true, Requirement = [new() { CheckpointId = "PlayerLevel3" }],
                }),
            ],
        };
        Ged.Instance.Initialize();
    }
}
