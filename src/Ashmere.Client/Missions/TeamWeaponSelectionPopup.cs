namespace Ashmere.UX.Popup;

using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;

/// <summary>Here the player chooses who fights with him, and with what. Each choice holds at once; the cross takes them all back.</summary>
public sealed partial class TeamWeaponSelectionPopup : PopupBase
{
    private CommandPipeline _pipeline = null!;
    private MissionPoint? _missionPoint;
    private TeamWeaponSelectionViewModel? _viewModel;
    private ItemViewModel? _explained;
    private float _secondsToExplain;
    private bool _snap;

    public enum SelectionMode
    {
        Team = 0,
        Weapon = 1,
    }

    public MviController Content { get; set; } = null!;
    public PlayerTeamInfoHolder PlayerTeamInfoHolder { get; set; } = null!;

    /// <summary>Slides below what is being changed.</summary>
    public UiRect SelectionIndicator { get; set; } = null!;

    /// <summary>How much of its way the indicator makes in a second.</summary>
    public float IndicatorMoveSpeed { get; set; } = 12;

    public ScrollView ScrollRect { get; set; } = null!;

    /// <summary>How long a card that can't be changed tells why, in seconds.</summary>
    public float ForceEquippedDisplayInfoDuration { get; set; } = 3;

    public SelectionMode Mode { get; private set; }

    /// <param name="weaponId">The weapon in hand.</param>
    /// <param name="startInSelectionMode">What is changed first.</param>
    /// <param name="defaultReplaceableHeroId">Whose place is offered first; null for the first one.</param>
    /// <param name="missionPoint">Null outside of missions.</param>
    /// <param name="currentCompanionsViewModels">The team as the mission shows it, with whoever it lends; null for the player's own.</param>
    /// <param name="currentWeaponViewModel">The same for the weapon.</param>
    public void Init(
        PlayerModel player, CommandPipeline pipeline, ICardQuests? guildQuestController, ICardQuests? questsAndBattlePassController, string weaponId,
        SelectionMode startInSelectionMode, string? defaultReplaceableHeroId, MissionPoint? missionPoint,
        List<ItemViewModel>? currentCompanionsViewModels, ItemViewModel? currentWeaponViewModel)
    {
        (_pipeline, _missionPoint, _explained) = (pipeline, missionPoint, null);
        if (player.AttackTeam.Count != Ged.Instance.GetConfig<int>("RequiredAttackTeamSize"))
            PlayerModelClientHelpers.ChooseRandomTeam(player, pipeline);
        SelectableCardViewModel MakeCard(ItemModel item, bool forced)
        {
            var card = new SelectableCardViewModel(pipeline, item, player, guildQuestController, questsAndBattlePassController, forced)
            {
                DoNotShowProgressOverride = true, ShowMissionInfo = true
            };
            card.UpdateState(missionPoint, inInventory: true, allowOpenDetails: true);
            card.ShowUseCost = card.UseCost.Length > 0;
            return card;
        }

        _viewModel = new TeamWeaponSelectionViewModel(this, player, pipeline, MakeCard, currentCompanionsViewModels, currentWeaponViewModel, weaponId);
        SetMode(startInSelectionMode, snap: true);
        _viewModel.SelectSlot(startInSelectionMode == SelectionMode.Weapon ? "" : defaultReplaceableHeroId ?? _viewModel.CurrentTeam.TeamMembers.FirstOrDefault()?.Id ?? "");
        Content.Bind(_viewModel).WithUpdatesAfterCommands(pipeline);
        StoryManager.Instance.Event(GameEvent.EnterTeamWeaponSelection, null);
    }

    public void SetMode(SelectionMode selectionMode, bool snap)
    {
        (Mode, _snap) = (selectionMode, snap);
        ScrollRect.VerticalPosition = 1;
    }

    public override void OnClose()
    {
        base.OnClose();
        StoryManager.Instance.Event(GameEvent.ExitTeamWeaponSelection, null);
    }

    protected override void OnFrame()
    {
        if (_viewModel == null)
            return;
        if (_missionPoint is { Dynamic: true } && _missionPoint.GetDynamicTimeLeft(_pipeline.Time) < TimeSpan.Zero)
        {
            PopupManager.Instance.Close(this);
            return;
        }

        MoveIndicator(World.Clock.Delta);
        if (_explained != null && (_secondsToExplain -= World.Clock.Delta) <= 0)
            Explain(null);
    }

    /// <summary>Lets a card say that it was lent for this mission. Null ends that.</summary>
    private void Explain(ItemViewModel? card)
    {
        _explained?.UpdateForcedItemInfoDisplayStatus(false);
        card?.UpdateForcedItemInfoDisplayStatus(true);
        (_explained, _secondsToExplain) = (card, ForceEquippedDisplayInfoDuration);
        _viewModel!.MarkDirty();
    }

    private void MoveIndicator(float delta)
    {
        var target = (Mode == SelectionMode.Team ? PlayerTeamInfoHolder.TeamContainer : PlayerTeamInfoHolder.WeaponContainer)!;
        Span<Vector3> corners = stackalloc Vector3[4];
        target.WorldCorners(corners);
        float goal = (corners[0].X + corners[2].X) / 2, share = _snap ? 1 : MathF.Min(delta * IndicatorMoveSpeed, 1);
        var place = SelectionIndicator.Position;
        SelectionIndicator.Position = place with { X = place.X + (goal - place.X) * share };
        _snap = false;
    }
}
