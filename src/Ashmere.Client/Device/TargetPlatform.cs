namespace Ashmere.Client.Services;

public enum TargetPlatform
{
    Unknown = 0,
    Android = 1,
    iOS = 2,
}
