/*
 * Writes two seconds of pictures and sound through FilmWriter, then reads the file back with
 * ffmpeg and with VideoPlayer to see that both kinds of content got through. Each test works in a
 * temporary folder of its own, which Dispose deletes with whatever is left in it. The other two
 * tests cover failure: a path that can't be written, and a film that can't be removed.
 */
namespace Korvane.Engine.Tests;

/// <summary>With the ffmpeg that `./test` installs.</summary>
public sealed class FilmTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("films").FullName;
    private readonly World _world = new();

    private string Film => Path.Combine(_folder, "film.mp4");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_film_keeps_its_length_and_its_sound_when_pictures_are_left_out()
    {
        var writer = new FilmWriter(Film);
        var output = _world.Use<SoundOutput>();
        output.Heard += (_, sound) => writer.Add(sound);
        // The clip has 96000 samples of a sine halved to a peak of 0.5, which is why the loudest
        // sample heard may lie between 0.2 and 0.8.
        var tone = _world.ActiveScene.Add("Tone").Add(new SoundSource { Clip = new SoundClip("Tone", [.. Enumerable.Range(0, 96000).Select(i => MathF.Sin(i * 0.05f) / 2)]) });
        tone.Play();
        // A second of red, then blue, faster than anybody could write them.
        Picture red = Paint([255, 0, 0, 255]), blue = Paint([0, 0, 255, 255]);
        // 60 frames of 1/30 s make two seconds: frames 0 to 29 are red, 30 to 59 blue.
        for (var frame = 0; frame < 60; frame++)
        {
            _world.Frame(1 / 30f);
            writer.Add(frame / 30.0, frame < 30 ? red : blue);
        }

        Assert.Null(await writer.Finish());
        Assert.Equal(["film.mp4"], Directory.GetFiles(_folder).Select(Path.GetFileName));
        var heard = await Ffmpeg.Hear(Film, 0, 10);
        Assert.InRange(heard.Length / 2.0 / SoundOutput.Rate, 1.5, 2.1);
        Assert.InRange(heard.Max(), 0.2, 0.8);

        var player = _world.ActiveScene.Add("Player").Add(new VideoPlayer { Target = new Picture(64, 36) });
        var isOver = false;
        player.Ended += () => isOver = true;
        player.Play(Film);
        List<(bool IsRed, float Time)> seen = [];
        // End stays 0 until the player knows the film, so those turns wait in real time and note
        // no picture.
        while (!isOver)
        {
            // Pictures come in their own time.
            if (player.End == 0)
                await Task.Delay(5, TestContext.Current.CancellationToken);
            else
                seen.Add((player.Target!.Pixels[0] > 128, player.Time));
            _world.Frame(1 / 30f);
        }

        Assert.Contains(seen, picture => picture.IsRed);
        Assert.False(seen[^1].IsRed);
    }

    [Fact]
    public async Task What_cant_be_written_says_why_and_leaves_nothing()
    {
        var writer = new FilmWriter(Path.Combine(_folder, "nowhere", "film.mp4"));
        writer.Add(0, Paint([0, 0, 0, 255]));
        Assert.NotNull(await writer.Finish());
        Assert.Empty(Directory.GetFileSystemEntries(_folder));
    }

    [Fact]
    public void A_film_that_cant_be_removed_stops_nobody()
    {
        // A folder in the film's place can't be deleted as a file. Remove must swallow that and
        // still delete the ".sound" file beside it.
        Directory.CreateDirectory(Film);
        File.WriteAllText(Film + ".sound", "");
        FilmWriter.Remove(Film);
        Assert.Equal([Film], Directory.GetFileSystemEntries(_folder));
    }

    private static Picture Paint(byte[] color) => new(640, 360, [.. Enumerable.Repeat(color, 640 * 360).SelectMany(pixel => pixel)]);
}
