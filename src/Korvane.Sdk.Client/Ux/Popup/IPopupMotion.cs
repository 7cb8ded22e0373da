namespace Korvane.Sdk.UX.Popup;

/// <summary>A component that comes and goes with the popup around it.</summary>
public interface IPopupMotion
{
    /// <summary>False as long as it is switched off: what a popup shows later comes only then.</summary>
    bool Moves { get; }

    /// <summary>Comes or goes from wherever it is.</summary>
    void SetOff(bool shown);
}
