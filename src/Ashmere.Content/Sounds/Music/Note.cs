namespace Ashmere.Content.Sounds.Music;

/// <summary>One note that somebody plays.</summary>
/// <param name="Time">In seconds from the beginning, as its length.</param>
internal readonly record struct Note(Instrument Instrument, int Pitch, float Time, float Length, float Volume)
{
    /// <summary>What notes have in common that sound the same.</summary>
    public (Instrument, int Pitch, int Milliseconds) Sound => (Instrument, Pitch, Instrument.Holds ? (int)(Length * 1000) : 0);
}
