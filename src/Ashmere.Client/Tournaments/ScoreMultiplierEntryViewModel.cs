namespace Ashmere.UX.ViewModel.Tournament;

/// <summary>One of the round's wishes, and what it is worth.</summary>
public sealed class ScoreMultiplierEntryViewModel(string hookDescription, double hookMultiplier, bool isActive) : ViewModelBase
{
    public string HookDescription { get; } = hookDescription;
    public double HookMultiplier { get; } = hookMultiplier;

    /// <summary>Somebody or something of the team fulfils it.</summary>
    public bool IsActive { get; } = isActive;

    public string MultiplierText => "+" + HookMultiplier.ToString("0.##", Localization.Instance.Culture);
}
