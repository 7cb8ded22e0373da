namespace Ashmere.Audio;

/// <summary>Which audio events belong to a hero.</summary>
public sealed class HeroAudioProfile
{
    public string ShotAudioEvent { get; set; } = "";
    public string AttackConnectedEvent { get; set; } = "";
    public string HitAudioEvent { get; set; } = "";
    public string DieAudioEvent { get; set; } = "";
}
