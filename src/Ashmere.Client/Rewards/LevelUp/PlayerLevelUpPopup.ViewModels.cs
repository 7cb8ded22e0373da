using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.ViewModel;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX.Popup;

public sealed partial class PlayerLevelUpPopup
{
    /// <summary>What a level opens, some of it at a time.</summary>
    public sealed class PlayerLevelUpViewModel : ViewModelBase
    {
        private const int CardsPerPage = 4, FeaturesPerPage = 3;

        private readonly List<object[]> _pages;
        private int _page = -1;

        public PlayerLevelUpViewModel(PlayerModel player, CommandPipeline pipeline)
        {
            PlayerLevel = player.Level;
            Items =
            [
                .. Ged.Instance.Where<Item>(item => item.UnlockLevel == player.Level).Select(item => new ItemViewModel(
                    pipeline, new ItemModel { Id = item.Id, Amount = 1 }, player, null, null, false, false, false) { ShowCollectedAmounts = false }),
            ];
            Features =
            [
                .. FeatureUnlock.GetFeatureUnlocksByCheckpoints(Ged.Instance, [Checkpoint.PlayerLevel(player.Level)])
                    .Where(row => row.IsAccomplishment).Select(row => new FeatureViewModel(FeatureUnlock.GetGameFeatureByName(row.Id))),
            ];
            _pages = [.. Items.Chunk(CardsPerPage), .. Features.Chunk(FeaturesPerPage)];
        }

        public int PlayerLevel { get; }
        public List<ItemViewModel> Items { get; }
        public List<FeatureViewModel> Features { get; }

        public ItemViewModel[] ShownItems => _page < 0 ? [] : _pages[_page] as ItemViewModel[] ?? [];
        public FeatureViewModel[] ShownFeatures => _page < 0 ? [] : _pages[_page] as FeatureViewModel[] ?? [];
        public bool ShowsItems => ShownItems.Length > 0;
        public bool ShowsFeatures => ShownFeatures.Length > 0;

        /// <summary>False when there is no other page.</summary>
        public bool TurnPage()
        {
            if (_pages.Count == 0 || (_page + 1) % _pages.Count == _page)
                return false;
            _page = (_page + 1) % _pages.Count;
            MarkDirty();
            return true;
        }
    }

    /// <summary>A part of the game that opens.</summary>
    public sealed class FeatureViewModel(GameFeature feature) : ViewModelBase
    {
        public string FeatureName => GameFeatureManager.GetFeatureNameText(feature);
        public Sprite? FeatureIcon => SpriteDefinitions.Instance.Get(GameFeatureManager.GetFeatureSpriteDefinitionId(feature));
    }
}
