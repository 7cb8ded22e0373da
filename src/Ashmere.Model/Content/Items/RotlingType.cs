namespace Ashmere.Model.Content;

/// <summary>The kinds of rotling.</summary>
public enum RotlingType : byte
{
    None = 0,
    Regular = 1,
    Tank = 2,
    Armored = 3,
    Spiked = 4,
    Explosive = 5,
    Slim = 6,
    Rotten = 7,
    Hushling = 8,
}
