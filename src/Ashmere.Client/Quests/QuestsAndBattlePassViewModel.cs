using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.States;
using Ashmere.UX.Popup;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.ViewModel;

/// <summary>The player's quests, by category. New ones show as soon as they come.</summary>
public sealed class QuestsAndBattlePassViewModel : ViewModelBase
{
    private readonly QuestsAndBattlePassController _quests;

    public QuestsAndBattlePassViewModel(QuestsAndBattlePassController quests)
    {
        _quests = quests;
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
                _quests.Pipeline.ExecuteCommand(new ClaimQuestRewardCommand(_quests.Player, quest.Model.Id!));
                if (_quests.Player.AwardedRewards.Count > 0)
                    PopupManager.Instance.Open<RewardPopup>(
                        PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive,
                        popup => popup.Initialize(_quests.Pipeline, _quests.Player, null, RewardPopupType.Basic, collectAllRewards: false));
                break;
            case "OnCloseClicked":
                StateManager.Instance.ApplyStateTransition("close");
                break;
        }
    }

    public void RefreshCategories()
    {
        string? selected = SelectedCategory?.UIName;
        Categories = [.. _quests.Categories.Select(category => new QuestCategoryViewModel(category))];
        if ((Categories.Find(category => category.UIName == selected) ?? Categories.FirstOrDefault()) is { } shown)
            shown.IsSelected = true;
    }
}
