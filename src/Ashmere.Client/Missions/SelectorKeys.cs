namespace Ashmere.UX.Popup;

/// <summary>Lets keys choose from the cards that a sheet offers before a fight.</summary>
public sealed class SelectorKeys : UiComponent, IOpenList
{
    public ScrollView Cards { get; set; } = null!;

    private MapEncounterPopup.SelectorViewModel? Choice => Get<MviController>()?.ViewModel as MapEncounterPopup.SelectorViewModel;

    public void Lead(int way)
    {
        if (Choice is { List.Count: > 0 } choice)
            Cards.Show(choice.Lead(way), choice.List.Count);
    }

    public void TakeMarked() => Choice?.TakeMarked();

    protected override void OnEnable()
    {
        base.OnEnable();
        World.Use<InputService>().OpenLists.Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        World.Use<InputService>().OpenLists.Remove(this);
    }
}
