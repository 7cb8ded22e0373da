namespace Ashmere.Dialogue.Visual;

/// <summary>The stage: a place, those who talk there, and their words.</summary>
public sealed class DialogueVisualManager : SceneComponent
{
    [NotCopied]
    public DialogueEnvironmentManager? EnvironmentManager { get; private set; }

    [NotCopied]
    public DialogueCharacterManager? CharacterManager { get; private set; }

    [NotCopied]
    public DialoguePopup? Popup { get; private set; }

    public void Initialize(DialoguePopup popup, Func<bool> skipAction)
    {
        EnvironmentManager = new DialogueEnvironmentManager();
        CharacterManager = new DialogueCharacterManager(Owner.Find("CharacterLocations")!);
        Popup = popup;
        popup.Initialize(skipAction);
    }

    /// <summary>A frame routine that ends when the player has read it.</summary>
    public IEnumerator Say(string actor, string message, bool autoClose)
    {
        var box = Popup!.MessageBox;
        box.Show(DialogueCharacterManager.NameOf(actor), message, autoClose);
        box.PutName(atRight: CharacterManager!.IsAtRight(actor));
        while (box.Wait)
            yield return null;
    }

    public void Reset()
    {
        CharacterManager?.Reset();
        EnvironmentManager?.Reset();
    }

    protected override void OnDestroy() => (EnvironmentManager, CharacterManager, Popup) = (null, null, null);
}
