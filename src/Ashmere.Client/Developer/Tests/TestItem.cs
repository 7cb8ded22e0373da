/*
 * Ties an id to its type and derives other keys from it: "Heron" gives the text key "Heron.Name"
 * and the portrait "HeronPortrait".
 */
namespace Ashmere.Test;

/// <summary>An item that test scripts name.</summary>
public class TestItem(string id, ItemType type)
{
    public string Id { get; } = id;

    public ItemType Type { get; } = type;

    public string Name => GetText($"{Id}.Name");

    public string PortraitId => $"{Id}Portrait";

    /// <summary>
    /// A null or empty text counts as missing. The message names the item's id, not the key.
    /// </summary>
    public string GetText(string key) => Localization.Instance.GetText(key) is { Length: > 0 } text
        ? text
        : throw new InvalidOperationException($"Failed to get localized text for Id: '{Id}'");

    public override string ToString() => Id;
}
