namespace Ashmere.States;

/// <summary>Whether the attribution service counts this build's players.</summary>
public enum AdjustEnvironment
{
    Sandbox,
    Production,
}
