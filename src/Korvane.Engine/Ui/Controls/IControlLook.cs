namespace Korvane.Engine;

/// <summary>A component that shows how the control on its object stands.</summary>
public interface IControlLook
{
    /// <param name="atOnce">True when there is nothing to animate, because the control has only just appeared.</param>
    void Show(ControlState state, bool atOnce);
}
