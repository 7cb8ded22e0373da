namespace Ashmere.UX.ViewModel.Tournament;

/// <summary>One of an attempt's stages: who waits there, and who and what the player takes there.</summary>
public sealed class TournamentStageViewModel(
    int number, int currentNumber, int score, ItemViewModel hero, ItemViewModel weapon, List<MapEncounterPopup.RotlingEncounterViewModel> enemies)
    : ViewModelBase
{
    private const int MostFaces = 3;

    /// <summary>From 1.</summary>
    public int Number { get; } = number;

    public bool IsDone => Number < currentNumber;
    public bool IsCurrent => Number == currentNumber;
    public string Score { get; } = TextHelpers.Prettify(score);
    public ItemViewModel Hero { get; } = hero;
    public ItemViewModel Weapon { get; } = weapon;

    /// <summary>As many as there is room for.</summary>
    public List<MapEncounterPopup.RotlingEncounterViewModel> Enemies { get; } = enemies.Count <= MostFaces ? enemies : enemies[..(MostFaces - 1)];

    public bool HasOtherEnemies => !IsDone && enemies.Count > MostFaces;
    public string OtherEnemies => $"+{enemies.Count - Enemies.Count}";
}
