namespace Ashmere.Audio;

/// <summary>Which audio events belong to a weapon in the player's hands.</summary>
public sealed class WeaponAudioProfile
{
    public string ShotAudioEvent { get; set; } = "";
    public string ChargeStartEvent { get; set; } = "";

    /// <summary>With each of the last shots before it is empty.</summary>
    public string LastShotsEvent { get; set; } = "";

    /// <summary>The magazine comes out, another goes in, and the weapon is ready.</summary>
    public string ReloadStartEvent { get; set; } = "";
    public string ReloadInsertEvent { get; set; } = "";
    public string ReloadEndEvent { get; set; } = "";
}
