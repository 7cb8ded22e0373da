namespace Ashmere.UX;

/// <summary>Somebody speaks who isn't there, such as on the radio.</summary>
public sealed class TalkingHeadMessage : DefaultMessage
{
    public required SceneObject PortraitHolder { get; set; }
    public required UiImage Portrait { get; set; }

    public void SetContentWithPortrait(string text, string description, bool useProceedArrow, string portraitId)
    {
        Portrait.Sprite = SpriteDefinitions.Instance.GetSmallIcon(portraitId);
        PortraitHolder.Active = Portrait.Sprite != null;
        Introduce(portraitId);
        SetContent(text, description, useProceedArrow);
    }
}
