namespace Ashmere.UX.Popup;

/// <summary>A page at whose foot the map's navigation stays, and leads on to the other pages.</summary>
public interface INavigatedPage;
