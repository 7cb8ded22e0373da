namespace Ashmere.States;

/// <summary>The engine's scenes: each is loaded by the name of its marker.</summary>
public static class SceneInfo
{
    public sealed class Loading;

    public sealed class Map;

    public sealed class Combat;

    public sealed class Photobooth;

    public sealed class Error;

    public sealed class Dialogue;
}
