namespace Ashmere.UX;

/// <summary>Lets the shop find a section, to scroll to it.</summary>
public sealed class MviShopSectionIdentifier : ValueBinding
{
    public string Id { get; private set; } = "";
    public bool IsEventSection { get; private set; }
    public string EventId { get; private set; } = "";

    public override void Changed(object? oldValue, object? newValue)
    {
        if (newValue == null)
            return;
        Id = TextOf(newValue);
        var section = (ShopSectionViewModel)BindingContext!;
        IsEventSection = section.IsEventSection;
        EventId = string.IsNullOrEmpty(section.EventId) ? "Shop" : section.EventId;
    }
}
