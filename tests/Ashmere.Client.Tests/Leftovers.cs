namespace Ashmere.Client.Tests;

internal static class Leftovers
{
    /// <summary>Quits the world and deletes its folder. What the game still reads or writes beside its frames, such as a map, may add to it meanwhile.</summary>
    public static void Clear(string folder)
    {
        World.Current.Quit();
        for (var tries = 100; ; tries--)
        {
            try
            {
                Directory.Delete(folder, recursive: true);
                return;
            }
            catch (IOException) when (tries > 0)
            {
                Thread.Sleep(50);
            }
        }
    }
}
