namespace Ashmere.UX.ViewModel;

/// <summary>One quest: what it asks for, how far the player is, and what waits.</summary>
public sealed class QuestViewModel(QuestsAndBattlePassReferences sharedReferences, QuestsProgressModel progress) : ViewModelBase
{
    private const int RewardCapacity = 3;

    public QuestsProgressModel Model { get; } = progress;

    /// <summary>Empty when designers have taken the quest away; what is finished can still be claimed.</summary>
    public Quests Quest { get; } = Ged.Instance.Find<Quests>(progress.QuestId) ?? new Quests();

    public string LocalizedDescription => QuestDescriptionHelper.GetLocalizedDescription(Quest, Model.Target, Localization.Instance);
    public int StepsDone => Math.Clamp(Model.Count, 0, Model.Target);
    public string StepsText => $"{StepsDone}/{Model.Target}";

    /// <summary>A quest that asks for nothing is done.</summary>
    public float StepsCompletion => Model.Target <= 0 ? 1 : (float)StepsDone / Model.Target;

    public bool IsClaimed => Model.Claimed;
    public bool CanClaim => !Model.Claimed && Model.IsCompleted();
    public bool IsUnderway => !CanClaim;

    public QuestsAndBattlePassRewardsViewModel Rewards { get; } = new(
        sharedReferences, progress.QuestsProgressGachaModel!.SeedId!,
        (progress.QuestsProgressGachaModel.PreferredGachaName!, progress.QuestsProgressGachaModel.PreferredGachaLevel),
        progress.QuestsProgressGachaModel.Time, GachaSource.InitQuests, RewardCapacity);

    /// <param name="sender">Knows where the reward and the tabs stand.</param>
    public void OnClaimClicked(MviLinkButton? sender)
    {
        if (!CanClaim)
            return;
        var reward = Model.Rewards!.Items.ConvertAll(item => new ItemModel { Id = item.Id, Amount = item.Amount });
        sharedReferences.Claim(new ClaimQuestRewardCommand(sharedReferences.Player, Model.Id!), () => FlyTokens(reward, sender));
    }

    /// <summary>What the reward brought for a pass flies to that tab.</summary>
    private void FlyTokens(List<ItemModel> reward, MviLinkButton? sender)
    {
        var tags = Ged.Instance.GetConfig<string>("BattlePass.ProgressItem.Tags");
        if (sharedReferences.Canvas.Alive() is not { } canvas || sender.Alive() is not { FirstTransform: { } chest, SecondTransform: { } tabs }
            || reward.Find(item => TagHelpers.FitsTag(Ged.Instance.Find<Item>(item.Id)?.Tags, tags)) is not { } token
            || tabs.GetAllBelow<MviUiTarget>().FindLast(target => target.TargetName == typeof(BattlePassCategoryViewModel).FullName) is not { } tab)
            return;
        var flight = new CustomRewardProvider(GachaSource.ClaimMissionCompletionReward, sharedReferences.Pipeline.Time);
        flight.AddRewardItem(token.Id, token.Amount, 1);
        PopupManager.Instance.OpenHud<StashPopup>(PopupManager.OpenFlags.SortOnTop, stash => stash.InitializeWithPredifinedParticleSinks(
            sharedReferences.Pipeline, sharedReferences.Player, null, PlaceOf(chest), new Dictionary<string, Vector2> { [token.Id] = PlaceOf(tab.Owner) }, [], false, flight));

        Vector2 PlaceOf(SceneObject node) => new CoordinateTransformations().GetViewportPoint(node.Rect(), canvas, 0.5f, 0.5f);
    }
}
