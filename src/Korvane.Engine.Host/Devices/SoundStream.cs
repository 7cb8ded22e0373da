namespace Korvane.Engine.Host;

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>Plays what the world's <see cref="SoundOutput"/> gives, on the sound library's own thread.</summary>
internal sealed unsafe class SoundStream : IDisposable
{
    private static SoundOutput? s_output;
    private readonly AudioStream _stream;
    private readonly bool _open;

    public SoundStream(World world)
    {
        if (Desktop.HasSound())
            Raylib.InitAudioDevice();
        _open = Raylib.IsAudioDeviceReady();
        world.Use<SoundOutput>().Unheard = !_open;
        if (!_open)
        {
            world.Log.Warning("No sound device was found: the game runs silently.");
            return;
        }

        s_output = world.Use<SoundOutput>();
        // 1024 pairs are 21 ms: late enough never to run dry, soon enough for a shot.
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        _stream = Raylib.LoadAudioStream(SoundOutput.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    public void Dispose()
    {
        if (!_open)
            return;
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
        s_output = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint pairs)
    {
        var sound = new Span<float>(buffer, (int)pairs * 2);
        sound.Clear();
        if (s_output is not { Source: { } source } output)
            return;
        try
        {
            source(sound);
        }
        catch (Exception error)
        {
            sound.Clear();
            output.World.Log.Error(error, output);
        }
    }
}
