namespace Korvane.Sdk.UX.Mvi;

/// <summary>Is told when a watched value changed.</summary>
public interface IValueChangeHandler
{
    void ChangeValue(object? oldValue, object? newValue);

    /// <summary>A handler that is gone is skipped.</summary>
    bool IsDestroyed { get; }
}
