/*
 * Edits the stored set-up of a test fight and starts it. Show loads the set-up through
 * HumanEnemiesTestFight and fills the inputs, SaveData reads the inputs and stores them, and the
 * handlers are built from these two. Show loads anew on each run, so edits must be saved before it
 * runs again or they are lost. Teams are edited in one of two modes, hero by hero or by leader,
 * and both modes write to the same lists of the set-up.
 */
namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.Map;
using Ashmere.Model.Combat;
using Ashmere.States;
using Ashmere.UX.ViewModel;

/// <summary>Sets up a fight between any two teams, with the weapon that the player has in hand.</summary>
public sealed class HumanEnemiesTestPopup : PopupBase, ISelectorPopup
{
    /// <summary>
    /// Replaced by a fresh copy on each Show; SaveData changes this copy and then stores it.
    /// </summary>
    private HumanEnemiesTempDebugData _data = null!;
    private GlobalState _globalState = null!;
    private MapController _mapController = null!;
    /// <summary>
    /// The mode that the inputs on screen were filled for. It follows the toggle only in Show, so
    /// between a click on the toggle and the next Show it still names the old mode.
    /// </summary>
    private bool _manualTeams;

    /// <summary>The id of a hero each, or nothing.</summary>
    public List<TextInput> PlayerTeamInputs { get; } = [];

    public List<TextInput> OpposingTeamInputs { get; } = [];

    /// <summary>The id of a cover each, or nothing.</summary>
    public List<TextInput> PlayerTeamCoverInputs { get; } = [];

    public List<TextInput> OpposingTeamCoverInputs { get; } = [];

    /// <summary>For the whole team.</summary>
    public TextInput PlayerHeroLevelInput { get; set; } = null!;

    public TextInput OpposingHeroLevelInput { get; set; } = null!;

    public TextInput WeaponLevelInput { get; set; } = null!;

    public UiToggle AttackInCoverToggle { get; set; } = null!;

    /// <summary>Off: teams are chosen by their leaders.</summary>
    public UiToggle ManualEditToggle { get; set; } = null!;

    public UiDropdown PreBakedPlayerTeam { get; set; } = null!;

    public UiDropdown PreBakedOpposingTeam { get; set; } = null!;

    public List<SceneObject> ManualTeamsParents { get; } = [];

    public List<SceneObject> PreBakedTeamsParents { get; } = [];

    public MviController CurrentWeaponCard { get; set; } = null!;

    public MviController Selector { get; set; } = null!;

    public SceneObject SelectorScroll { get; set; } = null!;

    private PlayerModel Player => _globalState.Player!;

    /// <summary>
    /// Also serves as the refresh: the toggle and the weapon selector both come back here, and the
    /// selector is hidden again on the way.
    /// </summary>
    public void Show(GlobalState globalState, MapController mapController)
    {
        (_globalState, _mapController) = (globalState, mapController);
        _data = HumanEnemiesTestFight.Load();
        _manualTeams = ManualEditToggle.IsOn;
        ManualTeamsParents.ForEach(part => part.Active = _manualTeams);
        PreBakedTeamsParents.ForEach(part => part.Active = !_manualTeams);
        if (_manualTeams)
        {
            Fill(PlayerTeamInputs, _data.PlayerTeam);
            Fill(OpposingTeamInputs, _data.OpposingTeam);
            Fill(PlayerTeamCoverInputs, _data.PlayerCovers);
            Fill(OpposingTeamCoverInputs, _data.OpposingCovers);
        }
        else
        {
            List<string> leaders = [.. Ged.Instance.Where<Hero>(hero => hero.IsLeader).Select(hero => hero.Id)];
            Offer(PreBakedPlayerTeam, leaders, _data.PlayerTeam);
            Offer(PreBakedOpposingTeam, leaders, _data.OpposingTeam);
        }

        // One field stands for the whole team, so the first level speaks for all. With no levels
        // stored it shows 0, which Read turns into 1 on saving.
        PlayerHeroLevelInput.Text = Write(_data.PlayerTeamLevels.FirstOrDefault());
        OpposingHeroLevelInput.Text = Write(_data.OpposingTeamLevels.FirstOrDefault());
        AttackInCoverToggle.IsOn = _data.HeroesAttackWhenInCover;
        WeaponLevelInput.Text = Write(_data.WeaponLevel);
        SelectorScroll.Active = Selector.Owner.Active = false;
        // With no weapon in hand the card is left as it is.
        if (Player.GetCurrentWeaponItem() is { } weapon)
            CurrentWeaponCard.Bind(MakeCard(weapon, globalState.GuildQuestController, globalState.QuestsAndBattlePassController));
    }

    public void OnChooseWeaponButtonClicked()
    {
        // The choice ends in OnChoose, which loads the stored set-up again; without this save,
        // whatever was typed before would be overwritten.
        SaveData();
        SelectorScroll.Active = Selector.Owner.Active = true;
        // The selector gets this popup as the one to tell, and the weapon in hand as the current
        // choice.
        Selector.Bind(new MapEncounterPopup.SelectorViewModel(_mapController, this, Player.CurrentWeaponId)
        {
            Selector = MapEncounterPopup.SelectorType.Weapon,
            List = [.. Player.Inventory.Where(item => Ged.Instance.Get<Item>(item.Id!).Type == ItemType.Weapon).Select(item => MakeCard(item, null, null))],
        });
    }

