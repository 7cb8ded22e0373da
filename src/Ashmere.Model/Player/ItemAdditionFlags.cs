namespace Ashmere.Model;

/// <summary>Which caps hold when items are added, and who gave them.</summary>
[Flags]
public enum ItemAdditionFlags : byte
{
    UseSoftCapOnly = 1,
    UseSoftAndHardCaps = 3,
    AllowOverflow = 4,
    GivenBySupport = 8,
}
