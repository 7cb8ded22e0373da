namespace Korvane.Sdk.Audio;

/// <summary>What a pool without a free source does.</summary>
public enum PoolOverloadMode
{
    /// <summary>Makes one more.</summary>
    Append = 0,

    /// <summary>Takes back the one that has been in use longest.</summary>
    Steal = 1,
}
