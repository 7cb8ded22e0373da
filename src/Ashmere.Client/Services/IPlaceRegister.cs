namespace Ashmere.Client.Services;

/// <summary>Whoever keeps the list of real places where missions wait, and can mend it.</summary>
public interface IPlaceRegister
{
    /// <param name="details">What the player wrote; may be empty.</param>
    /// <param name="answer">Gets null, or why the report wasn't taken. It may come late.</param>
    void ReportBadPlace(string placeId, BadLocationReason reason, string details, Action<string?> answer);
}