    /// <summary>
    /// Neither argument is used: Show reads the weapon in hand from the player, and the other
    /// inputs come back from the save made when the selector was opened.
    /// </summary>
    public void OnChoose(string itemId, ItemType itemType) => Show(_globalState, _mapController);

    public void OnManualToggle(bool on)
    {
        // Must come before Show. _manualTeams still holds the old mode here, so the inputs that
        // were just being edited are read, and Show then switches to the other ones.
        SaveData();
        Show(_globalState, _mapController);
    }

    public void OnCloseClick()
    {
        SaveData();
        PopupManager.Instance.Close(this);
    }

    public void OnFightClick()
    {
        // Start loads the set-up from the preference, so the inputs have to be stored before it.
        SaveData();
        PopupManager.Instance.Close(this);
        HumanEnemiesTestFight.Start(_globalState);
    }

    /// <summary>
    /// Inputs beyond the end of the list are emptied, so nothing stays from an earlier fill. Values
    /// beyond the last input aren't shown, and the next manual save drops them.
    /// </summary>
    private static void Fill(List<TextInput> inputs, List<string> values)
    {
        foreach (var (i, input) in inputs.Index())
            input.Text = values.ElementAtOrDefault(i) ?? "";
    }

    /// <summary>
    /// Only the first hero of the stored team matters here. The rest of a team put together by hand
    /// isn't shown, and saving in this mode replaces it with the leader's own team.
    /// </summary>
    private static void Offer(UiDropdown dropdown, List<string> leaders, List<string> team)
    {
        dropdown.Options = leaders;
        dropdown.Value = leaders.IndexOf(team.FirstOrDefault() ?? "");
        dropdown.Refresh();
    }

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>The nearest level that exists.</summary>
    private static int Read(TextInput input) =>
        int.Clamp(int.TryParse(input.Text, CultureInfo.InvariantCulture, out var level) ? level : 1, 1, Ged.Instance.PowerCurve!.Max(row => row.Level));

    /// <summary>The leader comes first.</summary>
    private static List<Hero> GetTeamByLeader(UiDropdown leader)
    {
        var hero = Ged.Instance.Get<Hero>(leader.Options[leader.Value]);
        return [hero, .. hero.TeamMember.Select(member => member.Hero)];
    }

    private ItemViewModel MakeCard(ItemModel item, ICardQuests? guildQuests, ICardQuests? quests) =>
        new(_globalState.Pipeline, item, Player, guildQuests, quests, false, false, false);

    private void SaveData()
    {
        // Goes by the mode of the last Show and not by the toggle, which may already have changed.
        if (_manualTeams)
        {
            // Empty hero fields are left out, so "a", "", "b" is stored as two heroes and fills
            // the first two fields next time. Covers keep their empty places, so that each returns
            // to the field it was typed in.
            _data.PlayerTeam = ReadAll(PlayerTeamInputs, emptyToo: false);
            _data.OpposingTeam = ReadAll(OpposingTeamInputs, emptyToo: false);
            _data.PlayerCovers = ReadAll(PlayerTeamCoverInputs, emptyToo: true);
            _data.OpposingCovers = ReadAll(OpposingTeamCoverInputs, emptyToo: true);
        }
        else
        {
            List<Hero> own = GetTeamByLeader(PreBakedPlayerTeam), others = GetTeamByLeader(PreBakedOpposingTeam);
            _data.PlayerTeam = own.ConvertAll(hero => hero.Id);
            _data.OpposingTeam = others.ConvertAll(hero => hero.Id);
            // The last two wait until a place is free.
            _data.PlayerCovers = [.. own.SkipLast(2).Select(hero => hero.CoverId)];
            // As long as the team, while the player's list is two shorter: a team of five has five
            // covers here and three there, and a player's team of two or fewer has none.
            _data.OpposingCovers = others.ConvertAll(hero => hero.CoverId);
        }

        // Runs after the teams are set, because it makes one level for each hero: three heroes and
        // "12" give 12, 12, 12. An empty team gets no levels.
        _data.PlayerTeamLevels = [.. _data.PlayerTeam.Select(_ => Read(PlayerHeroLevelInput))];
        _data.OpposingTeamLevels = [.. _data.OpposingTeam.Select(_ => Read(OpposingHeroLevelInput))];
        _data.HeroesAttackWhenInCover = AttackInCoverToggle.IsOn;
        (_data.WeaponId, _data.WeaponLevel) = (Player.CurrentWeaponId, Read(WeaponLevelInput));
        // The popup has no inputs for these amounts or for the charge, so each save writes the
        // same values over whatever was loaded.
        _data.GrenadeAmount = _data.MedikitAmount = -1;
        _data.IsChargeEnabled = true;
        HumanEnemiesTestFight.Save(_data);

        static List<string> ReadAll(List<TextInput> inputs, bool emptyToo) => [.. inputs.Select(input => input.Text).Where(text => emptyToo || text.Length > 0)];
    }
}
