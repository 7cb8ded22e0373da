using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.States;
using Ashmere.UX.Popup;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.ViewModel;

/// <summary>The player's quests, by category. New ones show as soon as they come.</summary>
public sealed class QuestsAndBattlePassViewModel : ViewModelBase
{
    private readonly PlayerModel _player;
    private readonly CommandPipeline _pipeline;

    public QuestsAndBattlePassViewModel(PlayerModel player, CommandPipeline pipeline)
    {
        (_player, _pipeline) = (player, pipeline);
        RefreshCategories();
    }

    public List<QuestCategoryViewModel> Categories { get; private set; } = [];
    public QuestCategoryViewModel? SelectedCategory => Categories.Find(category => category.IsSelected);
    public List<QuestViewModel> Items => SelectedCategory?.Items ?? [];
    public string Description => SelectedCategory?.LocalizedDescription ?? "";

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "OnQuestCategoryClicked" when item is QuestCategoryViewModel chosen:
                Categories.ForEach(category => category.IsSelected = category == chosen);
                break;
            case "OnQuestClaimClicked" when item is QuestViewModel { CanClaim: true } quest:
                _pipeline.ExecuteCommand(new ClaimQuestRewardCommand(_player, quest.Model.Id!));
                if (_player.AwardedRewards.Count > 0)
                    PopupManager.Instance.Open<RewardPopup>(
                        PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive,
                        popup => popup.Initialize(_pipeline, _player, null, RewardPopupType.Basic, collectAllRewards: false));
                break;
            case "OnCloseClicked":
                StateManager.Instance.ApplyStateTransition("close");
                break;
        }
    }

    public void RefreshCategories()
    {
        string? selected = SelectedCategory?.UIName;
        Categories = [.. (_player.QuestsModel?.QuestsCategoryToQuestsProgressMap.Values ?? Enumerable.Empty<QuestsCategoryData>()).Select(category => new QuestCategoryViewModel(category))];
        if ((Categories.Find(category => category.UIName == selected) ?? Categories.FirstOrDefault()) is { } shown)
            shown.IsSelected = true;
    }
}
