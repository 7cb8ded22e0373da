using Raylib_cs;

namespace Korvane.Engine.Host;

internal sealed class InputListener(World world)
{
    public void Listen()
    {
        _ = world;
        Raylib.PollInputEvents();
    }
}
