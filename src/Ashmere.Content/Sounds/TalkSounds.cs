namespace Ashmere.Content.Sounds;

using static Ashmere.Content.Sounds.Shapes;

/// <summary>A murmur for everybody who speaks: the tune of a sentence, and no word.</summary>
public static class TalkSounds
{
    public static IEnumerable<SoundDesign> All => Enumerable.Range(0, DialogueMessageBox.Voices).Select(person => new SoundDesign($"Talk/Voice{person}", take =>
    {
        var sketch = new SoundSketch(1.3f, 10 * person + take);
        var random = new Random(10 * person + take);
        float pitch = 98 * MathF.Pow(1.19f, person), at = 0;
        for (var syllable = 0; syllable < 4 + take % 2; syllable++)
        {
            var seconds = 0.11f + 0.08f * random.NextSingle();
            sketch.Voice(at, seconds, 0.7f + 0.3f * random.NextSingle(), pitch * (1.12f - 0.05f * syllable + 0.1f * random.NextSingle()));
            at += seconds * 0.95f;
        }

        return sketch.Muffle(2600).Room(0.06f);
    })
    { Takes = 4, Volume = 0.35f, PitchSpread = 0.04f, MostAtOnce = 1, HasTime = true });

    /// <summary>What escapes a person: a throat and an open mouth.</summary>
    public static SoundSketch Voice(this SoundSketch sketch, float at, float seconds, float gain, float pitch)
    {
        var breath = Breath(seconds, 0.2f);
        return sketch
            .Tone(at, 0.5f * gain, breath, Glide(pitch * 1.15f, pitch * 0.7f, seconds), 0.6f)
            .Noise(at, gain, breath.Flutter(pitch / 4, 0.5f), Glide(760, 540, seconds), 0.2f)
            .Noise(at, 0.6f * gain, breath, Glide(1250, 980, seconds), 0.2f);
    }
}
