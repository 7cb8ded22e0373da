namespace Ashmere.Tests;

using System.Diagnostics;
using Ashmere.Map;
using Ashmere.Model.Map;
using Ashmere.StoryEngine;
using Ashmere.UX.ViewModel;

/// <summary>Who goes along against raiders.</summary>
public sealed class TeamTests : IDisposable
{
    private readonly GameRun _game = new();

    public TeamTests() => _game.EnterMap(12);

    private static GlobalState Session => GameRun.States.GlobalState!;

    private static PlayerModel Player => Session.Player!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_team_is_put_together_without_a_mission()
    {
        var heroes = Player.FilterItemsWith(Ged.Instance, ItemType.Hero).ConvertAll(item => item.Id);
        PlayerModelClientHelpers.ChooseRandomTeam(Player, Session.Pipeline);
        Assert.Equal(3, Player.AttackTeam.Distinct().Count());

        Session.Pipeline.ExecuteCommand(new SetHeroTeamCommand(Player, [heroes[0], heroes[4], heroes[2]]));
        PlayerModelClientHelpers.ChooseTeamMember(Player, Session.Pipeline, heroes[1], 1);
        Assert.Equal(heroes.Take(3), Player.AttackTeam);
        PopupManager.Instance.Open<TeamEditPopup>(popup => popup.Init(Session.PlayerController, Session.Pipeline));
        var popup = _game.Popup<TeamEditPopup>();
        var viewModel = (TeamEditPopup.TeamEditPopupViewModel)popup.PopupMviController.ViewModel!;

        popup.OnChoose(heroes[3]);
        Assert.False(viewModel.HeroCollection.Find(hero => hero.Item.Id == heroes[3])!.IsSelected); // No place is free.
        popup.OnChoose(heroes[2]);
        popup.OnChoose(heroes[0]);
        popup.OnClickApplyChanges();
        Assert.Equal(heroes.Take(3), Player.AttackTeam);
        popup.OnChoose(heroes[3]);
        popup.OnChoose(heroes[4]);
        popup.OnClickApplyChanges();
        Assert.Equal([heroes[3], heroes[1], heroes[4]], Player.AttackTeam);
        _game.Until(() => !PopupManager.Instance.IsOpen<TeamEditPopup>());
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_strongest_who_are_rested_go_until_the_player_chooses_others()
    {
        var map = GameRun.States.CurrentState!.GetParent<MapState>().Controller!;
        List<string> heroes =
        [
            .. Player.FilterItemsWith(Ged.Instance, ItemType.Hero).OrderByDescending(card => PlayerModelHelpers.GetPowerLevel(card, Ged.Instance)).Select(card => card.Id)
        ];
        var strongest = Player.CurrentCompanionId!;
        Assert.Equal(Power(heroes[0]), Power(strongest));
        Assert.Equal(heroes.Take(3).Select(Power), Player.AttackTeam.Select(Power)); // The last one waits in reserve.

        Player.Heroes.RemoveAll(hero => hero.Id == strongest);
        Player.Heroes.Add(new HeroModel { Id = strongest, FatiguedUntilUtcUnixMs = Session.Pipeline.Time + 600_000 });
        map.FillLoadout();
        Assert.NotEqual(strongest, Player.CurrentCompanionId);
        Assert.DoesNotContain(strongest, Player.AttackTeam);
        Assert.Equal(strongest, Loadout.FindMissed(Player, Session.Pipeline));

        map.ChooseCompanion(heroes[^1]);
        Assert.Null(Loadout.FindMissed(Player, Session.Pipeline));
        PlayerModelClientHelpers.ChooseTeam(Player, Session.Pipeline, heroes.TakeLast(3));
        Player.GetHero(strongest)!.FatiguedUntilUtcUnixMs = 0;
        map.FillLoadout();
        Assert.Equal(heroes[^1], Player.CurrentCompanionId);
        Assert.Equal(heroes.TakeLast(3), Player.AttackTeam);

        // Whoever takes the strongest again goes on with them, whoever that will be.
        var anybody = new MissionFlavor();
        Player.GetItem(strongest)!.Level++;
        map.ChooseCompanion(strongest);
        map.FillLoadout(enemies: anybody);
        Player.GetItem(heroes[^1])!.Level = 40;
        map.FillLoadout();
        Assert.Equal(heroes[^1], Player.CurrentCompanionId);

        // Among equals it's a choice, too.
        var equal = heroes.Find(id => id != heroes[^1] && Ged.Instance.Get<Item>(id).Rarity == Ged.Instance.Get<Item>(heroes[^1]).Rarity)!;
        Player.GetItem(equal)!.Level = 40;
        Assert.Equal(Power(heroes[^1]), Power(equal));
        map.ChooseCompanion(equal);
        map.FillLoadout(enemies: anybody);
        Player.GetItem(heroes[^1])!.Level++;
        map.FillLoadout();
        Assert.Equal(equal, Player.CurrentCompanionId);
        Assert.Empty(_game.Problems);

        static float Power(string id) => PlayerModelHelpers.GetPowerLevel(Player.GetItem(id)!, Ged.Instance);
    }

    [Fact]
    public void Where_rarer_cards_are_asked_for_the_sign_goes_by_those_that_its_sheet_takes()
    {
        var map = GameRun.States.CurrentState!.GetParent<MapState>().Controller!;
        Player.Inventory.FindAll(card => Ged.Instance.Find<Item>(card.Id) is { Category: ItemCategory.Collectible, Rarity: ItemRarity.Common }).ForEach(card => card.Level = 40);
        MapMissionMarker[] signs = [(MapMissionMarker)_game.FindMarker(MapMarkerType.Encounter), (MapMissionMarker)_game.FindMarker(MapMarkerType.RaiderBase)];
        foreach (var sign in signs)
            sign.MissionSubtype!.CardRarityRequirement = ItemRarity.Rare;
        map.FillLoadout();
        var usual = GetPowers();
        var shown = signs.Select(sign => sign.PlayerPower!.Value).ToArray();
        Assert.All(shown.Zip(usual), power => Assert.True(power.First < power.Second));
        map.FillLoadout(ItemRarity.Rare);
        Assert.Equal(GetPowers(), shown);

        static int[] GetPowers() => [Player.GetCurrentPowerLevel(Ged.Instance), Player.GetCurrentTeamPowerLevel(Ged.Instance)];
    }

    [Fact]
    public void Whoever_has_emptied_a_jar_takes_along_what_he_has_most_of()
    {
        (string Id, int Amount)[] jars = [("Hornets", 0), ("Applejack", 2), ("BogApple", 9)];
        Player.Inventory.RemoveAll(item => Ged.Instance.Find<Throwable>(item.Id) != null);
        Player.Inventory.AddRange(jars.Select(jar => new ItemModel { Id = jar.Id, Amount = jar.Amount, Level = 1 }));
        Session.Pipeline.ExecuteCommand(new EquipThrowableCommand(Player, "Hornets"));
        GameRun.States.CurrentState!.GetParent<MapState>().Controller!.FillLoadout();
        Assert.Equal("BogApple", Player.CurrentThrowableId);
    }

    [Fact]
    public void Of_two_equal_weapons_the_one_goes_that_does_more_damage_there()
    {
        var map = GameRun.States.CurrentState!.GetParent<MapState>().Controller!;
        Player.Inventory.RemoveAll(item => Ged.Instance.Find<Weapon>(item.Id) != null && item.Id is not ("Nettle" or "Hedgehog"));
        foreach (var id in (string[])["Nettle", "Hedgehog"])
        {
            if (Player.GetItem(id) == null)
                Player.Inventory.Add(new ItemModel { Id = id });
            Player.GetItem(id)!.Level = 1;
        }

        var nest = Ged.Instance.Get<MissionFlavor>("Lesson.Nest");
        Session.Pipeline.ExecuteCommand(new EquipWeaponCommand(Player, "Hedgehog"));
        map.FillLoadout();
        Assert.Equal("Hedgehog", Player.CurrentWeaponId);
        map.FillLoadout(enemies: nest);
        Assert.Equal("Nettle", Player.CurrentWeaponId);

        // Whoever wants the other one all the same keeps it there.
        map.ChooseWeapon("Hedgehog");
        map.FillLoadout();
        map.FillLoadout(enemies: nest);
        Assert.Equal("Hedgehog", Player.CurrentWeaponId);

        // More power counts for more than what suits them, as on the sheet.
        Loadout.Release(ItemType.Weapon);
        Player.GetItem("Hedgehog")!.Level++;
        Session.Pipeline.ExecuteCommand(new EquipWeaponCommand(Player, "Nettle"));
        map.FillLoadout(enemies: nest);
        Assert.Equal("Hedgehog", Player.CurrentWeaponId);
    }

    /// <summary>His strongest hero rests when the sheet opens, and no more when the fight begins.</summary>
    [Fact]
    public void The_cards_on_the_sheet_are_those_that_fight()
    {
        var strongest = Player.CurrentCompanionId!;
        Player.Heroes.RemoveAll(hero => hero.Id == strongest);
        Player.Heroes.Add(new HeroModel { Id = strongest, FatiguedUntilUtcUnixMs = Session.Pipeline.Time + 600_000 });
        var sheet = OpenEasiestFight();
        Assert.NotEqual(strongest, Player.CurrentCompanionId);
        var shown = (Player.CurrentCompanionId, Player.CurrentWeaponId);
        Player.GetHero(strongest)!.FatiguedUntilUtcUnixMs = 0;
        _game.Run(1);
        sheet.FightButton.Clicked.Tell();
        _game.Until(() => Player.Combat != null);
        Assert.Equal(shown, (Player.CurrentCompanionId, Player.CurrentWeaponId));
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_strongest_goes_again_as_soon_as_he_is_rested()
    {
        var strongest = Player.CurrentCompanionId!;
        Player.GetItem(strongest)!.Level++;
        Player.Heroes.RemoveAll(hero => hero.Id == strongest);
        Player.Heroes.Add(new HeroModel { Id = strongest, FatiguedUntilUtcUnixMs = Session.Pipeline.Time + 600_000 });
        _game.Until(() => Player.CurrentCompanionId != strongest);
        Player.GetHero(strongest)!.FatiguedUntilUtcUnixMs = 0;
        // Nobody takes another one's place on the way to a fight.
        Player.Mission = new ModelRef<MissionModel>(new MissionModel());
        _game.Run(2);
        Assert.NotEqual(strongest, Player.CurrentCompanionId);
        Player.Mission = null;
        _game.Until(() => Player.CurrentCompanionId == strongest);
    }

    [Fact]
    public void Cards_on_offer_begin_with_those_that_count()
    {
        (string Id, int Level)[] cards = [("Lantern9", 16), ("Nettle", 15), ("Withy", 1), ("Gatepost", 9), ("Ploughman", 5)];
        Player.Inventory.RemoveAll(item => Ged.Instance.Find<Weapon>(item.Id) != null);
        Player.Inventory.AddRange(cards.Select(card => new ItemModel { Id = card.Id, Level = card.Level }));
        // Against nobody whom one of them stops better than others.
        MissionPoint mission = new() { Id = "", MissionSubtype = new() };
        mission.SetAsFake();
        PopupManager.Instance.Open<TeamWeaponSelectionPopup>(popup => popup.Init(
            Player, Session.Pipeline, null, new Quests("Bow", "Shotgun"), "Nettle", TeamWeaponSelectionPopup.SelectionMode.Weapon, null, mission, null, null));
        var offer = ((TeamWeaponSelectionPopup.TeamWeaponSelectionViewModel)_game.Popup<TeamWeaponSelectionPopup>().Content.ViewModel!).Weapons;
        Assert.Equal(["Gatepost", "Ploughman", "Withy", "Lantern9", "Nettle"], offer.ConvertAll(card => card.Id));
    }

    [Fact]
    public void Heroes_change_places_and_the_cross_takes_it_back()
    {
        List<string> heroes = Player.FilterItemsWith(Ged.Instance, ItemType.Hero).ConvertAll(item => item.Id), commands = [];
        Session.Pipeline.ExecuteCommand(new SetHeroTeamCommand(Player, [.. heroes.Take(3)]));
        Session.Pipeline.OnCommandExecuted += command => commands.Add(command.GetType().Name);
        PopupManager.Instance.Open<TeamWeaponSelectionPopup>(popup => popup.Init(
            Player, Session.Pipeline, null, null, Player.CurrentWeaponId!, TeamWeaponSelectionPopup.SelectionMode.Team, heroes[0], null, null, null));
        var viewModel = (TeamWeaponSelectionPopup.TeamWeaponSelectionViewModel)_game.Popup<TeamWeaponSelectionPopup>().Content.ViewModel!;

        Assert.All(viewModel.Weapons, weapon => Assert.Equal(weapon.AmmoCost > 0, weapon.ShowUseCost));
        Choose(heroes[3]);
        Assert.Equal([heroes[3], heroes[1], heroes[2]], Player.AttackTeam);
        Choose(heroes[2]);
        Assert.Equal([heroes[2], heroes[1], heroes[3]], Player.AttackTeam);
        Assert.Equal(Player.AttackTeam, viewModel.CurrentTeam.TeamMembers.ConvertAll(card => card.Id));
        Assert.Equal(2, commands.Count(name => name == nameof(SetHeroTeamCommand)));

        viewModel.Event("Close", null, null);
        Assert.Equal(heroes.Take(3), Player.AttackTeam);
        Assert.Empty(_game.Problems);

        void Choose(string id) => viewModel.Event("SwitchTeamMember", viewModel.HeroCollection.Find(card => card.Id == id), null);
    }

    [Fact]
    public void A_tired_team_is_healed_after_a_question_and_goes()
    {
        var marker = Open(out var viewModel);
        Assert.False(viewModel.IsSomeoneInjured);
        var food = Player.Inventory.Find(item => Ged.Instance.Get<Item>(item.Id).Type == ItemType.Food)!;
        var (before, cost) = (food.Amount, Ged.Instance.GetConfig<int>("Healing.TeamCost"));
        Player.Heroes.RemoveAll(hero => hero.Id == Player.AttackTeam[0]);
        Player.Heroes.Add(new HeroModel { Id = Player.AttackTeam[0], FatiguedUntilUtcUnixMs = Session.Pipeline.Time + 600_000 });
        viewModel.UpdateTeamAndWeapon();

        // Whoever clicks twice has not read the question.
        _game.Click(_game.Popup<MapRaiderEncounterPopup>().Owner.Find("FightButton")!, times: 2);
        Assert.True(viewModel.IsConfirmingHeal);
        viewModel.Event("DismissHealConfirm", null, null);
        Assert.False(viewModel.IsConfirmingHeal);

        // Without ammunition nobody is healed for nothing.
        var ammo = Player.GetItem(CurrencyHelpers.Ammo)!;
        var rounds = ammo.Amount;
        ammo.Amount = 0;
        viewModel.Event("Fight", null, null);
        Assert.False(viewModel.IsConfirmingHeal);
        _game.Popup<ShopOutOfCurrencyPopup>().OnOkButton();
        ammo.Amount = rounds;

        // One piece is not enough, and must not reach the command.
        food.Amount = cost - 1;
        viewModel.Event("Fight", null, null);
        Assert.False(viewModel.IsConfirmingHeal);
        _game.Popup<ShopOutOfCurrencyPopup>().OnOkButton();
        food.Amount = before;
        viewModel.Event("Fight", null, null);
        viewModel.Event("Fight", null, null);
        Assert.Equal(before - cost, food.Amount);
        Assert.Equal(marker.MissionPoint.Id, Player.Mission!.Ref.Id);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_sheet_opens_again_in_the_time_of_a_few_frames_of_the_map()
    {
        var marker = Open(out _);
        var map = GameRun.States.CurrentState!.GetParent<MapState>().Controller!;
        var opening = double.MaxValue;
        var usual = new List<double>();
        // In turns, and the best of many, so that a busy machine changes nothing but how many it takes.
        for (var turn = 0; turn < 8 || (turn < 100 && opening > 6 * Median()); turn++)
        {
            PopupManager.Instance.Close<MapRaiderEncounterPopup>();
            _game.Run(2);
            for (var i = 0; i < 15; i++)
                usual.Add(Frame());
            map.ActivateMarker(marker);
            opening = Math.Min(opening, Math.Max(Frame(), Frame()));
            Assert.True(PopupManager.Instance.IsOpen<MapRaiderEncounterPopup>());
            _game.Run(1);
        }

        Assert.True(opening <= 6 * Median(), $"It takes {opening / Median():0.0} frames.");

        double Median() => usual.Order().ElementAt(usual.Count / 2);

        double Frame()
        {
            var start = Stopwatch.GetTimestamp();
            _game.World.Frame(1 / 30f);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }

    [Theory]
    [InlineData("park", null, "Place 7")]
    [InlineData("park", "no line", "Place 7")]
    [InlineData("generated", null, null)]
    public void A_bad_place_is_reported_to_whoever_keeps_it(string poiType, string? error, string? heard)
    {
        var register = new PlaceRegister(error);
        _game.World.Use<OutsideServices>().Places = register;
        ReportBadPointCommand? report = null;
        Session.Pipeline.OnCommandExecuted += command => report = command as ReportBadPointCommand ?? report;
        PopupManager.Instance.Open<MapReportPopup>(popup => popup.Initialize(Player, Session.Pipeline, "Place 7", default, poiType));
        var popup = _game.Popup<MapReportPopup>();
        popup.OnSubmitButtonClicked();
        Assert.Null(report); // There is no reason yet.
        popup.Items.Find(item => item.Type == BadLocationReason.PermanentlyClosed)!.Button.IsOn = true;
        popup.OnSubmitButtonClicked();
        Assert.Equal(heard, register.Heard);
        Assert.Equal(("PermanentlyClosed", error == null, error ?? ""), (report!.Type, report.GoogleCallbackSuccess, report.GoogleResponse));

        // The next place has reasons of its own.
        _game.Run(1);
        PopupManager.Instance.Open<MapReportPopup>(next => next.Initialize(Player, Session.Pipeline, "Place 8", default, poiType));
        Assert.DoesNotContain(_game.Popup<MapReportPopup>().Items, item => item.Button.IsOn);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_place_can_be_reported_where_somebody_looks_at_it_and_the_thanks_go_by_themselves()
    {
        Open(out var sheet);
        Assert.False(sheet.CanReport);
        _game.World.Use<OutsideServices>().Places = new PlaceRegister(null);
        Assert.True(sheet.CanReport);

        TopFeed? feed = null;
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => feed = popup.TopFeed);
        _game.Until(() => feed != null);
        feed!.PostBadPointReportSuccess(true, "");
        _game.Until(() => feed.ShownMessages.Count > 0);
        _game.Until(() => feed.AllMessages.Count == 0);
        Assert.Empty(_game.Problems);
    }

    private sealed class Quests(params string[] classes) : ICardQuests
    {
        public bool CanCardAdvanceCurrentQuest(string cardTags, MissionPoint missionPoint) => cardTags.Split(' ').Intersect(classes).Any();
    }

    private MapMissionMarker Open(out MapRaiderEncounterPopup.RaiderEncounterViewModel viewModel)
    {
        var markers = _game.World.Find<MapMarkerManager>()!;
        _game.Until(() => markers.NearbyMarkers.Count > 30);
        var marker = markers.MapMarkers.Values.OfType<MapMissionMarker>()
            .Where(marker => marker.MissionPoint.Type == MissionType.HumanRaiders && !marker.IsLocked()).MinBy(marker => marker.DistanceFromPlayer)!;
        _game.GoTo(marker);
        GameRun.States.CurrentState!.GetParent<MapState>().Controller!.ActivateMarker(marker);
        viewModel = (MapRaiderEncounterPopup.RaiderEncounterViewModel)_game.Popup<MapRaiderEncounterPopup>().Content.ViewModel!;
        return marker;
    }

    private static float GetPower(ItemModel card) => PlayerModelHelpers.GetPowerLevel(card, Ged.Instance);

    private MapEncounterPopup OpenEasiestFight()
    {
        var marker = _game.World.Find<MapMarkerManager>()!.NearbyMarkers.OfType<MapMarkerEncounter>()
            .Where(marker => marker.DynamicRarity == ItemRarity.Common && !marker.IsLocked()).MinBy(marker => marker.DifficultyLevel)!;
        _game.GoTo(marker);
        GameRun.States.CurrentState!.GetParent<MapState>().Controller!.ActivateMarker(marker);
        return _game.Popup<MapEncounterPopup>();
    }
}
