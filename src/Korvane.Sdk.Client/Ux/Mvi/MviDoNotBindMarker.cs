namespace Korvane.Sdk.UX.Mvi;

using Korvane.Engine;

/// <summary>Keeps an object, and all below it, out of the bindings of what stands above.</summary>
public sealed class MviDoNotBindMarker : SceneComponent;
