/*
 * Copies a numbered fight from the game data into the saved test setup and starts it. Show has to
 * come first, since it supplies the state that OnFightClick passes on.
 */
namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.Model.Combat;
using Ashmere.States;

/// <summary>Starts one of the fights against raiders that designers have set up.</summary>
public sealed class HumanEnemiesPlaytestPopup : PopupBase
{
    private GlobalState _globalState = null!;

    public void Show(GlobalState globalState) => _globalState = globalState;

    public void OnFightClick(int number)
    {
        // Start is handed no fight data, so the setup is saved before it. If the saving throws,
        // the popup stays open and no fight starts.
        SaveData(number);
        PopupManager.Instance.Close(this);
        HumanEnemiesTestFight.Start(_globalState);
    }

    public void OnCloseClick() => PopupManager.Instance.Close(this);

    private static void SaveData(int number)
    {
        // The number is the entry's id as text, so 3 looks up "3".
        var test = Ged.Instance.Get<HumanPlaytest>(number.ToString(CultureInfo.InvariantCulture));
        // Covers are taken for the first two players and first four opponents. A missing one
        // becomes "", which keeps each cover at its member's index.
        HumanEnemiesTestFight.Save(new HumanEnemiesTempDebugData
        {
            PlayerTeam = [.. test.PlayerTeam.Select(member => member.Hero.Id)],
            PlayerTeamLevels = [.. test.PlayerTeam.Select(member => member.HeroLevel)],
            PlayerCovers = [.. test.PlayerTeam.Take(2).Select(member => member.Cover?.Id ?? "")],
            OpposingTeam = [.. test.OpposingTeam.Select(member => member.Hero.Id)],
            OpposingTeamLevels = [.. test.OpposingTeam.Select(member => member.HeroLevel)],
            OpposingCovers = [.. test.OpposingTeam.Take(4).Select(member => member.Cover?.Id ?? "")],
            WeaponId = test.Weapon.Id,
            WeaponLevel = test.WeaponLevel,
            GrenadeAmount = test.GrenadeAmount,
            MedikitAmount = test.MedikitAmount,
            IsChargeEnabled = test.IsChargeEnabled,
        });
    }
}
