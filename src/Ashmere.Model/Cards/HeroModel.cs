namespace Ashmere.Model;

public sealed class HeroModel : IdentifiableModel
{
    /// <summary>0 for a rested hero.</summary>
    public long FatiguedUntilUtcUnixMs;
}
