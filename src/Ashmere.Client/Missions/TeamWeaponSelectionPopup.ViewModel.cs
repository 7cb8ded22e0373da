namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

public sealed partial class TeamWeaponSelectionPopup
{
    public sealed class TeamWeaponSelectionViewModel : ViewModelBase
    {
        private readonly TeamWeaponSelectionPopup _popup;
        private readonly PlayerModel _player;
        private readonly CommandPipeline _pipeline;
        private readonly Func<ItemModel, bool, SelectableCardViewModel> _makeCard;
        private readonly List<string> _originalTeam;
        private readonly string _originalWeaponId;

        /// <summary>Whose place in the team changes; empty for none.</summary>
        private string _currentlySelectedCardId = "";
        private string _weaponId;

        /// <param name="popup">Shows it.</param>
        /// <param name="player">Whose cards are offered.</param>
        /// <param name="pipeline">Takes the choices.</param>
        /// <param name="makeCard">Makes the card of an item; the flag says that it can't be changed.</param>
        /// <param name="team">The cards that the mission shows.</param>
        /// <param name="weapon">That of the weapon.</param>
        /// <param name="weaponId">The weapon in hand.</param>
        public TeamWeaponSelectionViewModel(
            TeamWeaponSelectionPopup popup, PlayerModel player, CommandPipeline pipeline, Func<ItemModel, bool, SelectableCardViewModel> makeCard,
            List<ItemViewModel>? team, ItemViewModel? weapon, string weaponId)
        {
            (_popup, _player, _pipeline, _makeCard, _weaponId, _originalWeaponId, _originalTeam) = (popup, player, pipeline, makeCard, weaponId, weaponId, [.. player.AttackTeam]);
            ShowTeam(team?.ConvertAll(card => (card.Id, card.ChangeHeroIsBlocked)) ?? player.AttackTeam.ConvertAll(id => (id, false)));
            if (player.GetItem(weaponId) is { } item)
                CurrentTeam.CurrentWeapon = makeCard(item, weapon is { ChangeWeaponIsBlocked: true });
            Weapons = Offer(ItemType.Weapon);
            HeroCollection = Offer(ItemType.Hero);
            (HeroOrder, WeaponOrder) = (new(HeroCollection), new(Weapons));
        }

        public string PopupTitle => IsSelectingTeam ? "TeamWeaponSelectionPopup.SelectTeamTitle" : "TeamWeaponSelectionPopup.SelectWeaponTitle";
        public bool IsSelectingTeam => _popup.Mode == SelectionMode.Team;
        public bool IsSelectingWeapon => !IsSelectingTeam;
        public PlayerTeamInfoViewModel CurrentTeam { get; } = new();
        public List<SelectableCardViewModel> HeroCollection { get; private set; }
        public List<SelectableCardViewModel> Weapons { get; private set; }
        public CardOrder HeroOrder { get; }
        public CardOrder WeaponOrder { get; }

        public override void Event(string action, object? item, MviBindingBase? sender)
        {
            switch (action)
            {
                case "SwitchWeapon" or "SwitchTeamMember" when item is SelectableCardViewModel { IsRarityTooLow: true } unfit:
                    MapEncounterPopup.ExplainUnfit(unfit, sender);
                    break;
                case "SwitchWeapon" when item is SelectableCardViewModel weapon && weapon.Id != _weaponId:
                    SwitchWeapon(weapon.Item);
                    break;
                case "SwitchTeamMember" when item is SelectableCardViewModel hero:
                    SwitchTeamMember(hero.Id);
                    break;
                case "ChangeTeam" when item is ItemViewModel member:
                    Change(member, SelectionMode.Team);
                    break;
                case "ChangeWeapon" when CurrentTeam.CurrentWeapon is { } weapon:
                    Change(weapon, SelectionMode.Weapon);
                    break;
                case "CardDetails" when item is ItemViewModel card:
                    List<ItemModel> all =
                    [
                        .. CurrentTeam.CurrentWeapon is { } own ? [own.Item] : Array.Empty<ItemModel>(),
                        .. CurrentTeam.TeamMembers.Select(member => member.Item),
                        card.Item
                    ];
                    PopupManager.Instance.Open<ItemDetailsPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.BindItem(
                        card.Item, _player, _pipeline, all, chooseItemForEquip: false, showARButton: false, isPlayerInventory: true, null));
                    break;
                case "Close":
                    if (_weaponId != _originalWeaponId)
                        PlayerModelClientHelpers.ChooseWeapon(_player, _pipeline, _originalWeaponId);
                    if (!_player.AttackTeam.SequenceEqual(_originalTeam))
                        PlayerModelClientHelpers.ChooseTeam(_player, _pipeline, _originalTeam);
                    PopupManager.Instance.Close(_popup);
                    break;
                case "ApplyChanges":
                    PopupManager.Instance.Close(_popup);
                    break;
            }
        }

