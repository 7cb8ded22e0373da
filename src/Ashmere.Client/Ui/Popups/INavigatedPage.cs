namespace Ashmere.UX.Popup;

/// <summary>A page at whose foot the map's navigation stays, and leads on to the other pages.</summary>
public interface INavigatedPage
{
    /// <summary>The state transition that leads here, and with it the place in the navigation.</summary>
    string Transition { get; }
}
