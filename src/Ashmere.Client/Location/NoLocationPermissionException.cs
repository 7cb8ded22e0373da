namespace Ashmere.Map;

/// <summary>The player doesn't let the game know where the device is.</summary>
public sealed class NoLocationPermissionException : Exception;
