namespace Korvane.Sdk.Core;

/// <summary>Runs the frame routines of objects that are no components themselves.</summary>
public sealed class FrameRoutineRunner : SingletonComponent<FrameRoutineRunner>;