        /// <summary>Marks what changes with the next tap.</summary>
        public void SelectSlot(string heroId)
        {
            _currentlySelectedCardId = CurrentTeam.IsHeroInTeam(heroId) ? heroId : "";
            Highlight(CurrentTeam.CurrentWeapon, IsSelectingWeapon);
            CurrentTeam.TeamMembers.ForEach(member => Highlight(member, member.Id == _currentlySelectedCardId));
            HeroCollection.ForEach(hero => (hero.IsCardSelected, hero.IsSelected) = (hero.Id == _currentlySelectedCardId, CurrentTeam.IsHeroInTeam(hero.Id)));
            Weapons.ForEach(weapon => weapon.IsSelected = weapon.IsCardSelected = weapon.Id == _weaponId);
            MarkDirty();
        }

        private static void Highlight(ItemViewModel? card, bool selected)
        {
            if (card != null)
                (card.IsCardSelected, card.IsDimmed) = (selected, !selected);
        }

        private void Change(ItemViewModel card, SelectionMode mode)
        {
            if (card.ChangeIsBlocked)
            {
                _popup.Explain(card);
                return;
            }

            if (_popup.Mode != mode)
                _popup.SetMode(mode, snap: false);
            SelectSlot(mode == SelectionMode.Team ? card.Id : "");
        }

        private void SwitchWeapon(ItemModel weapon)
        {
            if (CurrentTeam.CurrentWeapon is { ChangeWeaponIsBlocked: true })
                return;
            _weaponId = weapon.Id;
            CurrentTeam.CurrentWeapon = _makeCard(weapon, false);
            PlayerModelClientHelpers.ChooseWeapon(_player, _pipeline, weapon.Id);
            SelectSlot("");
        }

        /// <summary>Whoever is in the team already changes places with the one who goes.</summary>
        private void SwitchTeamMember(string comes)
        {
            var goes = _currentlySelectedCardId;
            if (goes.Length == 0 || comes == goes)
                return;
            string Replace(string id) => id == goes ? comes : id == comes ? goes : id;
            PlayerModelClientHelpers.ChooseTeam(_player, _pipeline, _player.AttackTeam.Select(Replace));
            ShowTeam(CurrentTeam.TeamMembers.ConvertAll(member => (Replace(member.Id), member.ChangeHeroIsBlocked)));
            SelectSlot(comes);
        }

        private void ShowTeam(List<(string Id, bool Forced)> team) =>
            CurrentTeam.TeamMembers = [.. team.Where(member => _player.GetItem(member.Id) != null).Select(member => _makeCard(_player.GetItem(member.Id)!, member.Forced))];

        /// <summary>Those that the mission allows come first, then what is best for it. Whoever it lends is not on offer.</summary>
        private List<SelectableCardViewModel> Offer(ItemType type)
        {
            List<SelectableCardViewModel> cards = [.. _player.Inventory
                .Where(item => Ged.Instance.Find<Item>(item.Id) is { } row && row.Type == type && row.Category != ItemCategory.Invisible
                    && !CurrentTeam.TeamMembers.Exists(member => member.Id == item.Id && member.ChangeHeroIsBlocked))
                .Select(item => _makeCard(item, false))];
            return [.. MapEncounterPopup.DesignedSort(cards).OrderByDescending(card => !card.IsRarityTooLow)];
        }
    }

    public sealed class SelectableCardViewModel(
        CommandPipeline pipeline, ItemModel item, PlayerModel player, ICardQuests? guildQuestController, ICardQuests? questsAndBattlePassController, bool isForced)
        : ItemViewModel(pipeline, item, player, guildQuestController, questsAndBattlePassController, isForced, false, isSmallCard: true)
    {
        /// <summary>In the team or in hand already.</summary>
        public bool IsSelected { get; set; }
    }
}
