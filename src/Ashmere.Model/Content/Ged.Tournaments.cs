namespace Ashmere.Model.Content;

public sealed partial class Ged
{
    /// <summary>The tournaments that the data defines, laid out in time.</summary>
    public TournamentLookup TournamentLookup { get; set; } = null!;
}
