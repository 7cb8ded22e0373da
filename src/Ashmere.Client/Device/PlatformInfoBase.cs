namespace Ashmere.Client.Services;

/// <summary>Judges what a device can do.</summary>
public abstract class PlatformInfoBase
{
    /// <summary>A smaller picture for a weak graphics chip; false when the whole screen will do.</summary>
    public virtual bool GetLimitedScreenSize(out int w, out int h)
    {
        w = h = 0;
        return false;
    }

    public abstract bool IsLowMemoryDevice();

    public abstract bool IsSDResolutionDevice();

    public abstract bool IsSlowCPUDevice();

    public abstract bool IsSlowGPUDevice();

    public abstract bool SupportsStencil();

    public bool IsIPhoneX() => false;

    public bool HasFlag(PlatformFlag flag) => flag switch
    {
        PlatformFlag.SlowCPU => IsSlowCPUDevice(),
        PlatformFlag.SlowGPU => IsSlowGPUDevice(),
        PlatformFlag.SDResolution => IsSDResolutionDevice(),
        PlatformFlag.LowMemory => IsLowMemoryDevice(),
        PlatformFlag.SupportsStencil => SupportsStencil(),
        PlatformFlag.IPhoneX => IsIPhoneX(),
        _ => false,
    };
}
