namespace Ashmere.UX;

using Korvane.Sdk.Audio;

/// <summary>Somebody's name and words, until the player taps them.</summary>
public sealed class DialogueMessageBox : SceneComponent, IPointerClick
{
    /// <summary>So many people can be told apart.</summary>
    public const int Voices = 6;

    private UiText? _message, _characterNameText;
    private SceneObject? _characterName;
    private bool _autoClose;

    /// <summary>The player hasn't tapped yet.</summary>
    public bool Wait { get; private set; }

    public void Initialize()
    {
        _message = Owner.Find("Message")!.GetBelow<UiText>(includeInactive: true);
        _characterName = Owner.Find("CharacterName")!;
        _characterNameText = _characterName.GetBelow<UiText>(includeInactive: true);
        Owner.Active = false;
    }

    public void Show(string characterName, string message, bool autoClose)
    {
        _characterName!.Active = characterName != "";
        if (characterName != "")
            _characterNameText!.Text = characterName;
        _message!.Text = message;
        AudioEventManager.Instance.PlayEvent(VoiceOf(characterName));
        _autoClose = autoClose;
        Owner.Active = true;
        Wait = true;
    }

    /// <summary>The name stands on the side of whoever speaks.</summary>
    public void PutName(bool atRight)
    {
        var rect = _characterName!.Rect();
        float side = atRight ? 1 : 0, margin = MathF.Abs(rect.AnchoredPosition.X);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (rect.AnchorMin with { X = side }, rect.AnchorMax with { X = side }, rect.Pivot with { X = side });
        rect.AnchoredPosition = rect.AnchoredPosition with { X = atRight ? -margin : margin };
    }

    /// <summary>Everybody murmurs in his own voice; who only tells what happens has none.</summary>
    internal static string VoiceOf(string name) => name == "" ? "" : $"Talk/Voice{name.Aggregate(0u, (sum, letter) => sum * 23 + letter) % Voices}";

    public void OnTap()
    {
        Wait = false;
        if (_autoClose)
            Owner.Active = false;
    }

    void IPointerClick.OnPointerClick(Pointer pointer) => OnTap();

    protected override void OnDestroy() => (_message, _characterName, _characterNameText) = (null, null, null);
}
