namespace Ashmere.Audio;

/// <summary>Which audio events belong to a weapon in the player's hands.</summary>
public sealed class WeaponAudioProfile
{
    public string ShotAudioEvent { get; set; } = "";
    public string ChargeStartEvent { get; set; } = "";
}
