namespace Ashmere.UX.Popup.Tournament;

using Ashmere.Combat;
using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;
using Ashmere.UX.ViewModel.Tournament;
using Korvane.Sdk.Audio;

// The team: for each stage a companion and a weapon, which the player changes until the attempt begins.
public sealed partial class TournamentPopup
{
    private const float OpacityOfDone = 0.4f;

    private (string Id, bool IsDone)?[] _shownHeroes = [];

    /// <summary>Whose details the player looks at.</summary>
    private (int Stage, ItemType Type)? _inspected;

    /// <summary>The cards that could take a place in the team. It is there only while the player chooses.</summary>
    public MviController Selector { get; set; } = null!;

    /// <summary>Carries them.</summary>
    public ShelfBehaviour Shelf { get; set; } = null!;

    /// <summary>Where the companion of each stage stands.</summary>
    public List<SceneObject> Companions3DContainers { get; set; } = [];

    /// <summary>Shows the player's team anew, and what it is worth.</summary>
    public void UpdateLoadOut()
    {
        var former = _viewModel!.MultiplierTotalFactor;
        _viewModel.Stages = _viewModel.TournamentDivisionRound.IsValid && Player.GetTournamentLoadOut(_viewModel.Context.TournamentIndex) is { } loadout
            ? [.. loadout.Companions.Select((hero, stage) => MakeStage(stage, hero, loadout.Weapons[stage]))]
            : [];
        _viewModel.UpdateScoreMultipliers();
        _viewModel.MarkDirty();
        Place3DCompanions();
        if (_viewModel.MultiplierTotalFactor != former)
            StoryManager.Instance.Event(_viewModel.MultiplierTotalFactor > former ? GameEvent.OnTournamentLoadoutMultiplierUp : GameEvent.OnTournamentLoadoutMultiplierDown, null);
    }

    /// <summary>A card was chosen, and has its place already. The player may still think better of it.</summary>
    public void OnChoose(string itemId, ItemType itemType) => UpdateLoadOut();

    private void OnSetItem(int stage, string itemId, SelectorViewModel.SelectorType type)
    {
        if (_viewModel!.IsLoadoutSelectionLocked)
            return;
        if (type == SelectorViewModel.SelectorType.Hero)
            _tournamentController!.UpdateCompanionInLoadout(_viewModel.Context, itemId, stage);
        else
            _tournamentController!.UpdateWeaponInLoadout(_viewModel.Context, itemId, stage);
        FillSelector(stage, type == SelectorViewModel.SelectorType.Hero ? ItemType.Hero : ItemType.Weapon);
    }

    private void OpenShelf(ItemViewModel card)
    {
        if (!_viewModel!.IsLoadoutSelectionLocked)
            OpenShelf(FindStage(card), card.ItemDef.Type);
    }

    private void OpenShelf(int stage, ItemType type)
    {
        FillSelector(stage, type);
        SwitchCardSelection(true);
        Shelf.OpenMinimized();
    }

    /// <summary>Offers whoever isn't in the team.</summary>
    private void FillSelector(int stage, ItemType type)
    {
        var heroes = type == ItemType.Hero;
        var loadout = Player.GetTournamentLoadOut(_viewModel!.Context.TournamentIndex)!;
        var chosen = heroes ? loadout.Companions : loadout.Weapons;
        var mission = _tournamentController!.GetAttemptStageMissionPoint(_viewModel.Context, stage);
        var others = _tournamentController.PlayerController.FilterItemsWith(Ged.Instance, type).Where(item => !chosen.Contains(item.Id));
        Selector.Bind(new SelectorViewModel(_viewModel, this, stage, OnSetItem)
        {
            Selector = heroes ? SelectorViewModel.SelectorType.Hero : SelectorViewModel.SelectorType.Weapon,
            List = MapEncounterPopup.DesignedSort([.. others.Select(item => MakeCard(item, mission))]),
        });
    }

    private void SwitchCardSelection(bool enable)
    {
        Selector.Owner.Active = enable;
        _viewModel?.IsCardSelectionOpen = enable;
        _viewModel?.MarkDirty();
    }

    /// <summary>Who looked at a card's details may want to change it.</summary>
    private void UpdateCardSelectionStatus()
    {
        if (_inspected is { } inspected && !_viewModel!.IsLoadoutSelectionLocked && _viewModel.Stages.Count > 0)
            OpenShelf(inspected.Stage, inspected.Type);
        _inspected = null;
    }

