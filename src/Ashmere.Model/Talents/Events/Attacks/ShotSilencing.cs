namespace Ashmere.Model;

/// <summary>Why rotlings don't hear a shot.</summary>
[Flags]
public enum ShotSilencing : byte
{
    None = 0,
    Talent = 1,
    Bow = 2,
}
