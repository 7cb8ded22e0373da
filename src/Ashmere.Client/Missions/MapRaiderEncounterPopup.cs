namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;

/// <summary>The sheet before a fight of teams: who stands there, who goes, and what is to be won.</summary>
public sealed partial class MapRaiderEncounterPopup : PopupBase
{
    private MapController? _mapController;
    private MissionPoint _point = null!;
    private PlayerModel _player = null!;
    private CommandPipeline _pipeline = null!;
    private RaiderEncounterViewModel? _viewModel;
    private ItemViewModel? _explained;
    private float _secondsToExplain;

    /// <summary>What waited there when the sheet opened.</summary>
    private (MissionSubtype, MissionFlavor?, HumanEnemyMissionLayout?) _offer;

    public ShelfBehaviour BottomShelf { get; set; } = null!;

    /// <summary>Shows everything.</summary>
    public MviController Content { get; set; } = null!;

    /// <summary>How long a card that the mission lends tells so, in seconds.</summary>
    public float ForceEquippedDisplayInfoDuration { get; set; } = 3;

    /// <param name="mapController">Null where designers look at the sheet without a map.</param>
    public void Init(
        PlayerController playerController, MapController? mapController, MapMarker mapMarker, CommandPipeline pipeline,
        ICardQuests? guildQuestController, ICardQuests? questsAndBattlePassController, MapCamera? controlCamera)
    {
        (_mapController, _point, _player, _pipeline) = (mapController, mapMarker.MissionPoint!, playerController.Player, pipeline);
        _offer = _point.GetOffer(Ged.Instance, _player, pipeline.Time);
        mapController?.FillLoadout(_point.GetEffectiveMissionSubtype(Ged.Instance, _player, pipeline.Time).CardRarityRequirement);
        InitSelectedCombatGear();
        _viewModel = new RaiderEncounterViewModel(this, _player, mapController, mapMarker, pipeline, guildQuestController, questsAndBattlePassController);
        Content.Bind(_viewModel).WithUpdatesAfterCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        if (_point.GetEffectiveUnwrappedMissionType(Ged.Instance, _player, pipeline.Time) == MissionType.RaiderBase && mapController is { GoesOnBehindSheets: false })
            controlCamera!.MoveToTarget(mapMarker.Transform);
    }

    /// <summary>The marker of that mission has gone.</summary>
    public void CloseIfMissionPoint(MissionPoint? missionPoint)
    {
        if (_viewModel != null && missionPoint?.Id == _point.Id)
            ClosePopup();
    }

    public void ClosePopup() => PopupManager.Instance.Close(this);

    public void OnCloseButtonClicked() => BottomShelf.HideDownwards();

    public override void OnClose()
    {
        base.OnClose();
        _mapController?.OnDetailsViewClosed();
    }

    /// <summary>The player may have chosen others meanwhile.</summary>
    public override void OnFocus()
    {
        base.OnFocus();
        _viewModel?.UpdateTeamAndWeapon();
    }

    protected override void OnFrame()
    {
        if (_viewModel == null || State != PopupState.Open)
            return;
        if (!_point.StillOffers(_offer, Ged.Instance, _player, _pipeline.Time))
        {
            ClosePopup();
            _mapController?.ClearSelection();
        }
        else if (_explained != null && (_secondsToExplain -= World.Clock.Delta) <= 0)
        {
            Explain(null);
        }
    }

    private void InitSelectedCombatGear()
    {
        if (_player.GetCurrentWeaponItem() == null)
            PlayerModelClientHelpers.ChooseRandomWeapon(_player, _pipeline);
        if (_player.AttackTeam.Count != Ged.Instance.GetConfig<int>("RequiredAttackTeamSize"))
            PlayerModelClientHelpers.ChooseRandomTeam(_player, _pipeline);
        if (_player.GetCurrentThrowableItem() == null)
            PlayerModelClientHelpers.ChooseRandomThrowable(_player, _pipeline);
    }

    /// <summary>Lets a card say that it was lent for this mission. Null ends that.</summary>
    private void Explain(ItemViewModel? card)
    {
        _explained?.UpdateForcedItemInfoDisplayStatus(false);
        card?.UpdateForcedItemInfoDisplayStatus(true);
        (_explained, _secondsToExplain) = (card, ForceEquippedDisplayInfoDuration);
        _viewModel!.MarkDirty();
    }
}
