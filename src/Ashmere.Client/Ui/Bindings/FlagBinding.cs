namespace Ashmere.UX;

/// <summary>Shows one of two things, by which flags of an enumeration's value are set.</summary>
public abstract class FlagBinding : ValueBinding
{
    private readonly FlagTest _flags = new();

    /// <summary>All of these must be set…</summary>
    public string IncludedFlagNames { get; set; } = "";

    /// <summary>…and not all of these.</summary>
    public string ExcludedFlagNames { get; set; } = "";

    public sealed override void Changed(object? oldValue, object? newValue) => Show(_flags.Passes(newValue, IncludedFlagNames, ExcludedFlagNames));

    protected abstract void Show(bool passes);
}
