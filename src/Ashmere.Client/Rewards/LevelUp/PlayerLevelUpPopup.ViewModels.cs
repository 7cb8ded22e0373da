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
    /// <summary>What a level opens.</summary>
    public sealed class PlayerLevelUpViewModel : ViewModelBase
    {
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
        }

        public int PlayerLevel { get; }
        public List<ItemViewModel> Items { get; }
        public List<FeatureViewModel> Features { get; }
    }

    /// <summary>A part of the game that opens.</summary>
    public sealed class FeatureViewModel(GameFeature feature) : ViewModelBase
    {
        public string FeatureName => GameFeatureManager.GetFeatureNameText(feature);
        public Sprite? FeatureIcon => SpriteDefinitions.Instance.Get(GameFeatureManager.GetFeatureSpriteDefinitionId(feature));
    }
}
