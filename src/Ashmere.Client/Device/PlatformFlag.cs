/*
 * Lists the device traits that can be asked for through PlatformInfo.HasFlag.
 */
namespace Ashmere.Client.Services;

public enum PlatformFlag
{
    Editor = 0,
    SlowCPU = 1,
    SlowGPU = 2,
    SDResolution = 3,
    LowMemory = 4,
    SupportsStencil = 5,
    IPhoneX = 6,
}
