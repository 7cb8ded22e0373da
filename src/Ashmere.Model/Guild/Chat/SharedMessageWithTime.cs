namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public abstract class SharedMessageWithTime : ISharedMessage
{
    /// <summary>The sender's.</summary>
    public long Time;
}
