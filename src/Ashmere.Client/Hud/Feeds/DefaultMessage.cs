namespace Ashmere.UX;

using Korvane.Sdk.UX.Globalization;

/// <summary>Most messages: a text, and what else a template may have.</summary>
public class DefaultMessage : MessageBase
{
    /// <summary>Until a tap leads on: whoever taps earlier meant something else.</summary>
    private const float SecondsToRead = 1.5f;

    private bool _useProceedArrow;
    private string _speaker = "";

    public required UiText BodyText { get; set; }
    public UiText? BodyTextDescription { get; set; }

    /// <summary>Its text is the name of whoever speaks.</summary>
    public SceneObject? SpeakerPlate { get; set; }

    public SceneObject? Badge { get; set; }

    /// <summary>The badge stands up as the message comes. What is as wide as the screen would look skewed.</summary>
    public bool BadgeStandsUp { get; set; } = true;

    /// <summary>Tells that a tap leads on.</summary>
    public SceneObject? ProceedArrow { get; set; }

    /// <summary>Takes that tap anywhere on the screen.</summary>
    public SceneObject? BackgroundTapDetector { get; set; }

    public UiSlider? ProgressSlider { get; set; }

    /// <summary>Free for whoever posts.</summary>
    public int UserInt { get; set; }

    /// <inheritdoc cref="UserInt"/>
    public string UserString { get; set; } = "";

    /// <summary>Whoever speaks murmurs as in dialogues.</summary>
    protected override string Sound => _speaker == "" ? base.Sound : DialogueMessageBox.VoiceOf(_speaker);

    private bool IsRead => World.Clock.Time - ShowTimestamp > SecondsToRead;

    public virtual void SetContent(string text, string description, bool useProceedArrow)
    {
        BodyText.Text = text;
        BodyTextDescription?.Text = description;
        BodyTextDescription?.Owner.Active = description.Length > 0;
        _useProceedArrow = useProceedArrow;
        ProceedArrow?.Active = false;
        ContentUpdated();
    }

    public override void OnClick()
    {
        if (!_useProceedArrow || IsRead)
            base.OnClick();
    }

    /// <summary>Whoever reaches for the way out has read enough.</summary>
    public void Leave() => base.OnClick();

    /// <param name="speaker">The id of a hero. Null when nobody speaks.</param>
    public void Introduce(string? speaker)
    {
        _speaker = speaker == null ? "" : Localization.Instance.GetUnformattedText(speaker + ".Name");
        SpeakerPlate?.Active = speaker != null;
        if (speaker != null)
            SpeakerPlate?.GetBelow<UiText>(includeInactive: true)!.Text = _speaker;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        BackgroundTapDetector?.Active = _useProceedArrow && ShouldBeDisplayed;
    }

    protected override void Animate(float inRatio, float updateRatio, float outRatio)
    {
        if (MessageType == MessageType.WeaponReloading && ProgressSlider != null)
            ProgressSlider.Value = ProgressSlider.Max - LifeTime;
        // What changes all the time would never stand still.
        base.Animate(inRatio, MessageType is MessageType.WeaponReloading or MessageType.Score ? 0 : updateRatio, outRatio);
        if (Badge != null && BadgeStandsUp)
        {
            Badge.Transform.LocalRotation = Angles.ToRotation((1 - inRatio) * -90, 0);
            Badge.Transform.LocalScale = new Vector3(1 + 0.05f * MathF.Sin(MathF.PI * inRatio) - 0.2f * outRatio);
        }

        ProceedArrow?.Active = outRatio == 0 && inRatio == 1 && _useProceedArrow && IsRead;
    }
}
