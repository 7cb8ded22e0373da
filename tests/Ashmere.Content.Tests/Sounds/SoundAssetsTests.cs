namespace Ashmere.Content.Tests.Sounds;

using Ashmere.Content.Sounds;
using Ashmere.Content.Sounds.Music;
using Korvane.Sdk.Audio;

public sealed class SoundAssetsTests
{
    [Fact]
    public void Every_sound_is_as_loud_as_the_others_and_never_clicks()
    {
        var world = new World();
        List<string> faults = [];
        world.Log.Written += (text, _, _) => faults.Add(text);
        var events = SoundAssets.Events();
        var components = SoundAssets.Components();
        Parallel.ForEach(events.Events, audioEvent =>
        {
            foreach (var reference in audioEvent.Components)
            {
                var component = components.Components.Single(known => known.GuidHash == reference.GuidHash);
                foreach (var clip in component.Clips)
                {
                    var samples = clip.Samples;
                    float loudness = Loudness.Of(samples, clip.Rate), peak = samples.Max(MathF.Abs);
                    var even = loudness is > Loudness.Common - 2 and < Loudness.Common + 2;
                    // What repeats goes on at its beginning, everything else begins and ends in silence.
                    var smooth = component.Loop && component.Clips.Length == 1
                        ? MathF.Abs(samples[0] - samples[^1]) < 0.02f
                        : MathF.Abs(samples[0]) < 0.01f && MathF.Abs(samples[^1]) < 0.001f;
                    if (!even || !smooth || peak > 0.86f)
                        lock (faults)
                            faults.Add($"{clip.Name}: {loudness:0.0} dB, peak {peak:0.00}, from {samples[0]:0.000} to {samples[^1]:0.000}");
                }
            }
        });
        Assert.Empty(faults);
        Assert.NotNull(events.FindEventByDefinitionId("UI/Click"));
    }

    [Fact]
    public void Music_is_long_and_even_and_begins_where_it_ends()
    {
        List<string> faults = [];
        Parallel.ForEach(SoundAssets.Pieces, piece =>
        {
            var samples = piece.Render();
            // The step over the seam is no larger than those around it.
            float seam = Step(0), around = Enumerable.Range(1, 2000).Max(i => MathF.Max(Step(i), Step(-i)));
            float peak = samples.Max(MathF.Abs), loudness = 10 * MathF.Log10(samples.Average(value => value * value));
            if (piece.Length < 120 || piece.SectionCount < 3 || seam > around || peak > 0.8f || loudness is < -34 or > -22)
                lock (faults)
                    faults.Add($"{piece.Name}: {piece.Length:0} s, {piece.SectionCount} sections, {loudness:0.0} dB, peak {peak:0.00}, seam {seam:0.000} of {around:0.000}");

            float Step(int frame) => MathF.Abs(At(frame) - At(frame - 1));
            float At(int frame) => samples[(frame * 2 + samples.Length) % samples.Length];
        });
        Assert.Empty(faults);
    }

    [Fact]
    public void A_piece_that_does_not_come_out_even_says_so()
    {
        var uneven = new Piece("Uneven", 120, 8, new Section("C G", Instruments.Harp.Plays("0:3")));
        Assert.Contains("Uneven: '0:3'", Assert.Throws<FormatException>(() => uneven.ToClip().Samples).Message);
    }

    [Fact]
    public void Music_is_made_in_stretches_that_fit_together()
    {
        var piece = SoundAssets.Pieces.First();
        var whole = piece.Render();
        SoundClip first = piece.ToClip(), second = first.Next!;
        Assert.Equal(whole[..first.Samples.Length], first.Samples);
        Assert.Equal(whole[first.Samples.Length..][..second.Samples.Length], second.Samples);
        Assert.True(first.Length < 10);
        Assert.False(second.Next!.Loaded);
    }

    [Fact]
    public void A_piece_that_does_not_begin_again_rings_out()
    {
        var last = MapMusic.Shore().ToClip(repeats: false);
        while (last.Next is { } next)
            last = next;
        Assert.True(last.Samples[^100..].Max(MathF.Abs) < 0.001f);
    }
}
