namespace Ashmere.UX.ViewModel.Tournament;

/// <summary>The heroes or weapons that could take a place in the team.</summary>
/// <param name="tournament">The attempt.</param>
/// <param name="popup">Hears who was chosen.</param>
/// <param name="selectedIndex">The stage, from 0.</param>
/// <param name="onSetItem">Puts a card into the team.</param>
public sealed class SelectorViewModel(TournamentViewModel tournament, ISelectorPopup popup, int selectedIndex, Action<int, string, SelectorViewModel.SelectorType> onSetItem)
    : ViewModelBase
{
    public enum SelectorType
    {
        Weapon = 0,
        Hero = 1,
    }

    public SelectorType Selector { get; set; } = SelectorType.Hero;

    public List<ItemViewModel> List
    {
        get;
        set => Order = new(field = value);
    } = [];

    public CardOrder Order { get; private set; } = new([]);
    public int SelectedIndex { get; } = selectedIndex;
    public bool IsLoadoutSelectionLocked => tournament.IsLoadoutSelectionLocked;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action != "Select" || item is not ItemViewModel card || IsLoadoutSelectionLocked)
            return;
        var lesson = Selector == SelectorType.Hero ? RiggedFeature.OnlyAllowHeroChoiceWithId : RiggedFeature.OnlyAllowItemWithId;
        if (StoryManager.Instance.GetRigParameter(lesson) is string wanted && wanted != card.Id)
            return;
        onSetItem(SelectedIndex, card.Id, Selector);
        popup.OnChoose(card.Id, card.ItemDef.Type);
    }
}