    private void Inspect(ItemViewModel card)
    {
        if (!GameFeatureManager.Instance.IsEnabled(GameFeature.AllowInspectorEnter, tutorialOverrides: true))
            return;
        var type = card.ItemDef.Type;
        _inspected = (FindStage(card), type);
        var all = _tournamentController!.PlayerController.FilterItemsWith(Ged.Instance, type);
        PopupManager.Instance.Open<ItemDetailsPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.BindItem(card.Item, Player, Pipeline, all, false, false, true, HideTopHud));
    }

    /// <summary>Heals the whole team.</summary>
    private void OnHealingClick()
    {
        // Nobody who is fit needs more food.
        if (!_viewModel!.IsCurrentStageHeroInjured || !ShopUtil.CheckFood(Player, _viewModel.HealingCost, out _))
            return;
        Pipeline.ExecuteCommand(new TournamentHealCommand(Player, _viewModel.Context.TournamentIndex));
        UpdateLoadOut();
        AudioEventManager.Instance.PlayEvent("UI/Heal");
    }

    /// <summary>The first stage costs a ticket, and is asked for once more.</summary>
    private void OnPlayClick()
    {
        _inspected = null;
        var context = _viewModel!.Context;
        if (_viewModel.IsLoadoutSelectionLocked)
        {
            if (!_tournamentController!.StartAttempt(context))
                Rebind(context);
        }
        else if (!_viewModel.HasTournamentTicketItem && !_viewModel.HasTournamentAttemptItem)
        {
            Ged.Instance.TransitionToTicketShopSection(context.TournamentIndex);
        }
        else
        {
            PopupManager.Instance.Open<TournamentLoadoutConfirmationPopup>(
                PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Initialize(_tournamentController!, context));
        }
    }

    private int FindStage(ItemViewModel card) => _viewModel!.Stages.FindIndex(stage => stage.Hero == card || stage.Weapon == card);

    private TournamentStageViewModel MakeStage(int stage, string heroId, string weaponId)
    {
        var mission = _tournamentController!.GetAttemptStageMissionPoint(_viewModel!.Context, stage);
        var hero = MakeCard(Player.GetItem(heroId)!, mission);
        // Nobody waits any more for one who has done his part.
        hero.ShowFatigue = stage + 1 >= _viewModel.CurrentStageIndex;
        var weapon = MakeCard(Player.GetItem(weaponId)!, mission);
        return new TournamentStageViewModel(
            stage + 1, _viewModel.CurrentStageIndex, _tournamentController.GetCurrentAttemptStageScore(_viewModel.Context, stage + 1), hero, weapon,
            TournamentController.GetRotlingTypesPerStage(mission.OverrideFlavorId!).ConvertAll(type => new MapEncounterPopup.RotlingEncounterViewModel
            {
                RotlingType = type,
                HeroIsEffective = hero.IsEffectiveAgainst(type, useEffectiveFlavor: false),
                WeaponIsEffective = weapon.IsEffectiveAgainst(type, useEffectiveFlavor: false),
            }));
    }

    private ItemViewModel MakeCard(ItemModel item, MissionPoint mission)
    {
        var card = new ItemViewModel(Pipeline, item, Player, _guildQuestController, _questsAndBattlePassController, false, false, false)
        {
            ShowMissionInfo = true,
            HooksValue = TournamentController.GetHookMultiplierForItem(_viewModel!.Context, item.Id, null),
        };
        card.UpdateState(mission, inInventory: true, allowOpenDetails: true);
        card.ForceMissionPointAsRevealed();
        return card;
    }

    private void Place3DCompanions()
    {
        // Those who have done their part step back.
        (string Id, bool IsDone)?[] heroes = [.. _viewModel!.Stages.Select(stage => ((string, bool)?)(stage.Hero.Id, stage.IsDone))];
        Array.Resize(ref heroes, Companions3DContainers.Count);
        Array.Resize(ref _shownHeroes, Companions3DContainers.Count);
        foreach ((var i, var place) in Companions3DContainers.Index())
        {
            if (heroes[i] == _shownHeroes[i])
                continue;
            _shownHeroes[i] = heroes[i];
            for (var child = place.Transform.ChildCount - 1; child >= 0; child--)
                ShownHero.Remove(place.Transform.Children[child].Owner);
            if (heroes[i] is { } shown && ShownHero.Place(shown.Id, place, isLoadout: true) is { } hero && shown.IsDone)
                hero.GetAllBelow<Drawable>(includeInactive: true).ForEach(part => part.OwnMaterial().Color = Color.White.WithAlpha(OpacityOfDone));
        }
    }

    private void RemoveAll3DCompanions()
    {
        _viewModel?.Stages = [];
        if (_viewModel != null)
            Place3DCompanions();
    }
}
