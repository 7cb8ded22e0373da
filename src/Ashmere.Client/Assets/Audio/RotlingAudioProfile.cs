namespace Ashmere.Audio;

/// <summary>Which audio events belong to a rotling.</summary>
public sealed class RotlingAudioProfile : IAudioTypeContainer
{
    public string HitAudioEvent { get; set; } = "";
    public string DieAudioEvent { get; set; } = "";

    /// <summary>Now and then while it stands, and while it moves.</summary>
    public string IdleAudioEvent { get; set; } = "";
    public string AlertedAudioEvent { get; set; } = "";

    /// <summary>What its animations ask for.</summary>
    public List<AudioType> AnimationAudioTypes { get; set; } = [];

    public string? GetAudioEventForType(string type) => AnimationAudioTypes.Find(known => known.Type == type)?.Event;
}

/// <param name="Type">As an animation calls it.</param>
/// <param name="Event">The audio event that plays then.</param>
public sealed record AudioType(string Type, string Event);
