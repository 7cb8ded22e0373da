namespace Ashmere.UX.Popup;

/// <summary>Does what belongs to a link in the text beside it; a link that nobody took opens the web address of its text.</summary>
public sealed class TextMeshLink : SceneComponent, IPointerClick
{
    private Dictionary<string, Action>? _linkActions;
    private Dictionary<string, Action<string>>? _linkActionsGeneric;

    public void Init(Dictionary<string, Action> linkActions) => _linkActions = linkActions;

    public void Init(Dictionary<string, Action<string>> linkActionsGeneric) => _linkActionsGeneric = linkActionsGeneric;

    public void OnPointerClick(Pointer pointer)
    {
        // Translators like to write typographic quotes.
        if (Get<UiText>()?.LinkAt(pointer.Position, pointer.Camera)?.Trim('"', '\u201D', '\u201C') is not { } link)
            return;

        if (_linkActions?.GetValueOrDefault(link) is { } action)
            action();
        else if (_linkActionsGeneric?.GetValueOrDefault(link) is { } generic)
            generic(link);
        else if (Localization.Instance.GetUnformattedText(link) is var address && !address.StartsWith("###", StringComparison.Ordinal))
            World.Use<Device>().Open(address);
    }
}
